/*
 * Checks in a browser that captions rendered as HTML sit near the bottom of the picture, stay
 * inside it at a very large font size and move up after a key press. Both cases run the same steps
 * and differ only in whether the positions of the stream are used.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { captions, openControls } from '../../../../test/webControls';

withTelevision();

test.each([
  ['at the positions of the stream', true],
  ['at the default position', false],
])('captions %s fit above the controls', async (_, enableWebVttStylesWithHtmlTextTracks) => {
  const { load, streamUrl, page, press } = await openControls(
    [['captions/TextTrack', 'ConnectedTextTrack']],
    [],
    {
      defaultInitialTextTrack: [{ lang: 'en' }],
      enableWebVttStylesWithHtmlTextTracks,
      useHtmlTextTracks: true,
    },
  );
  // Load the video twice, because the captions must also be displayed after another video has been
  // loaded.
  await load(streamUrl('film'), { textTracks: [captions] });
  await load(streamUrl('film'), { textTracks: [captions] });
  const caption = page.locator('.tk-text-track__wrapper', { hasText: 'Good evening' });
  const box = () => caption.evaluate((element) => element.getBoundingClientRect().toJSON());
  // Bottom edge as a fraction of the page height: 1026 px of 1080 gives 0.95.
  const bottom = async () => (await box()).bottom / 1080;
  const isWhole = async () => {
    const { top, right } = await box();
    return top >= 0 && right <= 1920;
  };
  // With a precision of 1, differences below 0.05 pass, so roughly 0.9 to 1.
  await expect.poll(bottom).toBeCloseTo(0.95, 1);
  await page.addStyleTag({ content: '.tk-text-track .tk-text-track__wrapper { font-size: 8em }' });
  await expect.poll(isWhole).toBe(true);
  await press('ArrowUp');
  await expect.poll(bottom).toBeLessThan(0.7);
  await expect.poll(isWhole).toBe(true);
});
