import { expect, test } from 'vitest';
import { SEGMENT_SECONDS } from '../../../demo/media/clips';
import { openPlayer, startEvents } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

const contentTypes = { dash: 'application/dash+xml', hls: 'application/x-mpegURL' };
const numberOf = (url: string) => Number(/(\d+)\.m4s$/.exec(url)?.[1]);

test.each([
  ['native', 'hls'],
  ['native', 'dash'],
  ['web', 'hls'],
  ['web', 'dash'],
] as const)(
  'the %s player: a film in %s continues after a missing segment',
  async (kind, format) => {
    const { page, streamUrl, show, position, getEventLog, seekTo } = await openPlayer({ kind });
    const missing = 1200 / SEGMENT_SECONDS;
    await page.route(`**/${missing}.m4s`, (route) => route.fulfill({ status: 404 }));
    await show({ source: { uri: streamUrl('film', format), contentType: contentTypes[format] } });
    await expect.poll(getEventLog).toEqual(startEvents);
    await seekTo(1197);
    await expect.poll(position).toBeGreaterThan(1207);
    expect(await position()).toBeLessThan(1212);
    expect(await getEventLog()).not.toContain('onError');
  },
);

test.each([
  ['native', 'hls'],
  ['web', 'dash'],
] as const)(
  'the %s player: a viewer who has jumped back in a live stream in %s stays there after a missing segment',
  async (kind, format) => {
    const device = await openPlayer({ kind });
    const { page, streamUrl, show, position, airTime, seekTo, getEventLog } = device;
    const source = { uri: streamUrl('liveDvr', format), contentType: contentTypes[format] };
    await show({ source, live: true });
    await expect.poll(getEventLog).toEqual(startEvents);
    await seekTo((await position()) - 100);
    let missing: number | undefined;
    await page.route('**/*.m4s', (route) => {
      const number = numberOf(route.request().url());
      missing ??= number + 3;
      return number === missing ? route.fulfill({ status: 404 }) : route.continue();
    });
    await expect.poll(airTime).toBeLessThan(Date.now() / 1000 - 100);
    const start = await airTime();
    await expect.poll(airTime).toBeGreaterThan(start + 4 * SEGMENT_SECONDS);
    expect(await airTime()).toBeLessThan(start + 8 * SEGMENT_SECONDS);
    expect(await getEventLog()).not.toContain('onError');
  },
);

test('the native player: a live stream whose first segment is missing starts with a later one', async () => {
  const { page, streamUrl, show, getEventLog } = await openPlayer();
  let missing: number | undefined;
  await page.route('**/*.m4s', (route) => {
    const number = numberOf(route.request().url());
    missing ??= number;
    return number <= missing ? route.fulfill({ status: 404 }) : route.continue();
  });
  await show({ source: { uri: streamUrl('live') }, live: true });
  await expect.poll(getEventLog).toContain('onReadyForDisplay');
  expect(await getEventLog()).not.toContain('onError');
});
