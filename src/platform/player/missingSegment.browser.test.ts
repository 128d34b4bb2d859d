import { expect, test } from 'vitest';
import { SEGMENT_SECONDS } from '../../../demo/media/clips';
import { openPlayer, startEvents } from '../../../test/player';
import { withTelevision } from '../../../test/television';

withTelevision();

test.each([
  ['native', 'hls', 'live'],
  // The playlist of this event keeps all segments.
  ['native', 'hls', 'matchDvr'],
  ['web', 'hls', 'live'],
  ['web', 'dash', 'live'],
] as const)(
  'the %s player: soon after a long interruption, a live stream in %s (%s) continues although a segment is missing',
  async (kind, format, name) => {
    const device = await openPlayer({ kind });
    if (name === 'matchDvr') device.moveClockToMatchEnd(600);
    const { page, demo, streamUrl, show, airTime, getEventLog, getStreamRequests } = device;
    const uri = streamUrl(name, format);
    // Remove the server's time from the DASH manifest: when a segment is missing, dash.js uses this time again
    // although it has passed since then, and jumps back.
    await page.route('**/main.mpd', async (route) => {
      const response = await route.fetch();
      const body = (await response.text()).replace(/<UTCTiming.*>/, '');
      await route.fulfill({ response, body });
    });
    const contentType = format === 'dash' ? 'application/dash+xml' : 'application/x-mpegURL';
    await show({ source: { uri, contentType }, live: true });
    await expect.poll(getEventLog).toEqual(startEvents);
    demo.world.faults.add({ path: '/media/*', status: 503 });
    await page.getByText('Trying to load the video').waitFor();
    await page.waitForTimeout(9000);
    const lastSeen = await airTime();
    demo.world.faults.clear();
    await expect.poll(airTime).toBeGreaterThan(lastSeen + 0.5);

    const segments = getStreamRequests().map((path) => Number(/(\d+)\.m4s$/.exec(path)?.[1] ?? 0));
    // Don't choose the next segment: the player may be requesting it already.
    const missing = Math.max(...segments) + 2;
    const missingUntil = demo.world.clock.now() / 1000 + 2 * SEGMENT_SECONDS;
    await page.route(`**/${missing}.m4s`, (route) => route.fulfill({ status: 404 }));
    await expect.poll(airTime, { timeout: 60_000 }).toBeGreaterThan(missingUntil);
    expect(await getEventLog()).not.toContain('onError');
  },
  120_000,
);
