import { describe, expect, test } from 'vitest';
import { openPlayer, playerKinds, startEvents } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

const MINUTE = 60_000;

const formats = {
  hls: 'application/x-mpegURL',
  dash: 'application/dash+xml',
};

type Player = Awaited<ReturnType<typeof openPlayer>>;

const countLoads = async ({ getEventLog }: Player) =>
  (await getEventLog()).filter((name) => name === 'onLoad').length;

/**
 * Closes the player and opens it again, as the client does when it goes to the background and returns.
 */
async function leaveAndReturn(player: Player, source: object, meanwhile?: () => void) {
  const loads = await countLoads(player);
  await player.show();
  meanwhile?.();
  await player.show({ source });
  await expect.poll(() => countLoads(player)).toBe(loads + 1);
}

describe.each(playerKinds)('the %s player', (kind) => {
  test('a film continues at its position, and stays paused if the viewer had paused it', async () => {
    const player = await openPlayer({ kind });
    const { streamUrl, press, show, position, isPaused, seekTo } = player;
    const source = { uri: streamUrl('film') };
    await show({ source });
    await expect.poll(() => countLoads(player)).toBe(1);
    await seekTo(6600);
    await leaveAndReturn(player, source);
    expect(await position()).toBeGreaterThanOrEqual(6600);
    expect(await isPaused()).toBe(false);

    await press('MediaPlayPause');
    await expect.poll(isPaused).toBe(true);
    const place = await position();
    await leaveAndReturn(player, source);
    expect(await isPaused()).toBe(true);
    expect(await position()).toBeCloseTo(place, 1);

    await leaveAndReturn(player, { ...source, id: '2' });
    expect(await isPaused()).toBe(false);
    expect(await position()).toBeLessThan(5);
  });

  test('a new URL for the current video never moves playback back', async () => {
    const player = await openPlayer({ kind });
    const { streamUrl, show, position } = player;
    await show({ source: { uri: streamUrl('film') } });
    await expect.poll(position).toBeGreaterThan(1);
    const place = await position();
    await show({ source: { uri: streamUrl('film', 'hls-spare') } });
    await expect.poll(() => countLoads(player)).toBe(2);
    expect(await position()).toBeGreaterThanOrEqual(place);
  });

  test('a programme watched with a delay resumes with that delay, and a live stream resumes live', async () => {
    const player = await openPlayer({ kind });
    const { demo, streamUrl, show, position, seekTo } = player;
    const start = Date.now() - 40 * MINUTE;
    const source = {
      uri: streamUrl('liveDvr', 'dash'),
      contentType: formats.dash,
      limitedSeekableRange: { start, end: start + 60 * MINUTE, seekToStart: true },
    };
    /**
     * Returns how far playback is behind the live stream, in seconds. Positions in the test channel are
     * in seconds since 1970.
     */
    const getDelay = async () => Date.now() / 1000 - (await position());
    await show({ source });
    await expect.poll(() => countLoads(player)).toBe(1);
    await seekTo((await position()) + 21 * 60);
    await leaveAndReturn(player, source);
    expect(Math.round((await getDelay()) / 60)).toBe(19);

    await seekTo(Date.now() / 1000);
    await expect.poll(getDelay).toBeLessThan(30);
    await leaveAndReturn(player, source, () => demo.world.clock.forward(5 * MINUTE));
    expect(await getDelay()).toBeLessThan(-4 * 60);
  });

  test.each(['hls', 'dash'] as const)(
    'a live stream in %s can be rewound by some seconds after the clock was put back',
    async (format) => {
      const player = await openPlayer({ kind });
      const { streamUrl, page, show, position } = player;
      await show({ source: { uri: streamUrl('liveDvr', format), contentType: formats[format] } });
      await expect.poll(() => countLoads(player)).toBe(1);
      const place = await position();
      await page.evaluate(() => {
        const { now } = Date;
        Date.now = () => now() - 7_200_000;
      });
      await expect.poll(position).toBeGreaterThan(place + 1);
      // Press the key again until it has an effect: the player ignores it while the stream is loading.
      const rewind = async () => {
        await page.evaluate(() =>
          window.dispatchEvent(new KeyboardEvent('keydown', { key: 'MediaRewind' })),
        );
        return position();
      };
      await expect.poll(rewind, { interval: 500 }).toBeLessThan(place);
      expect(await position()).toBeGreaterThan(place - 10 * 60);
    },
  );

  test.each([
    ['match', 'hls'],
    ['matchDvr', 'dash'],
  ] as const)('the live stream %s in %s plays to its end, once', async (place, format) => {
    const player = await openPlayer({ kind });
    const {
      page,
      streamUrl,
      moveClockToMatchEnd,
      show,
      position,
      getEventLog,
      seekTo,
      setNativeProps,
    } = player;
    moveClockToMatchEnd(2);
    await show({ source: { uri: streamUrl(place, format), contentType: formats[format] } });
    const duration = () => page.$eval('video', (video) => video.duration);
    await expect.poll(getEventLog).toEqual(startEvents);
    // Pause the video at first. On a slow machine, it could end before the test has read its duration.
    await setNativeProps({ paused: true });
    await expect.poll(duration).toBeLessThan(Infinity);
    await seekTo((await duration()) - 1);
    await setNativeProps({ paused: false });
    await expect.poll(getEventLog).toContain('onEnd');
    expect(await position()).toBeCloseTo(await duration(), 0);
    const events = (await getEventLog()).filter((name) => /onEnd|onLoad/.test(name));
    expect(events).toEqual(['onLoad', 'onEnd']);
  });

  test.each(['hls', 'dash'] as const)(
    'the recording of an event in %s continues where the viewer was',
    async (format) => {
      const player = await openPlayer({ kind });
      const { streamUrl, moveClockToMatchEnd, show, position } = player;
      const source = { uri: streamUrl('matchDvr', format), contentType: formats[format] };
      moveClockToMatchEnd(60);
      await show({ source });
      await expect.poll(() => countLoads(player)).toBe(1);
      const place = await position();
      await expect.poll(position).toBeGreaterThan(place + 0.5);
      await leaveAndReturn(player, source, () => moveClockToMatchEnd(-60));
      expect(await position()).toBeGreaterThan(place - 1);
      expect(await position()).toBeLessThan(place + 10);
    },
  );

  test.each([
    ['live', 'the event', 0],
    ['with a delay', 'the event', 200],
    ['with a delay', 'the recording', 200],
  ])(
    'a viewer who has watched an event %s continues there after its end, although %s has no dates',
    async (_, undated, delay) => {
      const player = await openPlayer({ kind });
      const { page, streamUrl, moveClockToMatchEnd, show, position, seekTo, getEventLog } = player;
      await page.route('**/*.m3u8*', async (route) => {
        const response = await route.fetch();
        const playlist = await response.text();
        const isUndated = undated === 'the event' || playlist.includes('#EXT-X-ENDLIST');
        const body = playlist.replace(/#EXT-X-PROGRAM-DATE-TIME.*\n/g, '');
        await route.fulfill({ response, body: isUndated ? body : playlist });
      });
      const source = { uri: streamUrl('matchDvr') };
      moveClockToMatchEnd(600);
      await show({ source });
      await expect.poll(() => countLoads(player)).toBe(1);
      if (delay > 0) await seekTo((await position()) - delay);
      const place = await position();
      await expect.poll(position).toBeGreaterThan(place + 0.5);
      await leaveAndReturn(player, source, () => moveClockToMatchEnd(-60));
      await expect.poll(position).toBeGreaterThan(place);
      expect(await position()).toBeLessThan(place + 30);
      expect(await getEventLog()).not.toContain('onEnd');
    },
  );

  test.each([
    ['ended before the recording begins is reported as missing', 25, ['onBehindLiveWindowError']],
    ['began before the recording plays from there', 23, startEvents],
  ])('a past programme that %s', async (_, hoursSinceEnd, expected) => {
    const { streamUrl, show, getEventLog } = await openPlayer({ kind });
    const end = Date.now() - hoursSinceEnd * 60 * MINUTE;
    const limits = { start: end - 120 * MINUTE, end, seekToStart: true, stopAtEnd: true };
    for (const format of ['hls', 'dash'] as const) {
      const uri = streamUrl('liveDvr', format);
      const source = { uri, contentType: formats[format], limitedSeekableRange: limits };
      const before = (await getEventLog()).length;
      await show({ source });
      // Ignore repeated events: on a slow machine, the recording's start passes the position that is being
      // loaded, and the player moves on to the new start.
      const getNewEvents = async () =>
        [...new Set((await getEventLog()).slice(before))].filter((name) => name !== 'onBuffer');
      await expect.poll(getNewEvents).toEqual(expected);
      await show();
    }
  });

  test('a held key stops shortly before the end of a past programme', async () => {
    const { streamUrl, page, show, position, getEventLog } = await openPlayer({ kind });
    const start = Date.now() - 40 * MINUTE;
    const end = start + 5 * MINUTE;
    await show({
      source: {
        uri: streamUrl('liveDvr', 'dash'),
        contentType: formats.dash,
        limitedSeekableRange: { start, end, seekToStart: true, stopAtEnd: true },
      },
    });
    await expect.poll(getEventLog).toEqual(expect.arrayContaining(startEvents));
    await page.evaluate(() => {
      for (let count = 0; count < 40; count++) {
        const options = { key: 'MediaFastForward', repeat: count > 0 };
        window.dispatchEvent(new KeyboardEvent('keydown', options));
      }
    });
    const remaining = async () => end / 1000 - (await position());
    await expect.poll(remaining).toBeLessThan(11);
    expect(await remaining()).toBeGreaterThan(5);
  });

  test('the last seconds of a past programme are not live, and resume at the same position', async () => {
    const player = await openPlayer({ kind });
    const { page, streamUrl, position, seekTo } = player;
    const start = Date.now() - 40 * MINUTE;
    const end = start + 5 * MINUTE;
    const source = {
      uri: streamUrl('liveDvr', 'dash'),
      contentType: formats.dash,
      limitedSeekableRange: { start, end, seekToStart: true, stopAtEnd: true },
    };
    await player.show({ source });
    await expect.poll(() => countLoads(player)).toBe(1);
    const place = end / 1000 - 15;
    await seekTo(place);
    await expect.poll(position).toBeGreaterThan(place);
    expect(await page.getByText('Live', { exact: true }).count()).toBe(0);
    await leaveAndReturn(player, source);
    expect(await position()).toBeGreaterThan(place - 1);
    expect(await position()).toBeLessThan(end / 1000);
  });

  test.each([
    ['of the past ends', true, ['onEnd']],
    ['on air is followed by the next one', false, []],
  ])('a programme %s', async (_, stopAtEnd, expected) => {
    const { streamUrl, show, position, getEventLog } = await openPlayer({ kind });
    const start = Date.now() - 40 * MINUTE;
    await show({
      source: {
        uri: streamUrl('liveDvr', 'dash'),
        contentType: formats.dash,
        limitedSeekableRange: { start, end: start + 1500, seekToStart: true, stopAtEnd },
      },
    });
    await expect.poll(getEventLog).toEqual(expect.arrayContaining(startEvents));
    const ends = async () => (await getEventLog()).filter((name) => name === 'onEnd');
    if (!stopAtEnd) await expect.poll(position).toBeGreaterThanOrEqual(start / 1000 + 2);
    await expect.poll(ends).toEqual(expected);
  });
});
