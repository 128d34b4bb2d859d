/*
 * Opens the web player in a browser page with a live stream and counts the controls that become
 * visible after a key press.
 */
import { expect, test } from 'vitest';
import { openPlayer } from '../../../../test/player';
import { withTelevision } from '../../../../test/television';

withTelevision();

test.each([
  ['a recording of some hours has controls to seek', 'liveDvr', 4],
  ['a recording of two minutes has none', 'live', 1],
] as const)('a live stream with %s', async (_, place, expected) => {
  const { streamUrl, page, press, show } = await openPlayer({ kind: 'web' });
  await show({ source: { uri: streamUrl(place) } });
  await page.waitForFunction(() => document.querySelector('video')?.currentTime);
  await press('ArrowUp');
  // The four matches are play/pause, rewind, fast forward and the scrubber; for the short
  // recording only play/pause is left.
  const keys = ['PLAY_PAUSE', 'REWIND', 'FAST_FORWARD'].map((key) => `[data-focus-key$=${key}]`);
  const controls = page.locator([...keys, '.tk-slider__scrubber'].join()).filter({ visible: true });
  await expect.poll(() => controls.count()).toBe(expected);
});
