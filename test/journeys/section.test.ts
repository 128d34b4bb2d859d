import { expect, test } from 'vitest';
import { programmeById } from '../../demo/catalogue/guide';
import { HOUR, MINUTE } from '../../demo/core/clock';
import { moveFocusTo, moveFocusToRow } from '../playing';
import { evening, type Television, turnOn, withTelevision } from '../television';

withTelevision();

async function openHome(time = evening) {
  const device = await turnOn({ time });
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return device;
}

/** Opens a page with the menu. The focus has to be on the first card or button of the current page. */
async function open({ press, focus }: Television, page: string) {
  await press('ArrowLeft', ...Array(12).fill('ArrowUp'));
  while ((await focus()) !== `SIDE_NAV_BAR-${page}`) await press('ArrowDown');
  await press('Enter');
}

test('each section displays its own hero, also when it is opened again', async () => {
  const device = await openHome();
  const { page } = device;
  const hero = () => page.getByTestId('Hero').filter({ visible: true }).textContent();
  await open(device, 'FILM');
  await page.waitForSelector('text=Straight from the cinema');
  const film = await hero();
  await open(device, 'KIDS');
  await expect.poll(hero).not.toBe(film);
  await open(device, 'FILM');
  await expect.poll(hero).toBe(film);
});

test('the menu leads from section to section', async () => {
  const device = await openHome();
  await open(device, 'SERIES');
  await device.page.waitForSelector('text=Everybody has a secret');
  await open(device, 'KIDS');
  await device.page.waitForSelector('text=Big adventures');
});

test('a section that failed to load is requested again when the viewer opens it again', async () => {
  const device = await openHome();
  const { page, demo } = device;
  demo.world.faults.add({ path: '/api/v4/content/kids', status: 500 });
  await open(device, 'KIDS');
  await page.waitForSelector('text=Sorry, something went wrong');
  demo.world.faults.clear();
  await open(device, 'KIDS');
  await page.waitForSelector('text=Big adventures');
});

test('a section that failed to load is requested again when the viewer returns to it', async () => {
  const failHome = ({ demo }: Television) =>
    demo.world.faults.add({ path: '/api/v4/content/home', status: 503 });
  const device = await turnOn({ before: failHome });
  const { page, press, focus, demo } = device;
  await expect.poll(focus).toBe('ERROR_BUTTON-tryAgain-home');
  await open(device, 'KIDS');
  await page.waitForSelector('text=Big adventures');
  await press('Escape');
  // The error must still be displayed, although the request for the other section was successful.
  await expect.poll(focus).toBe('ERROR_BUTTON-tryAgain-home');
  demo.world.faults.clear();
  await page.waitForSelector('text=New films');
  await expect.poll(focus).toMatch(/^Home-/);
});

test('a section that does not exist is not requested again', async () => {
  const device = await openHome();
  const path = '/api/v4/content/kids';
  device.demo.world.faults.add({ path, status: 404 });
  await open(device, 'KIDS');
  await device.page.waitForSelector('text=Sorry, something went wrong');
  const requests = device.demo.world.log.requestsTo(path);
  // Wait long enough for the first retry of a failed request.
  await device.page.waitForTimeout(1500);
  expect(device.demo.world.log.requestsTo(path)).toEqual(requests);
});

test('a page that begins with a guide focuses it, and rows of films contain no channels', async () => {
  const device = await openHome();
  const { page, focus, demo } = device;
  const time = (hours: number) => new Date(evening + hours * HOUR).toISOString();
  const programme = { id: 8, episode: 'On air', startDate: time(-1), endDate: time(3) };
  const channel = { type: 'EPG', channelId: 17, categoryId: 3, programmes: [programme] };
  const film = (id: number) => ({ type: 'VOD', id, title: `Film ${id}` });
  const buckets = [
    { exid: 'guide', type: 'EPG', contentList: [channel] },
    { exid: 'films', type: 'VOD_VIDEO', contentList: [film(1), channel, film(2)] },
  ];
  const paging = { lastSeen: null, moreDataAvailable: false };
  const body = { section: 'kids', heroes: [], buckets, paging };
  demo.world.faults.add({ path: '/api/v4/content/kids', status: 200, body });
  await open(device, 'KIDS');
  await expect.poll(focus).toBe('EPG_CHANNEL_PROGRAMME-3.17-8');
  const cards = await page
    .locator('[data-focus-key^=VIDEO_LIST-films]')
    .evaluateAll((cards) => cards.map((card) => card.getAttribute('data-focus-key')));
  expect(cards).toEqual(['VIDEO_LIST-films-1-0', 'VIDEO_LIST-films-2-1']);
});

test('the down key leads through two guides with the same channels', async () => {
  const device = await openHome();
  const { page, focus, press, demo } = device;
  const time = (hours: number) => new Date(evening + hours * HOUR).toISOString();
  const programmes = [{ id: 8, episode: 'On air', startDate: time(-1), endDate: time(5) }];
  const contentList = [1, 2].map((channelId) => ({
    type: 'EPG',
    categoryId: 3,
    channelId,
    name: `Channel ${channelId}`,
    programmes,
  }));
  const buckets = ['popular', 'all'].map((exid) => ({ exid, type: 'EPG', contentList }));
  const films = { exid: 'films', type: 'VOD_VIDEO', contentList: [{ type: 'VOD', id: 1 }] };
  const body = { section: 'kids', buckets: [...buckets, films], paging: {} };
  demo.world.faults.add({ path: '/api/v4/content/kids', status: 200, body });
  await open(device, 'KIDS');
  await expect.poll(focus).toBe('EPG_CHANNEL_PROGRAMME-3.1-8');
  // Without a logo, the name of the channel is displayed. Screen readers announce it with the programme.
  expect(await page.getByText('Channel 2').count()).toBe(2);
  expect(await page.locator(':focus').getAttribute('aria-label')).toContain('Channel 1');
  // Two channels, the buttons of the second guide, and its two channels.
  await press(...Array(5).fill('ArrowDown'));
  await expect.poll(focus).toBe('VIDEO_LIST-films-1-0');
});

test('if more hours of the guide fail to load, an error is displayed until a retry succeeds', async () => {
  const device = await openHome();
  const { page, press, focus, demo } = device;
  const time = (hours: number) => new Date(evening + hours * HOUR).toISOString();
  // Fill the displayed hours, so that the client only requests more when the viewer moves on.
  const programme = { id: 8, episode: 'On air', startDate: time(-1), endDate: time(2) };
  const channel = { type: 'EPG', channelId: 3, categoryId: 1, programmes: [programme] };
  const buckets = [{ exid: 'guide', type: 'EPG', contentList: [channel] }];
  const body = { section: 'kids', heroes: [], buckets, paging: { moreDataAvailable: false } };
  demo.world.faults.add({ path: '/api/v4/content/kids', status: 200, body });
  demo.world.faults.add({ path: '/api/v4/epg/content/programmes', status: 500 });
  await open(device, 'KIDS');
  await expect.poll(focus).toBe('EPG_CHANNEL_PROGRAMME-1.3-8');
  while ((await focus()) !== 'EPG_RIGHT_BOUNDARY_3') await press('ArrowRight');
  await press('Enter');
  await page.waitForSelector('text=Sorry, something went wrong');
  demo.world.faults.clear();
  await page.waitForSelector('text=Sorry, something went wrong', { state: 'detached' });
  await expect.poll(() => page.getByTestId(/^programme-item/).count()).toBeGreaterThan(1);
});

test('more channels of the guide can be requested again after an error, and the current programme is focused', async () => {
  const time = evening + 45 * MINUTE;
  const device = await openHome(time);
  const { page, press, focus, demo } = device;
  await open(device, 'GUIDE');
  await expect.poll(focus).toContain('EPG_CHANNEL_PROGRAMME');
  await moveFocusTo('EPG_LOAD_MORE', 'ArrowDown', device);
  demo.world.faults.add({ path: '/api/v4/content/guide/bucket/*', status: 500, times: 1 });
  await press('Enter');
  await page.getByText('Sorry, something went wrong').waitFor();
  await press('Enter');
  await expect.poll(focus).toContain('EPG_LOAD_MORE');
  await press('Enter');
  await expect.poll(focus).toContain('EPG_CHANNEL_PROGRAMME-2.9');
  const { start = 0, end = 0 } = programmeById((await focus())?.split('-').at(-1) ?? '') ?? {};
  expect(start).toBeLessThan(time);
  expect(end).toBeGreaterThan(time);
});

test('a programme of the guide that ended before the recording begins is not available', async () => {
  const device = await openHome();
  const { page, press, focus } = device;
  // Without this parameter, channels can only be rewound by two minutes.
  await page.route(/&dvr=true/, (route) =>
    route.continue({ url: route.request().url().replace('&dvr=true', '') }),
  );
  await open(device, 'GUIDE');
  await expect.poll(focus).toContain('EPG_CHANNEL_PROGRAMME');
  await moveFocusTo('EPG_LEFT_BOUNDARY', 'ArrowLeft', device);
  const goBack = async () => {
    await press('Enter');
    return page.getByText('3:00 AM', { exact: true }).count();
  };
  await expect.poll(goBack, { interval: 300 }).toBeGreaterThan(0);
  await page
    .getByText(/^3:00\sAM - /)
    .first()
    .waitFor();
  await press('ArrowRight');
  const programme = await focus();
  await press('Enter');
  await page.getByText('This content is not available').waitFor();
  await press('Enter');
  await expect.poll(focus).toBe(programme);
});

test('an empty section displays a message and a button that opens Home', async () => {
  const device = await openHome();
  const { page, press, focus, demo } = device;
  const paging = { lastSeen: null, moreDataAvailable: false };
  const body = { section: 'kids', heroes: [{ heroId: 1, enabled: false }], buckets: [], paging };
  demo.world.faults.add({ path: '/api/v4/content/kids', status: 200, body });
  await open(device, 'KIDS');
  await page.waitForSelector('text=No content available');
  await expect.poll(focus).toBe('ERROR_BUTTON-home');
  await press('Enter');
  await expect.poll(focus).toMatch(/^Home-/);
});

/** Lets the service send the section "kids" in these pages: the ids of the films in their only row. */
function sendPages({ demo }: Television, pages: number[][], paging: object[] = []) {
  for (const [index, ids] of pages.entries()) {
    const contentList = ids.map((id) => ({ type: 'VOD', id }));
    const buckets = [{ exid: `row${index}`, type: 'VOD_VIDEO', contentList }];
    const next = { lastSeen: `${index}`, moreDataAvailable: index < pages.length - 1 };
    const body = { section: 'kids', buckets, paging: paging[index] ?? next };
    demo.world.faults.add({ path: '/api/v4/content/kids', status: 200, body, times: 1 });
  }
}

test.each([
  ['are empty', []],
  ['have only playlists without videos', [{ type: 'VOD_PLAYLIST', id: 1 }]],
])('rows are displayed although all rows before them %s', async (_, contentList) => {
  const device = await openHome();
  const { press, focus, demo } = device;
  const buckets = [{ exid: 'first', type: 'VOD_PLAYLIST', contentList }];
  const body = { section: 'kids', buckets, paging: { lastSeen: 'a', moreDataAvailable: true } };
  demo.world.faults.add({ path: '/api/v4/content/kids', status: 200, body, times: 1 });
  sendPages(device, [[1], [], [], [2]]);
  await open(device, 'KIDS');
  await expect.poll(focus).toBe('VIDEO_LIST-row0-1-0');
  await moveFocusTo('VIDEO_LIST-row3-2-0', 'ArrowDown', device);
  await press('ArrowUp');
  expect(await focus()).toBe('VIDEO_LIST-row0-1-0');
});

test.each([
  ['repeats its cursor', Array(3).fill({ lastSeen: 'a', moreDataAvailable: true })],
  ['sends no cursor', Array(3).fill({ moreDataAvailable: true })],
  ['announces more rows without end', []],
])(
  'a section with only empty rows displays a message, even if the service %s',
  async (_, paging) => {
    const device = await openHome();
    const { page, focus, demo } = device;
    sendPages(device, Array(100).fill([]), paging);
    await open(device, 'KIDS');
    await expect.poll(focus).toBe('ERROR_BUTTON-home');
    await page.waitForSelector('text=No content available');
    const requests = demo.world.log.requestsTo('/api/v4/content/kids').length;
    await page.waitForTimeout(500);
    expect(demo.world.log.requestsTo('/api/v4/content/kids')).toHaveLength(requests);
  },
);

test('a hero stays usable while the rows below it fail to load', async () => {
  const device = await openHome();
  const { page, press, focus, demo } = device;
  const path = '/api/v4/content/kids';
  const hero = {
    heroId: 1,
    enabled: true,
    title: 'For children',
    background: { imageUrl: '/hero.jpg' },
    heroComponentsDisplay: { showTitle: 'ENABLED', showPrimaryCta: 'ENABLED' },
    primaryButton: { ctaText: 'Go', link: { event: { type: 'VOD', id: 1001 } } },
  };
  const buckets = [
    { exid: 'empty', type: 'VOD_VIDEO' },
    { exid: 'playlists', type: 'VOD_PLAYLIST', contentList: [{ type: 'VOD_PLAYLIST', id: 1 }] },
  ];
  const paging = { lastSeen: '1', moreDataAvailable: true };
  const body = { section: 'kids', heroes: [hero], buckets, paging };
  demo.world.faults.add({ path, status: 200, body, times: 1 });
  demo.world.faults.add({ path, status: 503 });
  await open(device, 'KIDS');
  await expect.poll(focus).toMatch(/^CustomSection-/);
  await expect.poll(() => demo.world.log.requestsTo(path).length).toBeGreaterThan(2);
  expect(await focus()).toMatch(/^CustomSection-/);
  demo.world.faults.clear();
  sendPages(device, [[1]]);
  await page.waitForSelector('[data-focus-key=VIDEO_LIST-row0-1-0]');
  await press('ArrowDown');
  expect(await focus()).toBe('VIDEO_LIST-row0-1-0');
});

test('if the device goes offline, the loaded rows stay, and a retry adds the missing ones', async () => {
  const { page, context, press, focus } = await openHome();
  const goDown = async () => {
    await press('ArrowDown');
    return focus();
  };
  await context.setOffline(true);
  await expect.poll(goDown, { interval: 250 }).toBe('ERROR_BUTTON-tryAgain-home');
  await press('ArrowLeft');
  expect(await focus()).toBe('SIDE_NAV_BAR-HOME');
  await press('ArrowRight', 'ArrowDown', 'ArrowRight');
  expect(await focus()).toBe('ERROR_BUTTON-tryAgain-home');
  const cards = page.getByTestId('contentList').getByRole('button').filter({ visible: true });
  expect(await cards.count()).toBeGreaterThan(5);

  await context.setOffline(false);
  await press('Enter');
  await expect.poll(focus).toMatch(/^VIDEO_LIST-home-/);
  // Move down to a row that was missing.
  await expect.poll(goDown, { interval: 250 }).toContain('VIDEO_LIST-home-prizes');
});

test('if further rows fail each time, the section is reloaded less and less often', async () => {
  const { page, press, focus } = await turnOn({ hasFakeClock: true });
  const failures: number[] = [];
  await page.route(/\/content\/home\?.*lastSeen=/, async (route) => {
    failures.push(await page.evaluate(() => performance.now()));
    await route.fulfill({ status: 503 });
  });
  await page.waitForSelector('[data-focus-key^=Home]:focus');
  await press('ArrowDown', 'ArrowDown', 'ArrowDown');
  const countFailures = async () => {
    // Don't move the clock while the rows are displayed, because they appear only for a moment.
    if ((await focus())?.startsWith('ERROR_BUTTON')) await page.clock.fastForward(500);
    return failures.length;
  };
  await expect.poll(countFailures, { interval: 50, timeout: 10_000 }).toBeGreaterThan(4);
  const [fourth = 0, fifth = 0] = failures.slice(3);
  expect(fifth - fourth).toBeGreaterThan(4000);
});

test('if further rows fail once more after an interruption, the section is reloaded soon', async () => {
  const { page, press, focus } = await turnOn({ hasFakeClock: true });
  await page.waitForSelector('[data-focus-key^=Home]:focus');
  const reloads: number[] = [];
  let furtherRequests = 0;
  await page.route(/\/content\/home\?/, async (route) => {
    const isFurther = route.request().url().includes('lastSeen=');
    if (!isFurther) reloads.push(await page.evaluate(() => performance.now()));
    // Let the first four reloads fail, and the further rows before and after them.
    const hasFailed = isFurther ? ++furtherRequests <= 2 : reloads.length <= 4;
    await (hasFailed ? route.fulfill({ status: 503 }) : route.continue());
  });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown');
  const countReloads = async () => {
    if ((await focus())?.startsWith('ERROR_BUTTON')) await page.clock.fastForward(500);
    return reloads.length;
  };
  await expect.poll(countReloads, { interval: 50, timeout: 10_000 }).toBe(6);
  const [fifth = 0, sixth = 0] = reloads.slice(4);
  expect(sixth - fifth).toBeLessThan(4000);
});

test('rows that failed while another screen was open can be retried, with the focus on the same card', async () => {
  const { page, press, focus, demo } = await openHome();
  demo.world.faults.add({ path: '/api/v4/content/home', status: 503, delay: 3000 });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown');
  const card = await focus();
  await expect.poll(() => demo.world.log.requestsTo('/api/v4/content/home').length).toBe(2);
  await press('ArrowLeft', ...Array(14).fill('ArrowDown'), 'Enter');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');
  await press('ArrowUp', 'Enter');
  await expect.poll(focus).toMatch(/^LANGUAGE_TOGGLE_OVERLAY/);
  await page.waitForSelector('text=TRY AGAIN', { state: 'attached' });
  await press('Escape', 'Escape');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-ACCOUNT');
  await press('ArrowRight');
  await expect.poll(focus).toBe('ERROR_BUTTON-tryAgain-home');
  demo.world.faults.clear();
  await press('Enter');
  await expect.poll(focus).toBe(card);
});

test('a channel that loads slowly can be cancelled, and opens after the next press', async () => {
  const device = await openHome();
  const { page, press, focus, demo } = device;
  await moveFocusToRow('channels', device);
  const card = await focus();
  demo.world.faults.add({ path: '/api/v2/event/*', delay: 1000, times: 1 });
  const answer = page.waitForResponse(/v2\/event\/\d+/);
  await press('Enter', 'Escape');
  await answer;
  // Wait long enough for the player to open.
  await page.waitForTimeout(300);
  expect(await focus()).toBe(card);
  await press('Enter');
  await expect.poll(focus).not.toBe(card);
});
