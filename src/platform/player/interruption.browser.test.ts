import { expect, test } from 'vitest';
import { openPlayer, playerKinds, startEvents } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

test.each([
  ['native', 'hls', { delay: 60_000 }],
  ['web', 'hls', { status: 503 }],
  ['web', 'dash', { status: 503 }],
] as const)(
  'the %s player: after a long interruption, a viewer of a live stream in %s continues at the live edge',
  async (kind, format, fault) => {
    const { page, demo, streamUrl, show, airTime, getEventLog } = await openPlayer({ kind });
    const uri = streamUrl('liveDvr', format);
    const contentType = format === 'dash' ? 'application/dash+xml' : 'application/x-mpegURL';
    await show({ source: { uri, contentType }, live: true });
    await expect.poll(getEventLog).toEqual(startEvents);
    demo.world.faults.add({ path: '/media/*', ...fault });
    await page.getByText('Trying to load the video').waitFor();
    await page.waitForTimeout(9000);
    const lastSeen = await airTime();
    demo.world.faults.clear();
    // The manifest still fails, so that the engine of the native player continues by itself.
    if (kind === 'native') demo.world.faults.add({ path: new URL(uri).pathname, status: 503 });
    await expect.poll(airTime).toBeGreaterThan(lastSeen + 0.5);
    // The video may first continue where it has stopped. Only a jump reaches this position within 7 seconds.
    await expect.poll(airTime, { timeout: 7000 }).toBeGreaterThan(lastSeen + 9);
    await expect.poll(async () => Date.now() / 1000 - (await airTime())).toBeLessThan(25);
  },
);

test.each(playerKinds)(
  'the %s player: after a long interruption, a viewer who has jumped back continues there',
  async (kind) => {
    const device = await openPlayer({ kind });
    const { page, demo, streamUrl, show, position, airTime, getEventLog, seekTo } = device;
    await show({ source: { uri: streamUrl('liveDvr') }, live: true });
    await expect.poll(getEventLog).toEqual(startEvents);
    const start = (await position()) - 10;
    await seekTo(start);
    // Play until the video is loaded up to the live edge.
    await expect.poll(position).toBeGreaterThan(start + 6);
    demo.world.faults.add({ path: '/media/*', status: 503 });
    await page.getByText('Trying to load the video').waitFor({ timeout: 60_000 });
    await page.waitForTimeout(7000);
    const lastSeen = await airTime();
    demo.world.faults.clear();
    await expect.poll(airTime).toBeGreaterThan(lastSeen + 0.5);
    expect(await airTime()).toBeLessThan(lastSeen + 5);
  },
  120_000,
);

test.each([
  ['live', 0],
  ['with a delay', 10],
])(
  'the web player: if a live event ends during an interruption, a viewer who watches %s continues where the video has stopped',
  async (_, delay) => {
    const device = await openPlayer({ kind: 'web' });
    const { page, demo, streamUrl, show, position, airTime, getEventLog, seekTo } = device;
    device.moveClockToMatchEnd(60);
    const uri = streamUrl('matchDvr', 'dash');
    await show({ source: { uri, contentType: 'application/dash+xml' }, live: true });
    await expect.poll(getEventLog).toEqual(startEvents);
    if (delay) await seekTo((await position()) - delay);
    demo.world.faults.add({ path: '/media/*', status: 503 });
    await page.getByText('Trying to load the video').waitFor({ timeout: 60_000 });
    await page.waitForTimeout(9000);
    const lastSeen = await airTime();
    device.moveClockToMatchEnd(-10);
    demo.world.faults.clear();
    // Delay the manifest, so that the video continues before the player knows that the event has ended.
    demo.world.faults.add({ path: new URL(uri).pathname, delay: 3000 });
    await expect.poll(airTime).toBeGreaterThan(lastSeen + 0.5);
    await page.waitForTimeout(1000);
    expect(await airTime()).toBeLessThan(lastSeen + 5);
    expect(await airTime()).toBeGreaterThan(lastSeen);
  },
  120_000,
);
