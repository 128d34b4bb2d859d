import { expect, test } from 'vitest';
import { playTitle, turnOnAtRow, videoOf } from '../playing';
import { withTelevision } from '../television';

withTelevision();

const sets = ['androidtv', 'webos'] as const;

test.each(sets)('ten videos leave nothing behind on %s', async (platform) => {
  const set = await turnOnAtRow('new', undefined, platform);
  const card = await set.focus();
  const session = await set.context.newCDPSession(set.page);
  const watchAndLeave = async () => {
    await playTitle(set);
    await set.press('ArrowUp', 'Escape');
    await expect.poll(set.focus).toBe(card);
  };
  const count = async () => {
    // Home draws what lies further down once the viewer rests.
    await set.page.waitForTimeout(1500);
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
  expect(await videoOf(set)).toBeUndefined();
});
