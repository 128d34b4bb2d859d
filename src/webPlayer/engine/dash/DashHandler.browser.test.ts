import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { MINUTE, SECOND } from '../../../../demo/core/clock';
import { SEGMENT_SECONDS } from '../../../../demo/media/clips';
import { match } from '../../../../test/streams';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';
import type { DashHandler } from './DashHandler';

withTelevision();

/** Retries missing files after 20 ms, so that the tests don't wait. */
const fastRetries = {
  dashConfig: {
    streaming: { retryIntervals: { InitializationSegment: 20, MediaSegment: 20, MPD: 20 } },
  },
};
const open = (config = {}) =>
  openWebPlayer([['dash/addDashHandlerAsync', 'addDashHandlerAsync', fastRetries]], config);

/** Changes the manifests of the streams that are loaded from now on. */
const rewriteManifest = (page: Page, change: (manifest: string) => string) =>
  page.route('**/main.mpd', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: change(await response.text()) });
  });
/** Returns the seconds at which the periods of a manifest start. */
const findPeriodStarts = (manifest: string) =>
  [...manifest.matchAll(/start="PT(\d+)S"/g)].map(([, start]) => Number(start));

test('a chosen quality is displayed soon, even if the viewer saves data', async () => {
  const { streamUrl, demo, load, player } = await open({
    bandwidthUsage: { defaultValue: 'DATA_SAVER', dataSaverMaxBandwidth: 400_000 },
  });
  const choose = (label: string) =>
    player.evaluate((player, label) => {
      const level = player.getLevels().find((level) => level.label === label);
      if (level) player.setCurrentLevel(level);
    }, label);
  const height = () => player.evaluate((player) => player.getDimensions().videoHeight);
  await player.evaluate((player) => {
    const early = { bitrate: 0, height: 432, id: 1, label: '432p', width: 768 };
    player.once('LOAD_START', () => player.setCurrentLevel(early));
  });
  await load(streamUrl('film', 'dash'));
  expect(await player.evaluate((player) => player.getCurrentLevel().label)).toBe('432p');
  await expect.poll(height).toBe(432);

  const requestedQualities = () => demo.world.log.entries.map(({ path }) => path.split('/').at(-2));
  // Wait until much of the film is buffered: a new quality must be displayed soon, not only after the
  // buffered part.
  await expect
    .poll(() => requestedQualities().filter((quality) => quality === '432').length)
    .toBeGreaterThan(5);
  await choose('216p');
  await expect.poll(height).toBe(216);
  await choose('720p');
  await expect.poll(requestedQualities).toContain('720');
});

test('the chosen language and quality return after an advertisement that lacks them', async () => {
  const { streamUrl, load, page, player } = await open({
    defaultInitialAudioTrack: [{ lang: 'en' }],
  });
  let starts: number[] = [];
  await rewriteManifest(page, (manifest) => {
    starts = findPeriodStarts(manifest);
    const [head, film, advert, ...rest] = manifest.split(/(?=<Period)/);
    const english = advert
      ?.replace(/<AdaptationSet[^>]*lang="de"[\s\S]*?<\/AdaptationSet>/, '')
      .replace(/<Representation id="216".*/, '');
    return [head, film, english, ...rest].join('');
  });
  const state = () =>
    player.evaluate((player) => ({
      languages: player.getAudioTracks().map(({ lang }) => lang),
      language: player.getCurrentAudioTrack()?.lang,
      lowest: player.getLevels()[0]?.label,
      quality: player.getCurrentLevel().label,
    }));
  await load(streamUrl('film', 'dash'));
  await player.evaluate((player, end) => player.seekTo(end), (starts[1] ?? 0) - 2);
  await player.evaluate((player) => {
    const german = player.getAudioTracks().find(({ lang }) => lang === 'de');
    const [lowest] = player.getLevels();
    if (german) player.setCurrentAudioTrack(german);
    if (lowest) player.setCurrentLevel(lowest);
  });
  const chosen = { languages: ['en', 'de'], language: 'de', lowest: '216p', quality: '216p' };
  await expect.poll(state).toEqual(chosen);
  await expect
    .poll(state)
    .toEqual({ languages: ['en'], language: 'en', lowest: '432p', quality: '432p' });
  await player.evaluate((player, start) => player.seekTo(start), starts[2] ?? 0);
  await expect.poll(state).toEqual(chosen);
  const height = () => player.evaluate((player) => player.getDimensions().videoHeight);
  await expect.poll(height).toBe(216);
});

test('a period is loaded although a seek has cancelled its preloading', async () => {
  const { streamUrl, demo, load, page, player } = await open();
  let end = 0;
  await rewriteManifest(page, (manifest) => {
    end = findPeriodStarts(manifest)[1] ?? 0;
    return manifest.replaceAll(
      / duration="4"(.* presentationTimeOffset="(\d+)".*)\/>/g,
      '$1><SegmentTimeline><S t="$2" d="4" r="-1"/></SegmentTimeline></SegmentTemplate>',
    );
  });
  const seek = (time: number) => player.evaluate((player, time) => player.seekTo(time), time);
  /**
   * Turns preloading of the next period on or off: dash.js preloads a period only if it can reuse the
   * buffers.
   */
  const setPreloading = (reuseExistingSourceBuffers: boolean) =>
    player.evaluate(
      (player, buffer) => {
        (player.getHandler() as DashHandler).dash.configure({ streaming: { buffer } });
      },
      { reuseExistingSourceBuffers },
    );
  const { entries } = demo.world.log;
  const expectNextRequest = (since = 0) =>
    expect
      .poll(() => entries.slice(since).map(({ path }) => path.split('/').at(-1)))
      .toContain(`${end / SEGMENT_SECONDS + 1}.m4s`);
  await load(streamUrl('film', 'dash'));
  await seek(end - 3);
  await expectNextRequest();
  await setPreloading(false);
  await seek(end - 2);
  await setPreloading(true);
  await expectNextRequest(entries.length);
});

test('a film starts with the first language if no other is configured', async () => {
  const { streamUrl, load, page, player } = await open();
  await rewriteManifest(page, (manifest) => manifest.replace(/(?<=id="en".* bandwidth=")/g, '9'));
  await load(streamUrl('film', 'dash'));
  expect(await player.evaluate((player) => player.getCurrentAudioTrack()?.lang)).toBe('en');
});

// Retry this test: on a busy machine, dash.js sometimes stops loading after the last seek. In the
// client, the player would then load the stream again.
const withRetries = { retry: 3, timeout: 30_000 };
test(
  'a live stream seeks to a time of day, with the captions of the stream',
  withRetries,
  async () => {
    const { streamUrl, demo, load, page, player, waitForPlayback, getEvents } = await open({
      defaultInitialTextTrack: [{ lang: 'de-DE' }],
    });
    const halfAnHourAgo = demo.world.clock.now() - 30 * MINUTE;
    await rewriteManifest(page, (manifest) => {
      const [, begin = ''] = /availabilityStartTime="([^"]*)"/.exec(manifest) ?? [];
      const part = Math.round((halfAnHourAgo - Date.parse(begin)) / (SEGMENT_SECONDS * SECOND));
      const another = (period: string) =>
        period
          .replace('id="0" start="PT0S"', `id="${part}" start="PT${part * SEGMENT_SECONDS}S"`)
          .replaceAll('startNumber="0"', `startNumber="${part}"`)
          .replaceAll('TimeOffset="0"', `TimeOffset="${part * SEGMENT_SECONDS}"`);
      return manifest.replace(/<Period[\s\S]*<\/Period>/, (period) => period + another(period));
    });
    // Make one captions file unavailable. The video must continue without it.
    let missing = '';
    await page.route('**/*.vtt', (route) => {
      const url = route.request().url();
      missing ||= url;
      return url === missing ? route.fulfill({ status: 404 }) : route.continue();
    });
    await load(streamUrl('liveDvr', 'dash'), { startFrom: 0 });
    await waitForPlayback();
    const behind = () =>
      player.evaluate((player) => {
        const onAir = Number(player.getStartDate()) / 1000 + player.getCurrentTime();
        return Math.round((Date.now() / 1000 - onAir) / 60);
      });
    expect(await behind()).toBe(0);

    await player.evaluate((player) => player.seekTo(new Date(Date.now() - 3_600_000)));
    await waitForPlayback();
    expect(await behind()).toBe(60);
    const captions = () =>
      player.evaluate((player) => {
        const { textTracks } = player.getHandlerElement() as HTMLVideoElement;
        return Array.from(textTracks, ({ language, mode, cues }) => [language, mode, cues?.length]);
      });
    const shown = ['de-DE', 'showing', expect.toSatisfy((length) => length > 0)];
    await expect.poll(captions).toEqual([['en-US', 'disabled', undefined], shown]);
    expect(demo.world.log.entries.filter(({ path }) => path.includes('subtitles-en'))).toEqual([]);

    await player.evaluate((player) => player.seekTo(0));
    expect(await behind()).toBe(0);
    // Expect few events: the playable range moves constantly, but is reported only once per segment.
    expect((await getEvents('DURATION_CHANGE')).length).toBeLessThan(10);
    expect(await getEvents('ERROR')).toEqual([]);
  },
);

test('the end of a live stream does not move back when a segment is missing', async () => {
  const { streamUrl, demo, load, page, player, waitForPlayback } = await open();
  await load(streamUrl('live', 'dash'));
  await waitForPlayback();
  // Let the time in the manifest become old.
  const delay = 40 * SECOND;
  demo.world.clock.forward(delay);
  await page.evaluate((delay) => {
    const { now } = Date;
    Date.now = () => now() + delay;
  }, delay);
  const getEnd = () => player.evaluate((player) => player.getSeekableRange().end);
  const end = await getEnd();
  const failure = page.waitForResponse((response) => response.status() === 404);
  await page.route('**/*.m4s', (route) => route.fulfill({ status: 404 }), { times: 1 });
  await failure;
  await waitForPlayback();
  expect(await getEnd()).toBeGreaterThan(end);
});

test('a live event plays to its end, although dash.js requests more segments', async () => {
  const { streamUrl, demo, load, player, getEvents, getEventTypes } = await open();
  demo.world.clock.forward((match?.end ?? 0) - 2 * SECOND - demo.world.clock.now());
  await load(streamUrl('match', 'dash'));
  const duration = () => player.evaluate((player) => player.getDuration());
  await expect.poll(duration).toBeLessThan(Number.POSITIVE_INFINITY);
  await player.evaluate((player) => player.seekTo(player.getDuration() - 1));
  await expect.poll(getEventTypes).toContain('ENDED');
  expect(await getEvents('ERROR')).toEqual([]);
});

test('the end of a live event is noticed, although an update of the manifest has failed before', async () => {
  const { streamUrl, demo, load, player, waitForPlayback } = await open();
  demo.world.clock.forward((match?.end ?? 0) - 5 * MINUTE - demo.world.clock.now());
  const url = streamUrl('match', 'dash');
  await load(url);
  await waitForPlayback();
  const { pathname } = new URL(url);
  const countRequests = () => demo.world.log.requestsTo(pathname).length;
  const requests = countRequests();
  // Let one update fail. dash.js sends four requests for it.
  demo.world.faults.add({ path: pathname, status: 503, times: 4 });
  await expect.poll(countRequests).toBeGreaterThan(requests + 3);
  demo.world.clock.forward(6 * MINUTE);
  const duration = () => player.evaluate((player) => player.getDuration());
  await expect.poll(duration).toBeLessThan(Number.POSITIVE_INFINITY);
});

test.each([
  ['an invalid manifest', () => 'Not found'],
  [
    'a video that the device cannot decode',
    (manifest: string) => manifest.replaceAll('avc1', 'none'),
  ],
  [
    'audio that the device cannot decode',
    (manifest: string) => manifest.replaceAll('mp4a', 'none'),
  ],
])('%s is reported once, and the next video plays', async (_, change) => {
  const { streamUrl, load, page, waitForPlayback, getEvents } = await open();
  await rewriteManifest(page, change);
  await load(streamUrl('film', 'dash'));
  // Expect no URL in the message, because the URL of the film grants access to it.
  const message = expect.not.stringContaining('/media/');
  await expect.poll(() => getEvents('ERROR')).toMatchObject([{ type: 'TOTAL_FAILURE', message }]);

  await page.unroute('**/main.mpd');
  await load(streamUrl('film', 'dash'));
  await waitForPlayback();
  expect(await getEvents('ERROR')).toHaveLength(1);
});
