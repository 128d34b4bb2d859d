import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';

withTelevision();

const text = ['WEBVTT', '', '00:00.000 --> 10:00.000', 'Good evening'].join('\n');
const src = `data:text/vtt,${encodeURIComponent(text)}`;
const textTracks = [{ kind: 'subtitles', label: 'English', lang: 'en', src }];

test.each([
  ['where the stream wants them', true],
  ['in one window', false],
])('captions %s make room for the controls', async (_, enableWebVttStylesWithHtmlTextTracks) => {
  const { load, address, page, press } = await openControls(
    [['captions/TextTrack', 'ConnectedTextTrack']],
    [],
    {
      defaultInitialTextTrack: [{ lang: 'en' }],
      enableWebVttStylesWithHtmlTextTracks,
      useHtmlTextTracks: true,
    },
  );
  // Also those of the next video, which another handler may play.
  await load(address('film'), { textTracks });
  await load(address('film'), { textTracks });
  const caption = page.locator('.tk-text-track__wrapper', { hasText: 'Good evening' });
  const bottom = async () => {
    const { y = 0, height = 0 } = (await caption.boundingBox()) ?? {};
    return (y + height) / 1080;
  };
  await expect.poll(bottom).toBeCloseTo(0.95, 1);
  await press('ArrowUp');
  await expect.poll(bottom).toBeLessThan(0.7);
});
