/*
 * Checks in a browser that the overlay follows the visible picture when a film is loaded and when
 * the player is resized.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';

withTelevision();

test('the overlay covers the video, also if the video is loaded later', async () => {
  const { load, streamUrl, page } = await openControls([
    ['components/ContentOverlay', 'ConnectedContentOverlay', { dynamicFontSize: true }],
  ]);
  const box = page.locator('.tk-content-overlay');
  await page.setViewportSize({ width: 1000, height: 1000 });
  await expect.poll(() => box.boundingBox()).toMatchObject({ width: 1000, height: 1000 });
  await load(streamUrl('film'));
  // The picture is 560 high at a width of 1000, which leaves bars of (1000 - 560) / 2 = 220 above
  // and below.
  await expect.poll(() => box.boundingBox()).toMatchObject({ y: 220, width: 1000, height: 560 });
  await page.setViewportSize({ width: 1920, height: 800 });
  await expect.poll(async () => (await box.boundingBox())?.height).toBe(800);
  // At a height of 800 the picture is 800 * 1000 / 560 = 1429 wide, so the bars at the sides are
  // (1920 - 1429) / 2 = 246 wide.
  await expect.poll(async () => Math.round((await box.boundingBox())?.x ?? 0)).toBe(246);
});
