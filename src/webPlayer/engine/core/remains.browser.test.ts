/*
 * Plays many videos in one page and checks that they leave no objects, listeners or timers behind.
 * `watchTimers` replaces the page's timer functions to know which timers are pending, and
 * `counterOf` combines their number with counts from the browser's debugging protocol. The counter
 * has to be created before the videos under test are loaded, because it knows only the timers set
 * after that. The counts are polled, as clearing up can take a moment.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Format, Place } from '../../../../test/streams';
import { withTelevision } from '../../../../test/television';
import { engines, openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

/** Run in the page: keeps the timers whose time has not come. */
function watchTimers() {
  const timers = new Set<number>();
  // The originals are taken before `window` gets the replacements, which would otherwise call
  // themselves without end.
  const { setTimeout, clearTimeout, setInterval, clearInterval } = window;
  const begin = (run: () => void, time?: number) => {
    const timer = setTimeout(() => {
      // A timeout that fires is no longer pending. Removing it before `run` keeps the set right
      // even if `run` throws.
      timers.delete(timer);
      run();
    }, time);
    timers.add(timer);
    return timer;
  };
  const beginAgain = (run: () => void, time?: number) => {
    const timer = setInterval(run, time);
    timers.add(timer);
    return timer;
  };
  // Each ends timers of both kinds.
  const end = (timer?: number) => {
    // Clearing without a timer is allowed. Timer numbers begin at 1, so 0 removes nothing.
    timers.delete(timer ?? 0);
    clearTimeout(timer);
    clearInterval(timer);
  };
  const own = { setTimeout: begin, setInterval: beginAgain, clearTimeout: end, clearInterval: end };
  Object.assign(window, own);
  return timers;
}

const kinds = ['HTMLVideoElement', 'MediaSource', 'SourceBuffer', 'ResizeObserver', 'Worker'];

/** Counts what lives in a page, seen or not, once all is gone that nobody needs. */
async function counterOf(page: Page) {
  const session = await page.context().newCDPSession(page);
  const timers = await page.evaluateHandle(watchTimers);

  async function living(kind: string): Promise<number> {
    const objectGroup = 'living';
    const expression = `${kind}.prototype`;
    const asked = await session.send('Runtime.evaluate', { expression, objectGroup });
    const prototypeObjectId = asked.result.objectId ?? '';
    // Finds the objects in the heap that have this prototype in their chain, whether or not they
    // are part of the document.
    const found = await session.send('Runtime.queryObjects', { prototypeObjectId, objectGroup });
    const { result } = await session.send('Runtime.callFunctionOn', {
      objectId: found.objects.objectId,
      functionDeclaration: 'function () { return this.length }',
    });
    // Else the list itself would keep them.
    await session.send('Runtime.releaseObjectGroup', { objectGroup });
    return result.value;
  }
  return async () => {
    await session.send('HeapProfiler.collectGarbage');
    const counts: Record<string, number> = {};
    // The kinds are counted one at a time: each call releases the whole object group, which would
    // take the list away from another call still at work.
    for (const kind of kinds) counts[kind] = await living(kind);
    const { jsEventListeners: listeners } = await session.send('Memory.getDOMCounters');
    return { ...counts, listeners, timers: await timers.evaluate(({ size }) => size) };
  };
}

test('ten videos, with each engine in turn, leave nothing behind', async () => {
  const { address, demo, load, page, player, seePlaying } = await openWebPlayer([
    ['dash/addDashHandlerAsync', 'addDashHandlerAsync'],
    ['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync'],
  ]);
  const count = await counterOf(page);
  /** A film in one file needs no engine: what there is besides is left from others. */
  const countBesideClip = async () => {
    await load(`${demo.address}/media/clips/city.mp4`);
    await seePlaying();
    return count();
  };
  const first = await countBesideClip();
  expect(first).toMatchObject({ HTMLVideoElement: 1, MediaSource: 0, timers: 0 });

  const engines = new Set<string>();
  const videos: [Place, Format][] = [
    ['film', 'dash'],
    ['live', 'dash'],
    ['live', 'hls'],
  ];
  // Three rounds of three streams follow the clip, which makes ten videos.
  for (const [place, format] of [...videos, ...videos, ...videos]) {
    await load(address(place, format));
    await seePlaying();
    engines.add(
      await player.evaluate((player) => {
        // The next DASH stream is for the other engine.
        player.getConfig().handlers.reverse();
        return player.getHandler().getId();
      }),
    );
  }
  expect(engines.size).toBe(3);
  // Each attempt loads the clip again and counts afresh, until nothing more is left of the nine
  // streams.
  await expect.poll(countBesideClip).toEqual(first);

  await player.evaluate((player) => player.destroy());
  await expect.poll(count).toMatchObject({ HTMLVideoElement: 0, listeners: 0, timers: 0 });
});

test.each(engines)(
  '%s: nothing goes on of videos that make room while they load',
  async (_, format, packages) => {
    const { address, page, player, seePlaying, toldOf } = await openWebPlayer(packages);
    const count = await counterOf(page);
    const videos = [address('film', format), address('live', format)];
    await player.evaluate(async (player, videos) => {
      for (const delay of [0, 10, 30, 60, 100, 150, 200]) {
        for (const url of videos) {
          // The load is not awaited, so the next one interrupts it after 0 to 200 ms, at different
          // stages. Seven delays with two videos make 14 loads.
          player.load({ source: { url } });
          await new Promise((resolve) => setTimeout(resolve, delay));
        }
      }
    }, videos);
    await seePlaying();
    await player.evaluate((player) => {
      // `destroy` follows at once, so it has to stop a load that has only just begun.
      player.load({ source: player.getMediaInfo()?.source ?? { url: '' } });
      player.destroy();
    });
    await expect.poll(count).toMatchObject({ SourceBuffer: 0, timers: 0 });
    expect(await toldOf('ERROR')).toEqual([]);
  },
);
