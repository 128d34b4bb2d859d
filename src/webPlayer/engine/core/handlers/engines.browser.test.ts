/*
 * Plays test streams in a real browser and runs the same scenarios with several engines, so that
 * their handlers stay interchangeable. Each scenario opens a player, loads a stream and then
 * compares positions, emitted events or requested paths with the expected ones. Callbacks given to
 * `evaluate` run inside the page, so they get outer values only through their argument. Playback
 * and seeks take time, so many expectations poll or allow a range of seconds instead of an exact
 * position.
 */
import { expect, test } from 'vitest';
import { MINUTE } from '../../../../../demo/core/clock';
import { match } from '../../../../../test/streams';
import { withTelevision } from '../../../../../test/television';
import { engines, openWebPlayer } from '../../../../../test/webPlayer';

withTelevision();

test.each(engines)(
  '%s: while a live stream loads, the viewer can pause it and change its start position',
  async (_, format, packages) => {
    const { streamUrl, player, getEventTypes } = await openWebPlayer(packages);
    /**
     * Loads a live stream at the position of one hour ago. While the stream loads, the viewer plays or
     * pauses it and seeks to another position.
     */
    const load = (autoplay: 'YES' | 'NO', command: 'pause' | 'play', minutesAgo: number) =>
      player.evaluate(
        (player, [url, autoplay, command, minutesAgo]) => {
          const before = (minutes: number) => new Date(Date.now() - minutes * 60_000);
          // Register the listener before `load`, because the element is created during loading.
          // The commands then arrive before the stream has data, when a seek can only replace
          // `startFrom` of the request.
          player.once('HANDLER_ELEMENT_CREATED', () => {
            player[command]();
            // Zero is passed on as the number 0, which means the live edge. Other values become a
            // date.
            player.seekTo(minutesAgo && before(minutesAgo));
            // These ten seconds don't change the expected result, because `state` rounds to whole
            // minutes: 10 minutes and 10 seconds still count as 10.
            player.nudge(-10);
          });
          // One hour differs from both positions sought above, so a lost seek would show up as 60
          // minutes.
          return player.load({ source: { url }, autoplay, startFrom: before(60) });
        },
        [streamUrl('liveDvr', format), autoplay, command, minutesAgo] as const,
      );
    const state = () =>
      player.evaluate((player) => {
        // Broadcast time of the current frame in milliseconds. If second 0 was on air at 12:00 and
        // the position is 3000 seconds, this is 12:50, which at 13:00 is 10 minutes ago.
        const onAir = Number(player.getStartDate()) + player.getCurrentTime() * 1000;
        const minutesAgo = Math.round((Date.now() - onAir) / 60_000);
        return { isPaused: player.getIsPaused(), minutesAgo };
      });

    await load('YES', 'pause', 10);
    await expect.poll(state).toEqual({ isPaused: true, minutesAgo: 10 });
    const steps = async () =>
      (await getEventTypes()).filter((type) => ['PLAY', 'PAUSE', 'PLAYING'].includes(type));
    // `PLAYING` must be missing: the pause has to take effect before autoplay shows any progress.
    expect(await steps()).toEqual(['PLAY', 'PAUSE']);
    await load('NO', 'play', 0);
    await expect.poll(state).toEqual({ isPaused: false, minutesAgo: 0 });
    // The list covers both loads, so it still begins with the two events of the first one.
    await expect.poll(steps).toEqual(['PLAY', 'PAUSE', 'PLAY', 'PLAYING']);
  },
);

test.each(engines)(
  '%s: a film begins at its start position, and changes quality, audio and captions',
  async (_, format, packages) => {
    const { streamUrl, demo, load, player, position, waitForPlayback, getEvents, getEventTypes } =
      await openWebPlayer(packages);
    const src = streamUrl('film', 'texts', 'subtitles-de.vtt');
    const textTracks = [{ kind: 'subtitles', label: 'Deutsch', lang: 'de', src }];
    expect(await load(streamUrl('film', format), { startFrom: 1203, textTracks })).toBeUndefined();
    await waitForPlayback();
    expect(await player.evaluate((player) => player.getStartDate())).toBeUndefined();
    // The range leaves a few seconds for the playback that has already happened.
    expect(await position()).toBeGreaterThan(1203);
    expect(await position()).toBeLessThan(1210);
    const getRequestedPaths = () => demo.world.log.entries.map(({ path }) => path);
    // Expect no segment before number 300, which contains the start position: each segment lasts four
    // seconds.
    const numbers = getRequestedPaths().flatMap((path) => /(\d+)\.m4s$/.exec(path)?.[1] ?? []);
    // Without any matching request, the minimum would be `Infinity`, so this also fails if no
    // segment was logged.
    expect(Math.min(...numbers.map(Number))).toBe(300);

    await player.evaluate((player) => {
      const [lowest] = player.getLevels();
      const german = player.getAudioTracks().find(({ lang }) => lang === 'de');
      if (lowest) player.setCurrentLevel(lowest);
      if (german) player.setCurrentAudioTrack(german);
      player.setCurrentTextTrack(player.getTextTracks()[0]);
    });
    const height = () => player.evaluate((player) => player.getDimensions().videoHeight);
    // Wait for the decoded height, not just the selected level: the picture changes only once a
    // segment of the new quality is played.
    await expect.poll(height).toBe(216);
    await player.evaluate((player) => {
      // The target is 2980 + 10 + 10 = 3000. A nudge that started from the old position near 1203
      // would end far below it.
      player.seekTo(2980);
      // Seek again before the first seek has finished, like a viewer who presses a key quickly.
      player.nudge(10);
      player.nudge(10);
    });
    await waitForPlayback();
    expect(await position()).toBeGreaterThan(3000);
    // A request for German audio shows that the switch reached the engine and not only the
    // reported track.
    expect(getRequestedPaths()).toContainEqual(expect.stringMatching(/\/de\/\d+\.m4s$/));
    expect((await getEvents('LEVEL_CHANGE')).at(-1)?.currentLevel.label).toBe('216p');
    expect((await getEvents('AUDIO_TRACK_CHANGE')).at(-1)?.currentAudioTrack?.lang).toBe('de');
    expect((await getEvents('TEXT_TRACK_CHANGE')).at(-1)?.currentTextTrack?.src).toBe(src);
    const sample = await player.evaluate((player) => {
      // Each debug input returns part of the sample. The parts are merged, and later inputs win
      // where keys coincide.
      const { inputs } = player.getConfig().debug;
      return Object.assign({}, ...inputs.map((input) => input(player, player.getHandler())));
    });
    expect(sample).toMatchObject({
      audioCodec: 'mp4a.40.2',
      levelInfo: { availableLevels: { length: 3 }, nextLoadLevel: 0 },
      videoCodec: expect.stringMatching(/^avc1/),
    });

    await player.evaluate(async (player) => {
      player.pause();
      // The handler stops such a seek half a second before the end, so `play` still has something
      // left to play and `ENDED` can follow.
      await player.seekTo(player.getDuration());
      await player.play();
    });
    await expect.poll(getEventTypes).toContain('ENDED');
    expect(await getEvents('ERROR')).toEqual([]);
  },
);

test.each(engines)(
  '%s: seeking back beyond the beginning of a live event stops there',
  async (_, format, packages) => {
    const { streamUrl, demo, load, player, position, waitForPlayback } =
      await openWebPlayer(packages);
    // `forward` takes a distance, so subtract the current time to arrive one minute before the end
    // of the match, while it is still live.
    demo.world.clock.forward((match?.end ?? 0) - MINUTE - demo.world.clock.now());
    await load(streamUrl('matchDvr', format));
    await waitForPlayback();
    // A million seconds is more than eleven days, far beyond the seekable range, so the target is
    // limited to its start.
    await player.evaluate((player) => player.nudge(-1e6));
    await expect.poll(position).toBeLessThan(8);
    // In a live stream, 0 means the live edge and not second 0, hence the position above 60 below.
    await player.evaluate((player) => player.seekTo(0));
    await expect.poll(position).toBeGreaterThan(60);
    // This date in 1970 converts to a hugely negative time, which has to be limited in the same
    // way as the nudge.
    await player.evaluate((player) => player.seekTo(new Date(1)));
    await expect.poll(position).toBeLessThan(8);
  },
);

// Leave out Shaka Player: it doesn't know when a recording was broadcast.
test.each(engines.filter(([name]) => name !== 'Shaka'))(
  '%s: the recording of a live event begins at the requested date',
  async (_, format, packages) => {
    const { streamUrl, demo, load, waitForPlayback, position } = await openWebPlayer(packages);
    const { start = 0, end = 0 } = match ?? {};
    // One minute after the end, the same stream is a recording.
    demo.world.clock.forward(end + MINUTE - demo.world.clock.now());
    await load(streamUrl('matchDvr', format), { startFrom: new Date(start + 5 * MINUTE) });
    await waitForPlayback();
    // Second 0 was broadcast at the start of the match, so five minutes later is second 300.
    expect(await position()).toBeGreaterThanOrEqual(300);
    expect(await position()).toBeLessThan(310);
  },
);

test.each(engines.filter(([, format]) => format === 'dash'))(
  '%s: a device whose clock is an hour slow plays the live edge',
  async (_, format, packages) => {
    const { streamUrl, load, page, player, position } = await openWebPlayer(packages);
    await page.evaluate(() => {
      // Keep the original function: `slow` would call itself endlessly if it looked up `Date.now`
      // after the replacement.
      const { now } = Date;
      const slow = () => now() - 3_600_000;
      globalThis.Date = class extends Date {
        static override now = slow;
        constructor(...given: [] | [number]) {
          // Only a date created without arguments is shifted. An explicit timestamp stays as it
          // is.
          super(...((given.length ? given : [slow()]) as [number]));
        }
      } as DateConstructor;
    });
    // Remove the time server from the manifest. The player then has to correct the clock with the
    // `Date` header of the stream's server.
    await page.route('**/main.mpd', async (route) => {
      // Let `HEAD` requests through unchanged, and rewrite only responses that carry the manifest.
      if (route.request().method() === 'HEAD') return route.continue();
      const response = await route.fetch();
      const manifest = await response.text();
      await route.fulfill({ response, body: manifest.replace(/<UTCTiming.*>/, '') });
    });
    await load(streamUrl('liveDvr', format));
    const start = await player.evaluate((player) => Number(player.getStartDate()) / 1000);
    // `Date.now()` runs outside the page here and so isn't slowed. The difference is the delay
    // behind the broadcast, which would be about 3600 seconds with an uncorrected clock.
    expect(Date.now() / 1000 - start - (await position())).toBeLessThan(60);
  },
);
