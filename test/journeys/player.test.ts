import { expect, test } from 'vitest';
import { channels } from '../../demo/catalogue/channels';
import { eventsStarting } from '../../demo/catalogue/events';
import { DAY, MINUTE } from '../../demo/core/clock';
import { isOpenToAll } from '../../demo/testing';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** The video with sound: previews among the cards are silent. */
const videoOf = ({ page }: Television) =>
  page.evaluate(() => {
    const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
    return video && { position: video.currentTime, isPaused: video.paused };
  });

/** Waits until the picture moves and says where it is. */
async function seePlaying(set: Television) {
  const moved = async () => {
    const { position = 0 } = (await videoOf(set)) ?? {};
    await set.page.waitForTimeout(200);
    const now = await videoOf(set);
    return now !== undefined && !now.isPaused && now.position > position && position > 0;
  };
  await expect.poll(moved, { timeout: 15_000 }).toBe(true);
  return (await videoOf(set))?.position ?? 0;
}

/** Presses an arrow until it leads to the card. */
async function goOnTo(card: string, arrow: string, set: Television) {
  const goOn = async () => {
    if (!(await set.focus())?.includes(card)) await set.press(arrow);
    return set.focus();
  };
  await expect.poll(goOn, { timeout: 15_000, interval: 200 }).toContain(card);
}

/** From the top of Home to the first card of a row. */
async function goDownTo(row: string, set: Television) {
  await set.page.waitForSelector('[data-focus-key]:focus');
  await goOnTo(`-home-${row}-`, 'ArrowDown', set);
}

/** Home with the focus on the first card of a row. */
async function goToRow(row: string, before?: (set: Television) => unknown) {
  const set = await turnOn({
    async before(set) {
      // Other tests run meanwhile, and a large picture takes much of the machine.
      await set.page.setViewportSize({ width: 960, height: 540 });
      await before?.(set);
    },
  });
  await goDownTo(row, set);
  return set;
}

const brokenHls = ({ demo }: Television) => {
  demo.world.faults.add({ path: '/media/hls/*', status: 404 });
  demo.world.faults.add({ path: '/media/hls-spare/*', status: 404 });
};

test.each<[string, string, ((set: Television) => unknown)?]>([
  ['a film', 'new'],
  ['a live channel', 'live'],
  ['a film whose only working source is DASH', 'new', brokenHls],
])('a press on a card plays %s, and back leads to the same card', async (_, row, before) => {
  const set = await goToRow(row, before);
  // Matches come before the channels, and some need a plan.
  if (row === 'live') await goOnTo(`-${channels[0]?.eventId}-`, 'ArrowRight', set);
  const card = await set.focus();
  await set.press('Enter');
  await seePlaying(set);
  const sound = 'document.querySelector("video").webkitAudioDecodedByteCount';
  expect(await set.page.evaluate(sound)).toBeGreaterThan(0);
  await set.press('Escape');
  await expect.poll(set.focus).toBe(card);
  expect(await videoOf(set)).toBeUndefined();
});

/** Tells the page that the client went behind something else, or came back. */
const become = ({ page }: Television, state: 'hidden' | 'visible') =>
  page.evaluate((state) => {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

const heartbeatsOf = ({ demo }: Television) =>
  demo.world.log.on('/beacon').map(({ body }) => (body as Record<string, unknown>[])[0]);

test('a film goes on where the viewer left it', async () => {
  const set = await goToRow('new');
  await set.press('Enter');
  await seePlaying(set);
  for (let tens = 0; tens < 12; tens++) await set.press('ArrowRight');
  await expect.poll(() => seePlaying(set)).toBeGreaterThan(120);
  await set.press('Escape');
  const last = () => heartbeatsOf(set).at(-1);
  await expect.poll(last).toMatchObject({ action: 2, nature: 'last' });

  const { video, progress } = last() ?? {};
  expect(progress).toBeGreaterThanOrEqual(120);
  await set.press('Enter');
  expect(await seePlaying(set)).toBeGreaterThanOrEqual(Number(progress));
  expect(last()).toEqual({
    video,
    cid: expect.any(String),
    startedAt: expect.any(Number),
    action: 2,
    progress,
  });
});

test('subtitles that were switched off stay so in the next film and after the next start', async () => {
  const set = await goToRow('new');
  const none = set.page.locator('[data-focus-key=SUBTITLE_TRACK_SELECTION-NONE]');
  const isOff = () => none.getAttribute('aria-checked');
  async function openLanguages() {
    await set.press('Enter');
    await seePlaying(set);
    await set.press('ArrowDown', 'ArrowDown', 'ArrowLeft', 'ArrowLeft', 'Enter');
  }
  await openLanguages();
  expect(await isOff()).toBe('false');
  await set.press('ArrowRight', 'ArrowUp', 'Enter');
  await expect.poll(isOff).toBe('true');

  await set.press('Escape', 'Escape', 'ArrowRight');
  await openLanguages();
  expect(await isOff()).toBe('true');

  await set.page.reload();
  await goDownTo('new', set);
  await openLanguages();
  expect(await isOff()).toBe('true');
});

test('a broken source makes room for the next one; when none works, one message leads back', async () => {
  const set = await goToRow('new', ({ demo }) =>
    demo.world.faults.add({ path: '/media/hls/*', status: 404 }),
  );
  const card = await set.focus();
  await set.press('Enter');
  await seePlaying(set);
  await set.press('Escape');

  set.demo.world.faults.add({ path: '/media/*', status: 404 });
  await set.press('Enter');
  await set.page.waitForSelector('dialog');
  expect(await set.page.textContent('dialog')).toBe(
    'There was an error accessing this videoGo Back',
  );
  await set.press('Enter');
  await expect.poll(set.focus).toBe(card);
  expect(await set.page.locator('dialog').count()).toBe(0);
});

test('the video stops when the account watches on too many screens, and back leaves it', async () => {
  const set = await goToRow('new', ({ demo }) => {
    demo.world.faults.add({ path: '/beacon', status: 503, times: 1 });
    demo.world.faults.add({ path: '/beacon', status: 409, body: { status: 409 } });
  });
  const card = await set.focus();
  await set.press('Enter');
  await seePlaying(set);
  // The first heartbeat is lost, and the next one is due five seconds later.
  await set.page.waitForSelector('dialog', { timeout: 15_000 });
  expect(await videoOf(set)).toMatchObject({ isPaused: true });
  await set.press('Escape');
  await expect.poll(set.focus).toBe(card);
});

test('a video that was hidden plays again by itself once it is seen', async () => {
  const set = await goToRow('new');
  await set.press('Enter');
  await seePlaying(set);
  await become(set, 'hidden');
  await expect.poll(() => videoOf(set)).toBeUndefined();
  await become(set, 'visible');
  await seePlaying(set);
});

test('ten videos one after another leave nothing behind', async () => {
  const set = await goToRow('new');
  const card = await set.focus();
  const session = await set.context.newCDPSession(set.page);
  const watch = async () => {
    await set.press('Enter');
    await seePlaying(set);
    await set.press('ArrowUp', 'Escape');
    await expect.poll(set.focus).toBe(card);
  };
  const count = async () => {
    // Home draws what lies further down once the viewer rests.
    await set.page.waitForTimeout(1500);
    await session.send('HeapProfiler.collectGarbage');
    return session.send('Memory.getDOMCounters');
  };
  // The first one loads what all of them need.
  await watch();
  const before = await count();
  for (let videos = 0; videos < 10; videos++) await watch();
  const after = await count();
  // Less than one each.
  expect(after.nodes - before.nodes).toBeLessThan(10);
  expect(after.jsEventListeners - before.jsEventListeners).toBeLessThan(10);
  expect(await videoOf(set)).toBeUndefined();
});

test('the next episode follows by itself', async () => {
  const set = await goToRow('resume');
  await set.press('Enter');
  await seePlaying(set);
  await set.page.evaluate(() => {
    const video = document.querySelector('video');
    if (video) video.currentTime = video.duration - 9;
  });
  await set.page.waitForSelector('[data-focus-key="TEASE_OVERLAY-PLAY"]:focus');
  const videos = () => new Set(heartbeatsOf(set).map((heartbeat) => heartbeat?.video)).size;
  await expect.poll(videos, { timeout: 10_000 }).toBe(2);
  await seePlaying(set);
  // The remote belongs to the player again.
  await set.press('Enter');
  await expect.poll(() => videoOf(set)).toMatchObject({ isPaused: true });
});

test('an event that the viewer waits for begins by itself', async () => {
  const event = eventsStarting(Date.now(), Date.now() + DAY).find(isOpenToAll);
  if (!event) throw new Error('The demo has no event that is open to everybody');
  const ahead = event.start - Date.now() - MINUTE;
  const set = await turnOn({
    path: `/?link=velmora://video/LIVE/${event.id}`,
    async before({ demo, page }) {
      demo.world.clock.forward(ahead);
      await page.clock.install({ time: Date.now() + ahead });
    },
  });
  await set.page.waitForSelector(`text=${event.title}`);
  expect(await videoOf(set)).toBeUndefined();
  set.demo.world.clock.forward(2 * MINUTE);
  await set.page.clock.fastForward(2 * MINUTE);
  await seePlaying(set);
});

test.each(['en-US', 'ar'])(
  'the texts before an event end where the margin begins, in %s',
  async (locale) => {
    const [event] = eventsStarting(Date.now() + DAY / 24, Date.now() + 3 * DAY)
      .filter(isOpenToAll)
      .sort((one, other) => other.description.length - one.description.length);
    const { page } = await turnOn({
      path: `/?link=velmora://video/LIVE/${event?.id}`,
      locale,
      before: ({ page }) => page.setViewportSize({ width: 960, height: 540 }),
    });
    const text = page.locator(`text=${event?.description.slice(0, 20)}`);
    await text.waitFor();
    const { x = 0, width = 0 } = (await text.boundingBox()) ?? {};
    expect(Math.min(x, 960 - x - width)).toBeGreaterThan(60);
  },
);

test('the only source of a video can be asked for again', async () => {
  const set = await goToRow('new', async ({ page, demo }) => {
    await page.route('**/api/playback/vod/**', async (route) => {
      const response = await route.fetch();
      const { hls, dash, ...others } = await response.json();
      await route.fulfill({ response, json: { ...others, hls: hls.slice(0, 1) } });
    });
    demo.world.faults.add({ path: '/media/hls/*', status: 404 });
  });
  await set.press('Enter');
  await set.page.waitForSelector('dialog');
  set.demo.world.faults.clear();
  expect(await set.page.textContent('dialog')).toContain('ReloadCancel');
  await set.press('Enter');
  await seePlaying(set);
});
