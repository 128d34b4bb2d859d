/*
 * Checks streams from the request for a title down to the bytes of its files. The function guest
 * starts a demo for each test, and its `playback` makes the two requests that lead from a title to
 * the URLs of its streams. segmentsIn then reads the segments from an HLS playlist, and timesOf
 * reads the times that are stored in a segment itself. Live streams and expiring URLs are tested
 * by moving the demo's clock forward, which can't be undone, so the order of steps matters within
 * a test.
 */
import { expect, test } from 'vitest';
import { eventsStarting, liveEventsAt } from '../catalogue/events';
import { channels, films } from '../catalogue/titles';
import { unlisted } from '../catalogue/unlisted';
import { DAY, MINUTE } from '../core/clock';
import { demoForTest, isOpenToAll } from '../testing';

/**
 * A film that guests can play, because it needs no plan and is rated below 16. A rating that isn't
 * a number becomes NaN, and the comparison then excludes the film.
 */
const film = films.find(({ licenceId, rating }) => !licenceId && Number(rating) < 16);
const lockedFilm = films.find(({ licenceId }) => licenceId);
const channel = `/stream/event/${channels[0]?.eventId}`;

async function guest() {
  const client = await demoForTest();
  await client.signInAsGuest();

  /**
   * Returns the URLs of a title's streams, which players load first. For a live stream that can be
   * rewound, pass `&dvr=true` as `suffix`.
   */
  const playback = async (path: string, suffix = '') => {
    const { body } = await client.get(path);
    // The suffix starts with `&` because the callback URL already has a query, without which it is
    // refused.
    return (await client.get(body.playerUrlCallback + suffix)).body;
  };
  /** Downloads a file to which the playlist at `address` refers. */
  const bytes = async (address: string, file: string) =>
    Buffer.from(await (await fetch(new URL(file, address))).arrayBuffer());

  return { client, playback, bytes };
}

const filmPath = `v3/stream/vod/${film?.id}`;

const segmentsIn = (playlist: string) =>
  [...playlist.matchAll(/#EXTINF:([\d.]+),\n(.+)/g)].map(([, seconds, file]) => ({
    seconds: Number(seconds),
    file: file ?? '',
  }));

/** Returns the start and the duration of a media segment, in the time units of its track. */
function timesOf(segment: Buffer) {
  // In an MP4 file, a box has its name before its content. The position is therefore that of the
  // name, plus its 4 bytes, plus the offset in the content, where the first 4 bytes are the
  // version and flags.
  const field = (box: string, offset: number) => segment.indexOf(box) + 4 + offset;
  const start = Number(segment.readBigUInt64BE(field('tfdt', 4)));
  const ticksOfSample = segment.readUInt32BE(field('tfhd', 8));
  const samples = segment.readUInt32BE(field('trun', 4));
  // This requires that the samples of a segment have the same duration. At 12,800 ticks a second,
  // a segment of 4 seconds has a length of 51,200.
  return { start, length: samples * ticksOfSample };
}

test.each([
  ['720', 12_800],
  ['216', 12_800],
  ['en', 32_000],
  ['de', 32_000],
])('the track %s lasts as long as the film, without a gap', async (track, ticks) => {
  const { client, playback, bytes } = await guest();
  const { hls } = await playback(filmPath);
  const address = hls[0].url;
  const declared = (await client.get(address)).body as string;
  const playlist = (await client.get(new URL(`${track}.m3u8`, address).href)).body;
  const segments = segmentsIn(playlist);
  expect(segments.reduce((sum, { seconds }) => sum + seconds, 0)).toBe((film?.minutes ?? 0) * 60);
  expect(playlist).toContain('#EXT-X-ENDLIST');

  // In the main playlist, the line with the bandwidth comes directly before the track's file. If
  // there is no such line for a track, the result is NaN and the check of the bit rate below is
  // skipped.
  const bandwidth = Number(new RegExp(`BANDWIDTH=(\\d+).*\\n${track}.m3u8`).exec(declared)?.[1]);
  let time = 0;
  // Check more segments than the clip has, because the film repeats the clip.
  for (const { seconds, file } of segments.slice(0, 12)) {
    const segment = await bytes(address, file);
    // Each segment has to start where the durations so far end. After 12 seconds, the start is
    // 153,600 at 12,800 ticks a second.
    expect(timesOf(segment)).toEqual({ start: time * ticks, length: seconds * ticks });
    // The size in bits divided by the duration is the bit rate, which mustn't reach the bandwidth
    // that players use to choose a track.
    if (bandwidth) expect((segment.length * 8) / seconds).toBeLessThan(bandwidth);
    time += seconds;
  }
  // The last segment starts 4 seconds before the end of the film.
  expect(timesOf(await bytes(address, segments.at(-1)?.file ?? '')).start).toBe(
    ((film?.minutes ?? 0) * 60 - 4) * ticks,
  );
  // Segments are numbered from 0, so this number is the first one after the end.
  expect((await client.get(new URL(`${track}/${segments.length}.m4s`, address).href)).status).toBe(
    404,
  );
});

test('the DASH manifest describes the same film', async () => {
  const { client, playback, bytes } = await guest();
  const { dash } = await playback(filmPath);
  const { response, body } = await client.get(dash[0].url);
  expect(response.headers.get('content-type')).toBe('application/dash+xml');
  expect(body).toContain(
    `type="static" mediaPresentationDuration="PT${(film?.minutes ?? 0) * 60}S"`,
  );
  expect(body).toContain('media="$RepresentationID$/$Number$.m4s"');
  const [opening, segment] = await Promise.all(
    ['432/init.mp4', '432/0.m4s'].map((file) => bytes(dash[0].url, file)),
  );
  // The name of a file's first box is in bytes 4 to 7. The opening part begins with `ftyp`, and a
  // media segment with `moof`.
  expect(opening?.toString('latin1', 4, 8)).toBe('ftyp');
  expect(segment?.toString('latin1', 4, 8)).toBe('moof');
});

test('a channel can be rewound by a day, and its playlist advances with the clock', async () => {
  const { client, playback } = await guest();
  const { hls, dash } = await playback(channel, '&dvr=true');
  const read = async (query = '') => {
    const { body } = await client.get(new URL(`720.m3u8${query}`, hls[0].url).href);
    const numbers = segmentsIn(body).map(({ file }) => Number(/\d+(?=\.m4s)/.exec(file)));
    // The date in the playlist belongs to the first segment that it lists.
    const date = Date.parse(/PROGRAM-DATE-TIME:(.+)/.exec(body)?.[1] ?? '');
    return { body, numbers, date, first: Number(/MEDIA-SEQUENCE:(\d+)/.exec(body)?.[1]) };
  };
  const before = await read();
  const age = client.world.clock.now() - before.date;
  expect(Math.abs(age - DAY)).toBeLessThan(10_000);
  // A day has 21,600 segments of 4 seconds.
  expect(before.numbers).toHaveLength(DAY / 4000);

  client.world.clock.forward(MINUTE);
  const after = await read();
  // A minute has 15 segments of 4 seconds, and at least that many have to leave the start of the
  // playlist.
  expect(after.first - before.first).toBeGreaterThanOrEqual(15);
  // The date has to advance by 4 seconds for each segment that was removed, for example by 60,000
  // milliseconds for 15 segments. Otherwise players would show a wrong time after an update.
  expect(after.date - before.date).toBe((after.first - before.first) * 4000);
  expect(after.numbers[0]).toBe(after.first);
  // This segment is ten places after the last one in the playlist, so it lies in the future and
  // can't be loaded yet.
  const next = new URL(`720/${(after.numbers.at(-1) ?? 0) + 10}.m4s`, hls[0].url).href;
  expect((await client.get(next)).status).toBe(404);

  // Players that have loaded the playlist request only its latest part, which has to continue the
  // playlist without a gap.
  const update = await read('?_HLS_skip=YES');
  const skipped = Number(/SKIPPED-SEGMENTS=(\d+)/.exec(update.body)?.[1]);
  // `MEDIA-SEQUENCE` still counts from the start of the whole playlist, so the first segment that
  // is listed comes after the skipped ones.
  expect(update.numbers[0]).toBe(update.first + skipped);
  // The update has to begin before the end of the playlist that was loaded first, or a player
  // would miss the segments in between.
  expect(update.numbers[0]).toBeLessThan(before.numbers.at(-1) ?? 0);
  // The date belongs to the first listed segment, not to the first skipped one. With 100 skipped
  // segments, it is 400 seconds later than the start of the playlist.
  expect(update.date).toBe(after.date + (update.first + skipped - after.first) * 4000);

  expect((await client.get(dash[0].url)).body).toContain('timeShiftBufferDepth="PT86400S"');
  const shortStream = await playback(channel);
  expect((await client.get(shortStream.dash[0].url)).body).toContain(
    'timeShiftBufferDepth="PT120S"',
  );
});

test('the streams of an event begin and end with it', async () => {
  const { client, playback } = await guest();
  const { clock } = client.world;
  // The search begins a minute from now, so the event hasn't started yet and has no streams in the
  // first check.
  const event = eventsStarting(clock.now() + MINUTE, clock.now() + DAY).find(isOpenToAll);
  if (!event) throw new Error('No open event starts within a day');
  const path = `/stream/event/${event.id}`;
  expect(await playback(path, '&dvr=true')).toEqual({});

  // `forward` takes a duration, so the current time is subtracted from the time to reach, five
  // minutes into the event.
  clock.forward(event.start + 5 * MINUTE - clock.now());
  await client.signInAsGuest();
  const { hls, dash } = await playback(path, '&dvr=true');
  const playlist = async () => (await client.get(new URL('en.m3u8', hls[0].url).href)).body;
  // Five minutes have 75 segments of 4 seconds. The playlist goes back to the start of the event
  // and no further, although a channel can be rewound by a day.
  expect(segmentsIn(await playlist())).toHaveLength(75);
  expect(await playlist()).toContain(new Date(event.start).toISOString());
  expect(await playlist()).not.toContain('#EXT-X-ENDLIST');

  clock.forward(event.end - clock.now());
  // The playlist is requested again from the same URL, and now has the tag that tells players that
  // no segments will follow.
  expect(await playlist()).toContain('#EXT-X-ENDLIST');
  expect((await client.get(dash[0].url)).body).toContain(
    `type="static" mediaPresentationDuration="PT${(event.end - event.start) / 1000}S"`,
  );
});

test('films have chapters with names and thumbnails, and subtitles in two languages', async () => {
  const { client, playback } = await guest();
  const { annotations, hls, thumbnailsPreview } = await playback(filmPath);
  const cuesOf = async (address: string) => {
    const { body } = await client.get(address);
    expect(body).toMatch(/^WEBVTT\n/);
    // A cue's start is kept without its milliseconds, together with the line of text below the
    // times.
    return [...body.matchAll(/^([\d:]+)\.\d{3} --> .+\n(.+)$/gm)].map(([, start, text]) => ({
      start,
      text,
    }));
  };
  const chapters = await cuesOf(annotations.titles);
  // Here the text of a cue is the address of an image. Chapters find their thumbnail by the start
  // time, so both files need cues at the same times.
  const stills = new Map(
    (await cuesOf(annotations.thumbnails)).map(({ start, text }) => [start, text]),
  );
  expect(chapters.length).toBeGreaterThan(5);
  expect(new Set(chapters.map(({ text }) => text)).size).toBe(chapters.length);
  for (const { start } of chapters) {
    const { response } = await client.get(stills.get(start) ?? '/');
    expect(response.headers.get('content-type')).toBe('image/jpeg');
  }

  const [english, german] = hls[0].subtitles;
  expect([english.language, german.language]).toEqual(['en-US', 'de-DE']);
  const [inEnglish, inGerman] = [await cuesOf(english.url), await cuesOf(german.url)];
  expect(inEnglish.map(({ start }) => start)).toEqual(inGerman.map(({ start }) => start));
  expect(inEnglish[0]?.text).not.toBe(inGerman[0]?.text);

  const previews = Buffer.from(await (await fetch(thumbnailsPreview)).arrayBuffer());
  // The file has the number of pictures at byte 12 and the milliseconds between them at byte 16.
  // Multiplied, they have to give the duration of the film.
  const count = previews.readUInt32LE(12);
  expect(count * previews.readUInt32LE(16)).toBe((film?.minutes ?? 0) * MINUTE);
  // The index begins at byte 64 and has 8 bytes per picture, of which the last 4 are the position
  // of the picture in the file. A JPEG image starts with the bytes `ff d8`.
  const lastPicture = previews.readUInt32LE(64 + (count - 1) * 8 + 4);
  expect(previews.readUInt16BE(lastPicture)).toBe(0xffd8);
  // One more entry after the last picture has the end of the file, from which players can tell
  // where that picture ends.
  expect(previews.readUInt32LE(64 + count * 8 + 4)).toBe(previews.length);
});

test.each([
  ['a locked film', `v3/stream/vod/${lockedFilm?.id}`, 403],
  ['an unknown film', 'v3/stream/vod/1', 404],
  ['an unknown event', '/stream?eventId=none', 404],
])('%s has no streams', async (_, path, status) => {
  const { client } = await guest();
  expect((await client.get(path)).status).toBe(status);
});

test('stream URLs are valid for one title and a limited time', async () => {
  const { client, playback } = await guest();
  const { playerUrlCallback } = (await client.get(filmPath)).body;
  const { hls } = await playback(filmPath);
  const statusOf = async (address: string) => (await client.get(address)).status;

  expect(await statusOf(playerUrlCallback.replace(/\?.*/, ''))).toBe(403);
  // The rest of the URL is still valid, but it was issued for the other film.
  expect(await statusOf(playerUrlCallback.replace(film?.id, lockedFilm?.id))).toBe(403);
  expect(await statusOf(hls[0].url.replace(film?.id, lockedFilm?.id))).toBe(403);

  // The callback URL is meant to be used at once and has expired after six minutes, while the
  // stream's URL has to last for as long as someone is watching. A day later, that has expired
  // too.
  client.world.clock.forward(6 * MINUTE);
  expect(await statusOf(playerUrlCallback)).toBe(403);
  expect(await statusOf(hls[0].url)).toBe(200);
  client.world.clock.forward(DAY);
  expect(await statusOf(hls[0].url)).toBe(403);
});

test('a fault can affect only the first source of a stream', async () => {
  const { client, playback } = await guest();
  const { hls, dash } = await playback(filmPath);
  const fault = { path: '/media/hls/*', status: 503 };
  await client.post(`${client.address}/control/faults`, { body: fault });
  const sources = [...hls, ...dash].map(({ url }) => client.get(url));
  // The sources are in the order HLS, HLS, DASH, DASH. The fault's pattern matches the path of the
  // first one, so players can still change to the second.
  expect((await Promise.all(sources)).map(({ status }) => status)).toEqual([503, 200, 200, 200]);
});

test('DRM licences need the token of the stream', async () => {
  const { client, playback } = await guest();
  const { drm } = (await playback(filmPath)).dash[1];
  const requestLicence = (token: string) =>
    client.post(drm.url, { headers: { Authorization: `Bearer ${token}` }, body: {} });
  expect((await requestLicence(drm.jwtToken)).status).toBe(200);
  expect((await requestLicence('other')).status).toBe(403);
});

test('DRM licences have the requested keys, except those that a test removes', async () => {
  const { client, playback } = await guest();
  const encryptedVideo = unlisted.find(({ delivery }) => delivery === 'encrypted');
  const [{ url, drm }] = (await playback(`v3/stream/vod/${encryptedVideo?.id}`)).dash;
  const ids = [...(await client.get(url)).body.matchAll(/default_KID="(.+)"/g)];
  // The manifest has the ids as hexadecimal digits with hyphens, but licence requests have the
  // same 16 bytes as base64url, which takes 22 characters.
  const names = ids.map(([, id]) =>
    Buffer.from(id.replaceAll('-', ''), 'hex').toString('base64url'),
  );
  // An id that is repeated in the manifest counts once, because a licence has one key for it.
  const kids = [...new Set(names)];
  expect(kids).toHaveLength(4);

  // A copy without the third key, which is the one that the restriction for `720` has to remove.
  const others = kids.toSpliced(2, 1);
  const drmInfo = Buffer.from('{"system":"com.widevine.alpha"}').toString('base64');
  const requestLicence = async () => {
    const headers = { Authorization: drm.jwtToken, 'X-DRM-INFO': drmInfo };
    const { status, body } = await client.post(drm.url, {
      headers,
      body: { kids },
    });
    // Returns the ids of the keys, or the status if the response has none, so that one function
    // serves both outcomes.
    return body.keys?.map(({ kid }: { kid: string }) => kid) ?? status;
  };
  const setRestrictions = (body: object) =>
    client.post(`${client.address}/control/licences`, { body });
  expect(await requestLicence()).toEqual(kids);
  await setRestrictions({ without: ['720'] });
  expect(await requestLicence()).toEqual(others);
  await setRestrictions({ refusedSystem: 'com.widevine.alpha' });
  expect(await requestLicence()).toBe(403);
});

// The ranges are the first four bytes, the last ten bytes and a start after the end of the file,
// which gives an error without content.
test.each([
  ['bytes=0-3', 206, 'bytes 0-3/', 4],
  ['bytes=-10', 206, 'bytes ', 10],
  ['bytes=99999999-', 416, 'bytes */', 0],
])('players can request a part of a file: %s', async (range, status, start, length) => {
  const { playback } = await guest();
  const { hls } = await playback(filmPath);
  const response = await fetch(new URL('720/0.m4s', hls[0].url), { headers: { range } });
  expect(response.status).toBe(status);
  expect(response.headers.get('content-range')).toMatch(
    new RegExp(`^${start.replace('*', '\\*')}`),
  );
  expect((await response.arrayBuffer()).byteLength).toBe(length);
});

test('current live events have streams', async () => {
  const { client, playback } = await guest();
  const open = liveEventsAt(client.world.clock.now()).filter(isOpenToAll);
  for (const { id } of open.slice(0, 5)) {
    expect((await playback(`/stream/event/${id}`)).hls).toHaveLength(2);
  }
});
