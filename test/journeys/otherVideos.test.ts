import { expect, test, vi } from 'vitest';
import { channels } from '../../demo/catalogue/channels';
import { eventsStarting, liveEventsAt } from '../../demo/catalogue/events';
import { DAY, HOUR, MINUTE } from '../../demo/core/clock';
import { channelOf, publish } from '../../demo/families/realtime';
import { isOpenToAll } from '../../demo/testing';
import {
  heartbeatsOf,
  moveFocusTo,
  moveFocusToRow,
  openTitlePage,
  playTitle,
  turnOnAtRow,
  videoOf,
  waitForPlayback,
} from '../playing';
import { getAccount, signIn } from '../signIn';
import {
  evening,
  passTime,
  setVisibility,
  type Television,
  turnOn,
  withTelevision,
} from '../television';
import { holdRequests } from '../waiting';

withTelevision();

const platforms = ['androidtv', 'webos'] as const;

/**
 * Seeks to this number of seconds before the end of the video. The next one is offered during the last
 * ten.
 */
const seekToLast = ({ page }: Television, seconds: number) =>
  page.evaluate((seconds) => {
    const video = document.querySelector('video');
    if (video) video.currentTime = video.duration - seconds;
  }, seconds);

/** Signs in with a profile that has turned autoplay off. */
async function signInWithoutAutoplay(device: Television) {
  const { profiles, profileBySession } = getAccount(device);
  const profile = profiles.find(({ displayName }) => displayName === 'Robin');
  if (!profile) throw new Error('The account has no such profile');
  profile.preferences = { ...profile.preferences, autoAdvance: false };
  vi.spyOn(profileBySession, 'get').mockReturnValue(profile);
  await signIn(device);
}

test.each(platforms)(
  'on %s, the next episode starts by itself, even after errors, and continues after another application was open',
  async (platform) => {
    const device = await turnOnAtRow('resume', signIn, platform);
    device.demo.world.faults.add({ path: '/api/playback/*', status: 500, times: 1 });
    await playTitle(device);
    const next = device.page.locator('[data-focus-key="TEASE_OVERLAY-PLAY"]:focus');
    await seekToLast(device, 9);
    await next.waitFor();
    await device.context.setOffline(true);
    for (let tries = 0; tries < 3; tries++) {
      await device.press('Enter');
      await next.waitFor();
    }
    await device.context.setOffline(false);
    device.demo.world.faults.add({ path: '/api/playback/*', status: 500, times: 1 });
    const videos = () => [...new Set(heartbeatsOf(device).map((heartbeat) => heartbeat?.video))];
    await expect.poll(videos).toHaveLength(2);
    await waitForPlayback(device);
    await setVisibility(device, 'hidden');
    await expect.poll(() => videoOf(device)).toBeUndefined();
    await setVisibility(device, 'visible');
    await waitForPlayback(device);
    expect(heartbeatsOf(device).at(-1)?.video).toBe(videos()[1]);
    // The third episode is offered as well. Don't wait until it starts by itself.
    await seekToLast(device, 9);
    await next.waitFor();
    await device.press('Enter');
    await expect.poll(videos).toHaveLength(3);
    await waitForPlayback(device);
    // Press a key: the player must handle it, not the offer of the next episode.
    await device.press('Enter');
    await expect.poll(() => videoOf(device)).toMatchObject({ isPaused: true });
  },
);

test.each(platforms)(
  'on %s, an episode continues when the viewer jumps back while the next one is requested',
  async (platform) => {
    const videoRequest = /\/api\/v2\/vod\/\d+/;
    const device = await turnOnAtRow(
      'resume',
      async (device) => {
        await signInWithoutAutoplay(device);
        // Start to intercept requests now: soon after the start, the browser still lets some of them pass.
        await device.page.route(videoRequest, (route) => route.fallback());
      },
      platform,
    );
    const { faults } = device.demo.world;
    await playTitle(device);
    const next = device.page.locator('[data-focus-key="TEASE_OVERLAY-PLAY"]:focus');
    /** Requests the next episode, and jumps back from the end of the current one before the response. */
    const jumpBackFromEnd = async (jumps: number) => {
      const release = await holdRequests(device.page, videoRequest);
      await device.press('Enter');
      await seekToLast(device, 1);
      await device.page.waitForFunction(() => document.querySelector('video')?.ended);
      await device.page.evaluate((jumps) => {
        const rewind = () => new KeyboardEvent('keydown', { key: 'MediaRewind' });
        for (let jump = 0; jump < jumps; jump++) window.dispatchEvent(rewind());
      }, jumps);
      await waitForPlayback(device);
      release();
      // Wait until the client has received the response, which must not change the video.
      await device.page.waitForTimeout(1000);
      faults.clear();
      await waitForPlayback(device);
    };
    await seekToLast(device, 9);
    await next.waitFor();
    await jumpBackFromEnd(1);
    // The video is still about to end.
    await next.waitFor();
    faults.add({ path: '/api/v2/vod/*', status: 503 });
    await jumpBackFromEnd(4);
    await setVisibility(device, 'hidden');
    await expect.poll(() => videoOf(device)).toBeUndefined();
    await setVisibility(device, 'visible');
    await waitForPlayback(device);
    expect(new Set(heartbeatsOf(device).map((heartbeat) => heartbeat?.video)).size).toBe(1);
    // The player receives the keys, not a message.
    await expect.poll(device.focus).toBeDefined();
    await device.press('Enter');
    await expect.poll(() => videoOf(device)).toMatchObject({ isPaused: true });
  },
);

/** Makes all films unavailable in the viewer's country. */
const block = ({ page }: Television) =>
  page.route(/\/api\/v2\/vod\/\d+/, async (route) => {
    const response = await route.fetch();
    const json = { ...(await response.json()), accessLevel: 'GEOBLOCKED' };
    await route.fulfill({ response, json });
  });

test.each<[string, (device: Television) => Promise<unknown>]>([
  [
    'the page of the title',
    async (device) => {
      await openTitlePage(device);
      await block(device);
    },
  ],
  [
    'the offer of the next episode',
    async (device) => {
      await playTitle(device);
      // Block the episode before it is offered, because it soon starts by itself.
      await block(device);
      await seekToLast(device, 9);
      await device.page.locator('[data-focus-key="TEASE_OVERLAY-PLAY"]:focus').waitFor();
    },
  ],
])(
  'a message explains that a title has become unavailable since %s was displayed',
  async (_, goThere) => {
    const device = await turnOnAtRow('resume', signIn);
    await goThere(device);
    await device.press('Enter');
    // Leave out the cards of Home, which is still in the page: they can contain the same text.
    const message = ':not([data-focus-key] *):text("not available in your region")';
    await device.page.locator(message).waitFor();
    await device.press('Enter');
    await expect.poll(device.focus).toContain('-home-resume-');
  },
);

test('without autoplay, the next episode is only offered, and the page of the title appears after the end', async () => {
  const device = await turnOnAtRow('resume', signInWithoutAutoplay);
  await playTitle(device);
  await seekToLast(device, 5);
  await device.page.locator('[data-focus-key="TEASE_OVERLAY-PLAY"]:focus').waitFor();
  await expect.poll(device.focus).toMatch(/-vod-play$/);
  expect(await videoOf(device)).toBeUndefined();
  expect(new Set(heartbeatsOf(device).map((heartbeat) => heartbeat?.video)).size).toBe(1);
});

interface EventRecord {
  live?: boolean;
}
interface SectionRecord {
  buckets: { contentList?: (EventRecord & { id: number; type: string })[] }[];
}

/** Changes the responses to requests for this URL. */
const changeResponse = <Json>({ page }: Television, url: string, change: (json: Json) => void) =>
  page.route(url, async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    change(json);
    await route.fulfill({ response, json });
  });

test.each([
  ['SEASON_VOD', 'the page of its film', '[data-focus-key$="-play"]:focus'],
  ['WATCHLIST', 'a message, even if a film has its id', 'text=This content is not available'],
])('a card of the type %s opens %s', async (type, _, expected) => {
  const device = await turnOnAtRow('new', (device) =>
    changeResponse(device, '**/api/v4/content/home*', ({ buckets }: SectionRecord) => {
      for (const { contentList = [] } of buckets) for (const item of contentList) item.type = type;
    }),
  );
  await device.press('Enter');
  await device.page.locator(expected).waitFor();
});

test.each([false, undefined])(
  'an event starts by itself for a waiting viewer, even if the device is in standby (`live` before: %s)',
  async (live) => {
    const event = eventsStarting(evening, evening + DAY).find(isOpenToAll);
    if (!event) throw new Error('The demo has no event that is open to everybody');
    const device = await turnOn({
      path: `/?link=velmora://video/LIVE/${event.id}`,
      time: event.start - MINUTE,
      hasFakeClock: true,
      // Make messages and the list of live events fail: they could also report that the event has begun.
      before(device) {
        for (const path of ['/realtime/*', '/api/v2/event/live']) {
          device.demo.world.faults.add({ path, status: 503 });
        }
        return changeResponse(device, `**/api/v2/event/${event.id}*`, (record: EventRecord) => {
          record.live ||= live;
        });
      },
    });
    await device.page.waitForSelector(`text=${event.title}`);
    expect(await videoOf(device)).toBeUndefined();
    device.demo.world.clock.forward(2 * MINUTE);
    // Set the clock without running timers, as in standby.
    await device.page.clock.setSystemTime(event.start + MINUTE);
    await waitForPlayback(device);
  },
);

test('a late event starts by itself without displaying a button before, even if its first request has failed', async () => {
  const event = eventsStarting(evening - 7 * DAY, evening).find(
    ({ start, onAir }) => onAir > start,
  );
  if (!event) throw new Error('The demo has no event that is late');
  const device = await turnOn({
    time: event.start - MINUTE,
    hasFakeClock: true,
    before({ demo }) {
      demo.world.faults.add({ path: '/realtime/*', status: 503 });
      demo.world.faults.add({ path: '/api/playback/*', status: 200, body: {} });
    },
  });
  const { demo, page, press } = device;
  await moveFocusToRow('upcoming', device);
  await moveFocusTo(`-${event.id}-`, 'ArrowRight', device);
  demo.world.clock.forward(MINUTE);
  await page.clock.setSystemTime(event.start);
  const data = `/api/v2/event/${event.id}`;
  demo.world.faults.add({ path: data, status: 503, times: 1 });
  await press('Enter');
  await page.getByText('The stream has not started yet').waitFor();
  const response = page.waitForResponse((one) => one.url().includes(data) && one.ok());
  await page.clock.runFor(22_000);
  await response;

  // Delay the streams, so that the page stays displayed.
  await page.route('**/api/playback/**', () => {});
  const streams = page.waitForRequest('**/api/playback/**');
  demo.world.clock.forward(event.onAir - event.start);
  await page.clock.runFor(12_000);
  await streams;
  const buttons = page.locator('[data-focus-key^=RESUME], [data-focus-key$="-play"]');
  expect(await buttons.filter({ visible: true }).count()).toBe(0);
});

/**
 * Opens the page of a late event one minute before the event goes on air. Until `setFresh` is called, the
 * service sends no streams, and `isOld` tells which responses with the event's data are older than its start.
 */
async function waitForLateEvent({
  hasMessages,
  isOld,
}: {
  hasMessages: boolean;
  isOld: (response: number) => boolean;
}) {
  const event = eventsStarting(evening - 7 * DAY, evening).find(
    (one) => isOpenToAll(one) && one.onAir > one.start,
  );
  if (!event) throw new Error('The demo has no event that is late and open to everybody');
  let isFresh = false;
  let responses = 0;
  const device = await turnOn({
    path: `/?link=velmora://video/LIVE/${event.id}`,
    time: event.onAir - MINUTE + 1000,
    hasFakeClock: true,
    async before(device) {
      if (!hasMessages) device.demo.world.faults.add({ path: '/realtime/*', status: 503 });
      await changeResponse(device, `**/api/v2/event/${event.id}*`, (record: EventRecord) => {
        if (record.live && !isFresh) record.live = !isOld(responses++);
      });
      await device.page.route('**/api/playback/**', (route) =>
        isFresh ? route.fallback() : route.fulfill({ json: {} }),
      );
    },
  });
  const { demo, page } = device;
  const notice = page.getByText('The stream has not started yet');
  await notice.waitFor();
  return {
    ...{ device, event, notice },
    goOnAir: () => demo.world.clock.forward(MINUTE),
    setFresh() {
      isFresh = true;
    },
  };
}

test.each([
  ['a message reports its start, and all responses are older', true, () => true],
  ['only the first response is not older than its start', false, (index: number) => index > 0],
  ['every other response is older than its start', false, (index: number) => index % 2 > 0],
])(
  'the page of a late event says that it has not started until its streams arrive, although %s',
  async (_, hasMessages, isOld) => {
    const { device, notice, goOnAir, setFresh } = await waitForLateEvent({ hasMessages, isOld });
    const { page } = device;
    const streamRequests: number[] = [];
    page.on('request', (request) => {
      if (request.url().includes('/api/playback/')) streamRequests.push(Date.now());
    });
    goOnAir();
    await expect
      .poll(async () => {
        await passTime(device, 1);
        return streamRequests.length;
      })
      .toBeGreaterThan(0);
    await passTime(device, 40);
    expect(streamRequests.length).toBeGreaterThan(3);
    expect(streamRequests.length).toBeLessThan(10);
    expect(await notice.isVisible()).toBe(true);
    expect(await videoOf(device)).toBeUndefined();
    setFresh();
    await passTime(device, 11);
    await waitForPlayback(device);
  },
);

test('an event that has ended does not start again, although responses are older than its end', async () => {
  const { device, event, goOnAir, setFresh } = await waitForLateEvent({
    hasMessages: true,
    isOld: () => false,
  });
  const { demo, page } = device;
  goOnAir();
  await passTime(device, 15);
  publish(demo.world, channelOf('events_not_live'), { id: event.id, live: false });
  const message = page.getByText('This content is not available');
  await expect
    .poll(async () => {
      await passTime(device, 1);
      return message.isVisible();
    })
    .toBe(true);
  // Load the data of the event again. It still says that the event is on air.
  setFresh();
  const response = page.waitForResponse(`**/api/v2/event/${event.id}*`);
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
  await response;
  await passTime(device, 15);
  expect(await message.isVisible()).toBe(true);
  expect(await videoOf(device)).toBeUndefined();
  publish(demo.world, channelOf('events_live'), { id: event.id, live: true });
  await passTime(device, 15);
  await waitForPlayback(device);
});

/** Removes the times of all channels in a response, and their `live` flags except from a channel's own data. */
function removeTimes(record: object, isInList = false) {
  for (const value of Object.values(record)) {
    if (typeof value === 'object' && value) removeTimes(value, true);
  }
  if (!('programmingInfo' in record)) return;
  Object.assign(record, {
    startDate: undefined,
    endDate: undefined,
    ...(isInList && { live: undefined }),
  });
}

test.each([
  ['starts at once', 'DISABLED'],
  ['offers its current programme if the tenant has recordings', 'ENABLED'],
])('a channel without times %s, although lists lack its `live` flag', async (_, status) => {
  const device = await turnOn({
    realm: {
      hasDvr: true,
      epgPlaybackContentStatus: status,
      currentProgramPlaybackStatus: 'SKIP_TO_LIVE',
    },
    async before(device) {
      await changeResponse(device, '**/api/v*/content/home*', removeTimes);
      await changeResponse(device, '**/api/v2/event/*', removeTimes);
    },
  });
  await moveFocusToRow('live', device);
  await moveFocusTo(`-${channels[0]?.eventId}-`, 'ArrowRight', device);
  await device.press('Enter');
  if (status === 'DISABLED') {
    await waitForPlayback(device);
  } else {
    await device.page.getByText('Watch from start').waitFor();
    await device.page.waitForTimeout(1000);
    expect(await videoOf(device)).toBeUndefined();
  }
});

test('an event whose rehearsal has ended since Home was loaded displays when it starts', async () => {
  const event = eventsStarting(evening, evening + DAY).find(isOpenToAll);
  if (!event) throw new Error('The demo has no event that is open to everybody');
  const device = await turnOn({
    time: event.start - 10 * MINUTE,
    before: (device) =>
      changeResponse(device, '**/api/v4/content/home*', ({ buckets }: SectionRecord) => {
        const items = buckets.flatMap(({ contentList = [] }) => contentList);
        for (const item of items) if (item.id === event.id) item.live = true;
      }),
  });
  await moveFocusToRow('upcoming', device);
  await moveFocusTo(`-${event.id}-`, 'ArrowRight', device);
  await device.press('Enter');
  await device.page.getByText(/event starts in/i).waitFor({ timeout: 10_000 });
});

test('an event that stops soon after its start is not available, although Home was loaded before', async () => {
  const event = eventsStarting(evening - 7 * DAY, evening).find(
    (one) => isOpenToAll(one) && one.onAir === one.start,
  );
  if (!event) throw new Error('The demo has no event that is punctual and open to everybody');
  const device = await turnOn({ time: event.start + MINUTE, hasFakeClock: true });
  const { demo, page, press } = device;
  await moveFocusToRow('live', device);
  await moveFocusTo(`-${event.id}-`, 'ArrowRight', device);
  await changeResponse(device, `**/api/v2/event/${event.id}*`, (record: EventRecord) => {
    record.live = false;
  });
  demo.world.faults.add({ path: '/api/playback/*', status: 200, body: {} });
  const isConnected = () =>
    demo.world.log.entries.some(
      ({ path, query }) => /subscribe/.test(path) && Number(query.tt) > 0,
    );
  await expect.poll(isConnected).toBe(true);
  publish(demo.world, channelOf('events_not_live'), { id: event.id, live: false });
  await passTime(device, 5);
  // Responses are no longer corrected after a minute.
  await page.clock.fastForward(MINUTE);
  await press('Enter');
  await expect
    .poll(async () => {
      await passTime(device, 1);
      return page.getByText('This content is not available').isVisible();
    })
    .toBe(true);
  expect(await page.getByText(/something went wrong/).isVisible()).toBe(false);
});

test('an event that has begun since Home was loaded can be played, even without a message about its start', async () => {
  const event = eventsStarting(evening, evening + DAY).find(isOpenToAll);
  if (!event) throw new Error('The demo has no event that is open to everybody');
  const device = await turnOn({
    time: event.start - MINUTE,
    hasFakeClock: true,
    before: ({ demo }) => demo.world.faults.add({ path: '/realtime/*', status: 503 }),
  });
  const { demo, page, press } = device;
  await moveFocusToRow('upcoming', device);
  await moveFocusTo(`-${event.id}-`, 'ArrowRight', device);
  demo.world.clock.forward(2 * MINUTE);
  await page.clock.setSystemTime(event.start + MINUTE);
  // Display the page before the data arrives that says that the event is on air.
  demo.world.faults.add({ path: `/api/v2/event/${event.id}`, delay: 1500 });
  await openTitlePage(device);
  // The button of the page for events on air replaces the previous one.
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();
  await press('Enter');
  await waitForPlayback(device);
});

/** Opens an event on air from the panel of live events. There, its data has another `live` flag. */
async function openLiveEvent(
  id: number | undefined,
  live: boolean | undefined,
  before?: (device: Television) => unknown,
) {
  const device = await turnOn({
    async before(device) {
      await before?.(device);
      await changeResponse(
        device,
        '**/api/v2/event/live*',
        ({ events }: { events: EventRecord[] }) => {
          for (const event of events) event.live = live;
        },
      );
    },
  });
  const { focus, page, press } = device;
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('LIVENOW', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toContain('LIVE_NOW');
  await moveFocusTo(String(id), 'ArrowDown', device);
  await press('Enter');
  return device;
}

test('a channel is loaded only once, even if the stored data is older than its start', async () => {
  const device = await openLiveEvent(channels[0]?.eventId, false);
  await waitForPlayback(device);
  expect(device.demo.world.log.requestsTo('/api/playback/*')).toHaveLength(1);
});

test.each<[string, number, typeof openLiveEvent]>([
  ['the list of live events', 0, openLiveEvent],
  [
    'its first response',
    1,
    (id, _, before) => turnOn({ path: `/?link=velmora://video/LIVE/${id}`, before }),
  ],
])(
  'an event that has just begun can be played, even if only %s is not older than its start',
  async (_, freshResponses, open) => {
    const event = liveEventsAt(evening).find(
      (one) => isOpenToAll(one) && one.start > evening - 10 * MINUTE,
    );
    let responses = 0;
    const device = await open(event?.id, true, (device) => {
      device.demo.world.faults.add({ path: '/api/playback/*', status: 200, body: {}, times: 2 });
      return changeResponse(device, `**/api/v2/event/${event?.id}*`, (record: EventRecord) => {
        record.live = responses++ < freshResponses;
      });
    });
    await device.page.locator('[data-focus-key$="-play"]:focus').waitFor();
    await device.press('Enter');
    await waitForPlayback(device);
  },
);

test('an event on air does not start before the viewer has seen its fight card, even if the stored data lacks `live`', async () => {
  const event = liveEventsAt(evening).find((one) => isOpenToAll(one) && one.bouts?.length);
  const device = await openLiveEvent(event?.id, undefined);
  await device.page.locator('[data-focus-key$="-play"]:focus').waitFor();
  await device.page.waitForTimeout(1000);
  expect(await videoOf(device)).toBeUndefined();
});

test('if an event has ended early and has no recording, its page displays a message and leads to Home', async () => {
  const event = liveEventsAt(evening).find(isOpenToAll);
  if (!event) throw new Error('The demo has no event on air that is open to everybody');
  const { id, title, start } = event;
  const device = await turnOn({ path: `/?link=velmora://video/LIVE/${id}` });
  const { demo, focus, page, press } = device;
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();

  const record = { id, title, type: 'LIVE', accessLevel: 'GRANTED', live: false };
  const body = { ...record, startDate: start, endDate: evening + DAY };
  demo.world.faults.add({ path: `/api/v2/event/${id}`, status: 200, body });
  demo.world.faults.add({ path: '/api/playback/*', status: 503, times: 1 });
  demo.world.faults.add({ path: '/api/playback/*', status: 200, body: {} });
  await press('Enter');
  await page.getByText('This content is not available').waitFor();
  await press('Enter');
  await expect.poll(focus).toMatch(/^Home-/);
});

test('an event that was postponed displays when it starts, even with empty lists of streams', async () => {
  const event = liveEventsAt(evening).find(isOpenToAll);
  if (!event) throw new Error('The demo has no event on air that is open to everybody');
  const { id, title } = event;
  const { demo, page, press } = await turnOn({ path: `/?link=velmora://video/LIVE/${id}` });
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();

  const record = { id, title, type: 'LIVE', accessLevel: 'GRANTED', live: false };
  const body = { ...record, startDate: evening + DAY, endDate: evening + 2 * DAY };
  demo.world.faults.add({ path: `/api/v2/event/${id}`, status: 200, body });
  demo.world.faults.add({ path: '/api/playback/*', status: 200, body: { hls: [], dash: [] } });
  await press('Enter');
  await page.getByText('Event starts in').waitFor();
});

test.each(['en-US', 'ar'])(
  'in %s, the description of an upcoming event keeps the margin of the screen',
  async (locale) => {
    const [event] = eventsStarting(evening + HOUR, evening + 3 * DAY)
      .filter(isOpenToAll)
      .sort((one, other) => other.description.en_US.length - one.description.en_US.length);
    const { page } = await turnOn({
      path: `/?link=velmora://video/LIVE/${event?.id}`,
      locale,
      before: ({ page }) => page.setViewportSize({ width: 960, height: 540 }),
    });
    const text = page.locator(`text=${event?.description.en_US.slice(0, 20)}`);
    await text.waitFor();
    const { x = 0, width = 0 } = (await text.boundingBox()) ?? {};
    expect(Math.min(x, 960 - x - width)).toBeGreaterThan(60);
  },
);
