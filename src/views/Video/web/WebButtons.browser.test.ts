import { expect, test } from 'vitest';
import { openPlayer } from '../../../../test/player';
import { withTelevision } from '../../../../test/television';

withTelevision();

test.each([
  ['hours behind it can be searched', 'hours', 4],
  ['two minutes behind it cannot, and does not look like it', 'live', 1],
] as const)('a live stream with %s', async (_, place, expected) => {
  const { address, page, press, show } = await openPlayer({ of: 'client' });
  await show({ source: { uri: address(place) } });
  await page.waitForFunction(() => document.querySelector('video')?.currentTime);
  await press('ArrowUp');
  const keys = ['PLAY_PAUSE', 'REWIND', 'FAST_FORWARD'].map((key) => `[data-focus-key$=${key}]`);
  const ways = page.locator([...keys, '.tk-slider__scrubber'].join()).filter({ visible: true });
  await expect.poll(() => ways.count()).toBe(expected);
});
