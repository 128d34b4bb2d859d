import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPlayer, playerKinds } from '../../../test/player';
import { withTelevision } from '../../../test/television';
import { holdRequests } from '../../../test/waiting';
import type { VideoAnalyticsData } from './contract';

withTelevision();

/** Returns a film whose playback is measured if there is a key for the analytics service. */
function createFilm(uri: string, videoId: string, envKey = 'abc1') {
  const muxData: VideoAnalyticsData = {
    envKey,
    subPropertyId: 'ktx.corvane',
    videoId,
    videoIsLive: false,
    videoStreamType: 'on-demand',
    videoTitle: `Film ${videoId}`,
    playerName: 'Android TV App',
    playerVersion: '1.0',
    correlationId: `playback ${videoId}`,
    experimentName: 'rnx',
  };
  return { uri, id: videoId, config: { muxData } };
}

const service = /^https:\/\/abc1\.litix\.io/;
const sdk = /\/mux-\w+\.js$/;

/**
 * Answers the requests to the analytics service. The returned function returns the data of all events with
 * a name.
 */
async function receiveEvents(page: Page) {
  const events: Record<string, unknown>[] = [];
  await page.route(service, (route) => {
    events.push(...route.request().postDataJSON().events);
    return route.fulfill({ headers: { 'Access-Control-Allow-Origin': '*' } });
  });
  return (name: string) => events.filter(({ e }) => e === name);
}

test.each(playerKinds)(
  'the %s player: each video is one view for the analytics service, even if it is loaded again',
  async (kind) => {
    const { page, load, streamUrl, show, position } = await openPlayer({ kind });
    const realm = await load<typeof import('../../foundation/realm/service')>(
      'foundation/realm/service',
    );
    await realm.evaluate(({ $realm }) => {
      $realm.data.settings.contentTitles = 'SHOW';
    });
    const eventsOf = await receiveEvents(page);
    // The SDK shortens the names of all values.
    const getViews = () =>
      eventsOf('viewstart').map(({ vid, vtt, c1, ypyid }) => [vid, vtt, c1, ypyid]);
    const requests: string[] = [];
    page.on('request', (request) => requests.push(request.url()));

    await show({ source: createFilm(streamUrl('film'), '1', '') });
    await expect.poll(position).toBeGreaterThan(1);
    expect(requests.filter((url) => sdk.test(url) || service.test(url))).toEqual([]);

    await show({ source: createFilm(streamUrl('film'), '2') });
    const second = ['2', 'Film 2', 'playback 2', 'ktx.corvane'];
    await expect.poll(getViews).toEqual([second]);
    await show({ source: createFilm(streamUrl('film', 'hls-spare'), '2') });
    await expect.poll(position).toBeGreaterThan(2);
    await show({ source: createFilm(streamUrl('film'), '2'), key: 'new player' });
    await expect.poll(position).toBeGreaterThan(3);

    await show({ source: createFilm(streamUrl('film'), '3'), key: 'new player' });
    const third = ['3', 'Film 3', 'playback 3', 'ktx.corvane'];
    await expect.poll(getViews).toEqual([second, third]);
  },
);

test.each(playerKinds)(
  'the %s player: the time to the first frame contains neither the time for loading the SDK nor a pause',
  async (kind) => {
    const { page, demo, streamUrl, show, position, setNativeProps } = await openPlayer({ kind });
    const eventsOf = await receiveEvents(page);
    // The SDK sends the time at the end of the view at the latest.
    const getTimes = () => eventsOf('viewend').map(({ xtitofifr }) => xtitofifr);
    const release = await holdRequests(page, sdk);
    demo.world.faults.add({ path: '/media/*', delay: 500, times: 1 });
    const start = performance.now();
    await show({ source: createFilm(streamUrl('film'), '1') });
    await expect.poll(position).toBeGreaterThan(0);
    const maxTime = performance.now() - start + 500;
    await page.waitForTimeout(1000);
    await setNativeProps({ paused: true });
    release();
    await expect.poll(() => eventsOf('viewstart')).toHaveLength(1);

    // The second film is paused from the beginning.
    await show({ source: createFilm(streamUrl('film', 'hls-spare'), '2') });
    await expect.poll(getTimes).toHaveLength(1);
    expect(getTimes()[0]).toBeGreaterThan(500);
    expect(getTimes()[0]).toBeLessThan(maxTime);
    await page.waitForTimeout(2000);
    await setNativeProps({ paused: false });
    await expect.poll(() => eventsOf('viewstart')).toHaveLength(2);
    await show({ source: createFilm(streamUrl('film'), '3') });
    await expect.poll(getTimes).toHaveLength(2);
    expect(getTimes()[1]).toBeLessThan(2000);
  },
);

test.each([
  ['the analytics service does not answer', service],
  ['the SDK of the analytics service cannot be loaded', sdk],
])('videos play if %s, and the console mentions it once', async (_, address) => {
  const { page, streamUrl, show, position } = await openPlayer();
  const warnings: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'warning') warnings.push(message.text());
  });
  let failures = 0;
  await page.route(address, (route) => {
    failures++;
    return route.abort();
  });
  for (const [index, id] of ['1', '2'].entries()) {
    await show({ source: createFilm(streamUrl('film'), id) });
    await expect.poll(() => failures).toBeGreaterThan(index);
    await expect.poll(position).toBeGreaterThan(1);
  }
  expect(warnings).toEqual([expect.stringMatching("The video analytics can't be sent")]);
});
