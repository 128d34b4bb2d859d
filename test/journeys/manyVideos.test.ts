import { expect, test } from 'vitest';
import { playTitle, turnOnAtRow, videoOf } from '../playing';
import { withTelevision } from '../television';

withTelevision();

const sets = ['androidtv', 'webos'] as const;

test.each(sets)('ten videos leave nothing behind on %s', async (platform) => {
  const device = await turnOnAtRow('new', undefined, platform);
  const card = await device.focus();
  const session = await device.context.newCDPSession(device.page);
  const watchAndLeave = async () => {
    await playTitle(device);
    await device.press('ArrowUp', 'Escape');
    await expect.poll(device.focus).toBe(card);
  };
  const count = async () => {
    // Home draws what lies further down once the viewer rests.
    await device.page.waitForTimeout(1500);
    await session.send('HeapProfiler.collectGarbage');
    return session.send('Memory.getDOMCounters');
  };
  // The first one loads what all of them need.
  await watchAndLeave();
  const before = await count();
  for (let videos = 0; videos < 10; videos++) await watchAndLeave();
  const after = await count();
  // Less than one each.
  expect(after.nodes - before.nodes).toBeLessThan(10);
  // The reports of crashes may begin meanwhile, with some of their own.
  expect(after.jsEventListeners - before.jsEventListeners).toBeLessThan(40);
  expect(await videoOf(device)).toBeUndefined();
});
