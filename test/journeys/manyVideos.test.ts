import { expect, test } from 'vitest';
import { playTitle, turnOnAtRow, videoOf } from '../playing';
import { withTelevision } from '../television';

withTelevision();

const platforms = ['androidtv', 'webos'] as const;

test.each(platforms)(
  'playing ten videos on %s leaks no elements or listeners',
  async (platform) => {
    const device = await turnOnAtRow('new', undefined, platform);
    const card = await device.focus();
    const session = await device.context.newCDPSession(device.page);
    const watchAndLeave = async () => {
      await playTitle(device);
      await device.press('ArrowUp', 'Escape');
      await expect.poll(device.focus).toBe(card);
    };
    const count = async () => {
      // Wait until Home has rendered its lower rows, which it does while no key is pressed.
      await device.page.waitForTimeout(1500);
      await session.send('HeapProfiler.collectGarbage');
      return session.send('Memory.getDOMCounters');
    };
    // Play one video first, because it loads code that stays in memory.
    await watchAndLeave();
    const before = await count();
    for (let videos = 0; videos < 10; videos++) await watchAndLeave();
    const after = await count();
    // Expect less than one leaked element for each video.
    expect(after.nodes - before.nodes).toBeLessThan(10);
    // Allow for listeners of the crash reports, which may start during the test.
    expect(after.jsEventListeners - before.jsEventListeners).toBeLessThan(40);
    expect(await videoOf(device)).toBeUndefined();
  },
);
