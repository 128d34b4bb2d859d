/*
 * Breaks playback in various ways and checks what the player reports and where it continues.
 * Failures come from intercepted segment or manifest requests, or from errors emitted directly on
 * the handler, which need no network. Most tests run once per engine. Positions in films are
 * compared in seconds, those in live streams by broadcast time, because a reloaded live stream may
 * count its seconds from another start.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { MINUTE } from '../../../../demo/core/clock';
import { SEGMENT_SECONDS } from '../../../../demo/media/clips';
import { match } from '../../../../test/streams';
import { withTelevision } from '../../../../test/television';
import { engines, openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

test.each(engines)(
  '%s: without a server, a film plays its buffered part, and continues there when the viewer plays it again',
  async (_, format, packages) => {
    const { streamUrl, load, page, player, position, waitForPlayback, getEvents } =
      await openWebPlayer(packages, { defaultInitialAudioTrack: [{ lang: 'en' }] });
    // The end of the last buffered range, or 0 while nothing is buffered.
    const loaded = () =>
      player.evaluate((player) => player.getHandler().getBufferedRanges().at(-1)?.end ?? 0);
    await load(streamUrl('film', format), { startFrom: 1200 });
    await player.evaluate((player) => {
      // Choose a track and a quality that differ from the initial ones, so that the checks after
      // the failure can tell a kept choice from a default.
      const german = player.getAudioTracks().find(({ lang }) => lang === 'de');
      if (german) player.setCurrentAudioTrack(german);
      const [lowest] = player.getLevels();
      if (lowest) player.setCurrentLevel(lowest);
    });
    await waitForPlayback();
    // Wait for more than 10 seconds of video after the start at 1200, so that there is a buffered
    // part left to play.
    await expect.poll(loaded).toBeGreaterThan(1210);
    // Alternate between a sign-in page and no answer, like the network of a hotel before the guest has
    // signed in.
    let count = 0;
    await page.route('**/*.m4s', (route) =>
      count++ % 2 ? route.abort() : route.fulfill({ body: '<p>Please sign in</p>' }),
    );
    // Read the end only after the requests have been blocked, since the buffer would otherwise
    // keep growing.
    const end = await loaded();
    // Leave 2 seconds to play. `void` keeps `evaluate` from waiting for what `seekTo` returns.
    await player.evaluate((player, time) => void player.seekTo(time), end - 2);
    await expect.poll(() => getEvents('ERROR')).toMatchObject([{ type: 'SOURCE_ERROR' }]);
    // The film began at `end - 2`, so a position after `end - 1` shows that it played on into the
    // rest of the buffer before stopping.
    expect(await position()).toBeGreaterThan(end - 1);
    expect(await player.evaluate((player) => player.getCurrentLevel().label)).toBe('216p');

    await page.unroute('**/*.m4s');
    await player.evaluate((player) => player.play());
    await waitForPlayback();
    expect(await position()).toBeGreaterThan(end - 1);
    expect(await player.evaluate((player) => player.getCurrentAudioTrack()?.lang)).toBe('de');
    // Still the one error from before: continuing must not report another.
    expect(await getEvents('ERROR')).toHaveLength(1);
  },
);

test.each(engines)(
  '%s: a film that fails during a seek continues at the target of the seek',
  async (_, format, packages) => {
    const { streamUrl, load, player, position, waitForPlayback } = await openWebPlayer(packages);
    await load(streamUrl('film', format), { startFrom: 1200 });
    await waitForPlayback();
    const places = await player.evaluate(async (player) => {
      player.seekTo(2000);
      // Wait until the seek is under way, so that the error strikes before the target is reached.
      await new Promise<void>((resolve) => player.once('SEEKING', () => resolve()));
      player.getHandler().onError.next({ type: 'UNKNOWN', message: 'Something went wrong' });
      // The player has failed by now, but it must still accept a new position and speed for the
      // next attempt.
      player.nudge(10);
      player.setPlaybackRate(2);
      const place = player.getCurrentTime();
      player.play();
      return [place, player.getCurrentTime()];
    });
    // The nudge is added to the target of the seek, 2000 + 10, not to the place where the film was
    // before. The second value is read right after `play`, so the position must not drop to 0
    // while the film loads again.
    expect(places).toEqual([2010, 2010]);
    await waitForPlayback();
    expect(await position()).toBeGreaterThan(2010);
    expect(await player.evaluate((player) => player.getPlaybackRate())).toBe(2);
  },
);

test.each(engines)(
  '%s: if the page reloads a live stream that has failed, the viewer can seek and pause before that',
  async (_, format, packages) => {
    const { streamUrl, load, player, waitForPlayback } = await openWebPlayer(packages, {
      isReloadedAfterFailure: true,
    });
    await load(streamUrl('liveDvr', format), { startFrom: new Date(Date.now() - 3_600_000) });
    await waitForPlayback();
    const isPaused = await player.evaluate(async (player) => {
      // With `isReloadedAfterFailure`, the page is in charge of the reload, so the test calls
      // `reload` itself below.
      player.getHandler().onError.next({ type: 'UNKNOWN', message: 'Something went wrong' });
      // Wait for the late events of the video element.
      await new Promise((resolve) => setTimeout(resolve, 100));
      // The failure must not look like a pause by the viewer. Otherwise the stream would stay
      // paused after the reload.
      const isPaused = player.getIsPaused();
      player.seekTo(player.getCurrentTime() - 300);
      // The second seek starts from the target of the first, although nothing is loaded: together
      // they go back 600 seconds.
      player.seekTo(player.getCurrentTime() - 300);
      player.pause();
      // Create the request last, so that it includes both seeks and the pause.
      const request = player.createResumeRequest();
      if (request) await player.reload(request);
      return isPaused;
    });
    expect(isPaused).toBe(false);
    const state = () =>
      player.evaluate((player) => {
        const onAir = Number(player.getStartDate()) + player.getCurrentTime() * 1000;
        const minutesAgo = Math.round((Date.now() - onAir) / 60_000);
        return { isPaused: player.getIsPaused(), minutesAgo };
      });
    // The stream began 60 minutes behind, and the two seeks add 2 × 5 minutes.
    await expect.poll(state).toEqual({ isPaused: true, minutesAgo: 70 });
  },
);

// Leave out Shaka Player: it doesn't know when a recording was broadcast.
test.each(engines.filter(([name]) => name !== 'Shaka'))(
  '%s: if a live event ends while its video fails to load, it is reloaded where the video has stopped',
  async (_, format, packages) => {
    const { streamUrl, demo, load, page, player, position, waitForPlayback } =
      await openWebPlayer(packages);
    // Move the clock to 2 minutes before the end of the match. `forward` takes a distance, so the
    // current time is subtracted.
    demo.world.clock.forward((match?.end ?? 0) - 2 * MINUTE - demo.world.clock.now());
    await load(streamUrl('matchDvr', format));
    await waitForPlayback();
    // Don't answer: after errors, the engine would stop loading the stream before it knows about the end.
    await page.route('**/*.m4s', () => {});
    await expect.poll(() => player.evaluate((player) => player.getIsRebuffering())).toBe(true);
    // Measure only once the player is rebuffering, when the position no longer advances.
    const place = await position();
    // From 2 minutes before the end to 1 minute after it, so the stream turns into a recording
    // while the video is stalled.
    demo.world.clock.forward(3 * MINUTE);
    await expect.poll(() => player.evaluate((player) => player.getIsLive())).toBe(false);
    await page.unroute('**/*.m4s');
    await player.evaluate((player) => {
      const request = player.createResumeRequest();
      if (request) return player.reload(request);
    });
    await waitForPlayback();
    expect(await position()).toBeGreaterThan(place);
    // The upper limit rules out a jump to the end of the recording, the lower one a restart from
    // the beginning.
    expect(await position()).toBeLessThan(place + 10);
  },
);

// Leave out Shaka Player: it reports media errors even if it recovers from them.
test.each(engines.filter(([name]) => name !== 'Shaka'))(
  '%s: after a media error that the engine recovers from, a film continues at the position that the viewer has chosen',
  async (_, format, packages) => {
    const { streamUrl, load, page, player, position, getEvents } = await openWebPlayer(packages);
    const seekToDamagedSegment = async (time: number) => {
      // Remember how many sources have been loaded. One more `LOAD_START` shows that the engine
      // has replaced the source to recover.
      const sources = (await getEvents('LOAD_START')).length;
      const damage = async (route: Route) => {
        const response = await route.fetch();
        const body = await response.body();
        // Half a segment arrives with a successful status, so the engine meets a media error
        // rather than a network error.
        await route.fulfill({ response, body: body.subarray(0, body.length / 2) });
      };
      // The file name is the segment's number, found by dividing the time by the segment length.
      // `times: 1` damages only the first request, so that the engine succeeds when it loads the
      // segment again.
      await page.route(`**/{216,432,720}/${time / SEGMENT_SECONDS}.m4s`, damage, { times: 1 });
      await player.evaluate((player, time) => void player.seekTo(time), time);
      await expect.poll(() => getEvents('LOAD_START')).toHaveLength(sources + 1);
    };
    await load(streamUrl('film', format));
    await player.evaluate((player) => {
      const seek = () => void player.seekTo(1000);
      // The element fires `emptied` when its source is replaced, so this seek falls in the middle
      // of the recovery. With `once`, it affects only the first of the two.
      player.getHandlerElement()?.addEventListener('emptied', seek, { once: true });
    });
    await seekToDamagedSegment(2000);
    // The viewer's seek to 1000 wins over the damaged place at 2000, and the film plays on from
    // there.
    await expect.poll(position).toSatisfy((time) => time > 1001 && time < 1100);
    await player.evaluate((player) => player.pause());
    await seekToDamagedSegment(3000);
    await expect.poll(() => player.evaluate((player) => player.getReadyState())).toBe(4);
    // The second recovery happens while paused and must neither start the film nor move it away
    // from 3000.
    expect(await player.evaluate((player) => player.getIsPaused())).toBe(true);
    expect(await position()).toBeCloseTo(3000, 0);
    expect(await getEvents('ERROR')).toEqual([]);
  },
);

/**
 * Runs in the page, so it can't use anything from outside its own body. Intervals started
 * afterwards fire 20 times sooner; those already running keep their pace.
 */
const speedUpIntervals = () => {
  const { setInterval } = window;
  const runSooner = (run: TimerHandler, wait = 0) => setInterval(run, wait / 20);
  window.setInterval = runSooner as typeof setInterval;
};

test('a stalled film is reported, even if no request fails', async () => {
  const { streamUrl, load, page, player, waitForPlayback, getEvents } = await openWebPlayer();
  await load(streamUrl('film'));
  await waitForPlayback();
  await page.evaluate(speedUpIntervals);
  // Requests stay pending without an error, so only the player's own watch over its progress can
  // notice the stall.
  await page.route('**/*.m4s', () => {});
  // Seek far beyond the buffer, so that playback needs a segment that never arrives.
  await player.evaluate((player) => void player.seekTo(3000));
  await expect.poll(() => getEvents('ERROR')).toMatchObject([{ type: 'SOURCE_ERROR' }]);
});

test('a film that does not begin is reported, even if no request fails', async () => {
  const { streamUrl, load, page, getEvents } = await openWebPlayer([
    ['dash/addDashHandler', 'addDashHandler'],
  ]);
  // Speed up the intervals before loading, because here the wait for the manifest itself has to
  // run out.
  await page.evaluate(speedUpIntervals);
  await page.route('**/main.mpd', () => {});
  await load(streamUrl('film', 'dash'));
  // Checked without polling: the error must have been reported by the time `load` settles.
  expect(await getEvents('ERROR')).toMatchObject([{ type: 'SOURCE_ERROR' }]);
});

test('a live stream that failed continues at the same broadcast time', async () => {
  const { streamUrl, load, player, waitForPlayback } = await openWebPlayer();
  const behind = () =>
    player.evaluate((player) => {
      // The start date is in milliseconds and the position in seconds, so the date is converted
      // before they are added.
      const onAir = Number(player.getStartDate()) / 1000 + player.getCurrentTime();
      return Math.round((Date.now() / 1000 - onAir) / 60);
    });
  // 0 loads without a start position, 60 with a date an hour ago. Both must survive the failure.
  for (const minutes of [0, 60]) {
    const startFrom = minutes ? new Date(Date.now() - minutes * 60_000) : undefined;
    await load(streamUrl('liveDvr'), { startFrom });
    await waitForPlayback();
    await player.evaluate(async (player) => {
      player.getHandler().onError.next({ type: 'UNKNOWN', message: 'Something went wrong' });
      await player.play();
    });
    await waitForPlayback();
    // Compared in whole minutes, so the few seconds that the failure and the new start take don't
    // matter.
    expect(await behind()).toBe(minutes);
  }
});
