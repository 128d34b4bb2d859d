import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Format, StreamName } from '../../../../test/streams';
import { withTelevision } from '../../../../test/television';
import { engines, openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

/** Runs in the page. Returns a set with the page's pending timers, which stays up to date. */
function watchTimers() {
  const timers = new Set<number>();
  const { setTimeout, clearTimeout, setInterval, clearInterval } = window;
  const startTimeout = (run: () => void, time?: number) => {
    const timer = setTimeout(() => {
      timers.delete(timer);
      run();
    }, time);
    timers.add(timer);
    return timer;
  };
  const startInterval = (run: () => void, time?: number) => {
    const timer = setInterval(run, time);
    timers.add(timer);
    return timer;
  };
  // Remove both kinds of timers: in browsers, `clearTimeout` also ends intervals, and `clearInterval`
  // also ends timeouts.
  const clearTimer = (timer?: number) => {
    timers.delete(timer ?? 0);
    clearTimeout(timer);
    clearInterval(timer);
  };
  const own = {
    setTimeout: startTimeout,
    setInterval: startInterval,
    clearTimeout: clearTimer,
    clearInterval: clearTimer,
  };
  Object.assign(window, own);
  return timers;
}

const kinds = ['HTMLVideoElement', 'MediaSource', 'SourceBuffer', 'ResizeObserver', 'Worker'];

/**
 * Returns a function that counts the objects, listeners and timers that are left in a page after
 * garbage collection.
 */
async function createCounter(page: Page) {
  const session = await page.context().newCDPSession(page);
  const timers = await page.evaluateHandle(watchTimers);

  async function countObjects(kind: string): Promise<number> {
    const objectGroup = 'living';
    const expression = `${kind}.prototype`;
    const prototype = await session.send('Runtime.evaluate', { expression, objectGroup });
    const prototypeObjectId = prototype.result.objectId ?? '';
    const found = await session.send('Runtime.queryObjects', { prototypeObjectId, objectGroup });
    const { result } = await session.send('Runtime.callFunctionOn', {
      objectId: found.objects.objectId,
      functionDeclaration: 'function () { return this.length }',
    });
    // Release the list of found objects. Otherwise the list would keep the objects in memory, and they
    // would be counted again.
    await session.send('Runtime.releaseObjectGroup', { objectGroup });
    return result.value;
  }
  return async () => {
    await session.send('HeapProfiler.collectGarbage');
    const counts: Record<string, number> = {};
    for (const kind of kinds) counts[kind] = await countObjects(kind);
    const { jsEventListeners: listeners } = await session.send('Memory.getDOMCounters');
    return { ...counts, listeners, timers: await timers.evaluate(({ size }) => size) };
  };
}

test('ten videos, with each engine in turn, leave nothing behind', async () => {
  const { streamUrl, demo, load, page, player, waitForPlayback } = await openWebPlayer([
    ['dash/addDashHandlerAsync', 'addDashHandlerAsync'],
    ['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync'],
  ]);
  const count = await createCounter(page);
  /**
   * Counts the objects while a film in a single file plays. This film needs no streaming engine, so any
   * additional objects were left by earlier videos.
   */
  const countBesideClip = async () => {
    await load(`${demo.address}/media/clips/city.mp4`);
    await waitForPlayback();
    return count();
  };
  const first = await countBesideClip();
  expect(first).toMatchObject({ HTMLVideoElement: 1, MediaSource: 0, timers: 0 });

  const engines = new Set<string>();
  const videos: [StreamName, Format][] = [
    ['film', 'dash'],
    ['live', 'dash'],
    ['live', 'hls'],
  ];
  for (const [place, format] of [...videos, ...videos, ...videos]) {
    await load(streamUrl(place, format));
    await waitForPlayback();
    engines.add(
      await player.evaluate((player) => {
        // Reverse the order of the handlers, so that the other engine plays the next DASH stream.
        player.getConfig().handlers.reverse();
        return player.getHandler().getId();
      }),
    );
  }
  expect(engines.size).toBe(3);
  await expect.poll(countBesideClip).toEqual(first);

  await player.evaluate((player) => player.destroy());
  await expect.poll(count).toMatchObject({ HTMLVideoElement: 0, listeners: 0, timers: 0 });
});

test.each(engines)(
  '%s: videos that are replaced while they load leave nothing behind',
  async (_, format, packages) => {
    const { streamUrl, page, player, waitForPlayback, getEvents } = await openWebPlayer(packages);
    const count = await createCounter(page);
    const videos = [streamUrl('film', format), streamUrl('live', format)];
    await player.evaluate(async (player, videos) => {
      for (const delay of [0, 10, 30, 60, 100, 150, 200]) {
        for (const url of videos) {
          player.load({ source: { url } });
          await new Promise((resolve) => setTimeout(resolve, delay));
        }
      }
    }, videos);
    await waitForPlayback();
    await player.evaluate((player) => {
      player.load({ source: player.getMediaInfo()?.source ?? { url: '' } });
      player.destroy();
    });
    await expect.poll(count).toMatchObject({ SourceBuffer: 0, timers: 0 });
    expect(await getEvents('ERROR')).toEqual([]);
  },
);
