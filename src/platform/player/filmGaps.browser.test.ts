import { expect, test } from 'vitest';
import { SEGMENT_SECONDS } from '../../../demo/media/clips';
import { openPlayer, type playerKinds } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

const contentTypes = { dash: 'application/dash+xml', hls: 'application/x-mpegURL' };
const missing = { status: 404 };
const errorPage = { status: 200, body: '<p>Please sign in</p>' };

/** Opens a player for a film. All its sources return `response` for these segments. */
async function openFilm({
  kind = 'native' as (typeof playerKinds)[number],
  first = 1200 / SEGMENT_SECONDS,
  count = 1,
  files = '**/*.m4s',
  response = missing as typeof errorPage | typeof missing,
} = {}) {
  const player = await openPlayer({ kind });
  await player.page.route(files, (route) => {
    const number = Number(/(\d+)\.m4s$/.exec(route.request().url())?.[1]);
    return number >= first && number < first + count ? route.fulfill(response) : route.continue();
  });
  return {
    ...player,
    countErrors: async () =>
      (await player.getEventLog()).filter((name) => name === 'onError').length,
  };
}

// In the web player, hls.js can't start behind a missing segment.
const players = [
  ['native', 'hls'],
  ['native', 'dash'],
  ['web', 'dash'],
] as const;

test.each(players)(
  'the %s player: a film in %s whose first segment is missing starts with a later one',
  async (kind, format) => {
    const { streamUrl, resume, position, countErrors } = await openFilm({ kind });
    await resume(streamUrl('film', format), 1201, { contentType: contentTypes[format] });
    await expect.poll(position).toBeGreaterThan(1206);
    expect(await position()).toBeLessThan(1212);
    expect(await countErrors()).toBe(0);
  },
);

test.each(players)(
  'the %s player: a film in %s that is paused continues after a seek to a missing segment',
  async (kind, format) => {
    const film = await openFilm({ kind });
    const { page, streamUrl, resume, position, seekTo, setNativeProps, countErrors } = film;
    await resume(streamUrl('film', format), 1100, { contentType: contentTypes[format] });
    await expect.poll(position).toBeGreaterThan(1101);
    await setNativeProps({ paused: true });
    await seekTo(1201);
    // Wait until the request has failed: the native player sends it again when the video continues.
    await page.waitForTimeout(2000);
    await setNativeProps({ paused: false });
    const timeout = kind === 'native' ? 5000 : 15_000;
    await expect.poll(position, { timeout }).toBeGreaterThan(1205);
    expect(await countErrors()).toBe(0);
  },
);

test('a film that is paused displays a picture after each seek away from a missing segment', async () => {
  const film = await openFilm({ files: '**/en/*.m4s' });
  const { page, streamUrl, resume, position, seekTo, setNativeProps } = film;
  await resume(streamUrl('film'), 1100);
  await expect.poll(position).toBeGreaterThan(1101);
  await setNativeProps({ paused: true });
  const readyState = () => page.$eval('video', ({ readyState }) => readyState);
  // Also seek away before the engine has reported the error. It does so some time after the request has failed.
  for (const [index, delay] of [4000, 300, 400, 500, 600, 700, 800, 900].entries()) {
    // Seek to the end of the segment. Near its start, the engine would also load the previous segment.
    await seekTo(1203.5);
    await page.waitForTimeout(delay);
    await seekTo(1900 + 100 * index);
    await expect.poll(readyState, { timeout: 4000 }).toBeGreaterThan(1);
  }
});

test('a film that is paused before a missing segment displays a picture after a seek, even on a slow device', async () => {
  const { page, streamUrl, resume, position, seekTo, setNativeProps } = await openFilm();
  // Slow devices need some time to clear the buffer after a seek.
  await page.evaluate(() => {
    const { remove } = SourceBuffer.prototype;
    SourceBuffer.prototype.remove = function (...range) {
      setTimeout(() => remove.apply(this, range), 300);
    };
  });
  await resume(streamUrl('film'), 1190);
  await expect.poll(position).toBeGreaterThan(1190.5);
  await setNativeProps({ paused: true });
  // Wait until the engine has reported the missing segment and its retry has failed.
  await page.waitForTimeout(4000);
  await seekTo(1900);
  const readyState = () => page.$eval('video', ({ readyState }) => readyState);
  await expect.poll(readyState, { timeout: 5000 }).toBeGreaterThan(1);
});

test('a film whose sources return an error page for a segment changes to the next source, then skips the segment', async () => {
  const film = await openFilm({ response: errorPage });
  const { streamUrl, resume, show, position, countErrors } = film;
  const next = { uri: streamUrl('film', 'dash'), contentType: contentTypes.dash };
  await resume(streamUrl('film'), 1197, { alternatives: [next.uri] });
  await expect.poll(countErrors, { timeout: 8000 }).toBe(1);
  await show({ source: next });
  await expect.poll(position, { timeout: 8000 }).toBeGreaterThan(1206);
  expect(await countErrors()).toBe(1);
});

test.each([
  ['in video and audio', '**/*.m4s'],
  ['only in the audio', '**/en/*.m4s'],
])('a film whose last segment is missing %s ends, also if it starts there', async (_, files) => {
  const duration = 6720;
  const first = duration / SEGMENT_SECONDS - 1;
  const { streamUrl, resume, getEventLog } = await openFilm({ first, files });
  await resume(streamUrl('film'), duration - 1);
  await expect.poll(getEventLog, { timeout: 10_000 }).toContain('onEnd');
  expect(await getEventLog()).not.toContain('onError');
});

test('a film whose further segments are all missing reports an error, and keeps its position', async () => {
  const { streamUrl, resume, testPage, countErrors } = await openFilm({ count: Infinity });
  await resume(streamUrl('film'), 1201);
  await expect.poll(countErrors).toBe(1);
  expect(await testPage.evaluate(({ resumeState }) => resumeState.position)).toBe(1201);
});

test('a film whose initialisation segments are missing reports an error at once', async () => {
  const { page, streamUrl, show, countErrors } = await openFilm();
  await page.route('**/init.mp4', (route) => route.fulfill(missing));
  await show({ source: { uri: streamUrl('film') } });
  await expect.poll(countErrors, { timeout: 5000 }).toBe(1);
});
