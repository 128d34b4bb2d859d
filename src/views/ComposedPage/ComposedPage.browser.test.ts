import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import { waitForRender } from '../../../test/waiting';

withTelevision();

type TestPage = typeof import('../../../test/pages/detailPage');
type Attributes = Record<string, unknown>;

const element = ($type: string, attributes: Attributes = {}, $zone?: string) => ({
  ...{ $type, $zone, attributes },
});
const button = (text: string, type: string, action: string, data: Attributes = {}) =>
  element('button', { text, type, action: { type: action, data } });
const hero = (title: string, ...actions: object[]) =>
  element('hero', { header: element('header', { text: title }), actions, content: [] }, 'A');
const row = (id: number) => element('bucket', { id, type: 'season' }, 'B');

/** Returns a season with the episodes `from` to `to`. The service has `count` of them. */
const season = (id: number, from = 1, to = 5, count = to) => ({
  ...{ id, title: `Season ${id}` },
  episodes: Array.from({ length: to - from + 1 }, (_, index) => ({
    ...{ id: 100 * id + from + index, type: 'VOD', title: `Episode ${from + index}` },
  })),
  paging: { lastSeen: to, moreDataAvailable: to < count },
});
const seasonPage = (id: number, title = `Series, season ${id}`, next = 1) => ({
  elements: [
    hero(title, button('Play', 'primary', 'play', { videoId: 100 * id + next, id })),
    row(id),
  ],
});
const viewOf = (id: number, type = 'season') => `GET /view?type=${type}&id=${id}`;

async function open({ isIsolated = false } = {}) {
  const device = await openModules({ isIsolated });
  if (isIsolated) await device.page.clock.install();
  // Use a small screen, because the client then waits for a shorter time between two requests for more
  // cards.
  await device.page.setViewportSize({ width: 960, height: 540 });
  await device.page.goto(new URL('/test/pages/detailPage.html', device.page.url()).href);
  await expect.poll(device.focus).toBe('BELOW');
  const testPage = await runInPage<TestPage>(device.page, `import('/test/pages/detailPage.tsx')`);
  return {
    ...device,
    waitForText: (text: string) => device.page.getByText(text, { exact: true }).waitFor(),
    respond: (path: string, data?: unknown) =>
      testPage.evaluate((testPage, [path, data]) => testPage.respond(path, data), [
        path,
        data,
      ] as const),
    respondNotFound: (path: string) =>
      testPage.evaluate(({ respondNotFound }, path) => respondNotFound(path), path),
    holdResponse: (path: string) =>
      testPage.evaluate(({ holdResponse }, path) => holdResponse(path), path),
    navigate: (route: string, params: object) =>
      testPage.evaluate(({ navigate }, [route, params]) => navigate(route as never, params), [
        route,
        params,
      ] as const),
    goBack: () => testPage.evaluate(({ goBack }) => goBack()),
    /** Returns what the page has recorded since the previous call: requests and starts of the film. */
    takeRecords: () => testPage.evaluate(({ records }) => records.splice(0)),
  };
}

const PLAY = 'element[0]-actions[0]-season-play';

test('a page that could not be loaded can be retried, independently of other pages', async () => {
  const { navigate, respond, holdResponse, waitForText, focus, press, takeRecords, goBack } =
    await open();
  await respond('GET /season/1', season(1));
  await respond('GET /season/2', season(2));
  await navigate('Season', { id: 1 });
  await navigate('Season', { id: 2 });
  await respond(viewOf(1));
  await respond(viewOf(2), seasonPage(2));
  await waitForText('Series, season 2');
  await expect.poll(focus).toBe(PLAY);

  await navigate('Season', { id: 1 });
  await expect.poll(focus).toBe('ERROR_BUTTON');
  await holdResponse(viewOf(1));
  await press('Enter');
  await respond(viewOf(1), seasonPage(1));
  await waitForText('Series, season 1');
  await expect.poll(focus).toBe(PLAY);

  // Send an invalid description when the page is reloaded. The previous page must stay on the screen.
  await respond(viewOf(1), { elements: null });
  await press('Enter');
  await expect.poll(focus).toBe('PLAYER');
  await takeRecords();
  await goBack();
  await expect.poll(takeRecords).toContain(viewOf(1));
  await waitForText('Series, season 1');
  expect(await focus()).toBe(PLAY);
});

test('the screen of a series is displayed at once, and closed if the series does not exist', async () => {
  const { page, navigate, respond, respondNotFound, waitForText, focus, press, goBack } =
    await open();
  await respond('GET /season/1', season(1));
  await respond(viewOf(1), seasonPage(1));
  await navigate('Season', { seriesId: 7 });
  await page.getByText('Below').waitFor({ state: 'hidden' });
  await respondNotFound('GET /series/7');
  await page.waitForSelector('dialog');
  await press('Enter');
  await expect.poll(focus).toBe('BELOW');

  await respond('GET /series/7', { id: 7, seasons: [{ id: 1 }, { id: 2 }] });
  await navigate('Season', { seriesId: 7 });
  await waitForText('Series, season 1');
  await goBack();
  await expect.poll(focus).toBe('BELOW');
});

test('a series without seasons displays an error whose button navigates back, and sends no more requests', async () => {
  const { navigate, respond, focus, press, takeRecords } = await open();
  await respond('GET /series/7', null);
  await navigate('Season', { seriesId: 7 });
  await expect.poll(focus).toBe('ERROR_BUTTON');
  await press('Enter');
  await expect.poll(focus).toBe('BELOW');
  expect(await takeRecords()).toEqual(['GET /series/7']);
});

test('a page without known elements displays an error whose button navigates back', async () => {
  const { navigate, respond, focus, press } = await open();
  await respond(viewOf(1), { elements: [null, element('quiz', {}, 'A'), element('textblock')] });
  await navigate('Season', { id: 1 });
  await expect.poll(focus).toBe('ERROR_BUTTON');
  await press('Enter');
  await expect.poll(focus).toBe('BELOW');
});

test('elements that cannot be rendered are left out, without an effect on the others', async () => {
  const { page, navigate, respond, waitForText, focus } = await open();
  await respond('GET /season/1', season(1));
  const [{ attributes }, cards] = seasonPage(1).elements as [{ attributes: Attributes }, object];
  const actions = [button('Boo', 'primary', 'constructor'), element('button'), attributes.actions];
  await respond(viewOf(1), {
    elements: [
      null,
      element('constructor', {}, 'A'),
      element('hero', { ...attributes, image: 5, content: 'x', actions: actions.flat() }, 'A'),
      element('textblock', { text: '<b>5 < 6</b>' }, 'B'),
      element('textblock', { text: 'Nowhere' }),
      element('series', { id: 1 }, 'B'),
      element('bucket', { type: 'constructor' }, 'B'),
      { $type: 'progressBar', $zone: 'B' },
      cards,
    ],
  });
  await navigate('Season', { id: 1 });
  await waitForText('<b>5 < 6</b>');
  await waitForText('Episode 1');
  await expect.poll(focus).toBe('element[1]-actions[2]-season-play');
  expect(await page.getByRole('button', { name: 'Boo' }).count()).toBe(0);
  expect(await page.getByText('Nowhere').count()).toBe(0);
});

const tabs = element('series', { id: 7, seasons: { items: [] } }, 'B');
/** Returns the page of a season that also displays tabs with the seasons of the series. */
const withTabs = (id: number) => ({
  elements: [
    ...seasonPage(id).elements,
    { ...tabs, attributes: { id: 7, seasons: { items: [tabOf(id)] } } },
  ],
});
const tabOf = (id: number) => ({ id, title: `Season ${id}`, seasonNumber: id, episodeCount: 5 });

test('each season starts with the focus on its play button, also when it is opened again', async () => {
  const { navigate, respond, waitForText, focus, press } = await open();
  for (const id of [1, 2]) {
    await respond(`GET /season/${id}`, season(id));
    await respond(viewOf(id), withTabs(id));
    await respond(`GET /series/7/adjacentTo/${id}?size=20`, {
      precedingSeasons: id === 1 ? [] : [tabOf(1)],
      followingSeasons: id === 1 ? [tabOf(2)] : [],
    });
  }
  await navigate('Season', { id: 1 });
  await waitForText('Season 2');
  await press('ArrowDown', 'ArrowRight', 'ArrowDown', 'ArrowRight');
  expect(await focus()).toBe('COMPOSED_PAGE_TAB-1-2');
  await press('Enter');
  await waitForText('Series, season 2');
  await expect.poll(focus).toBe(PLAY);
  await press('ArrowDown', 'ArrowDown', 'ArrowLeft', 'Enter');
  await waitForText('Series, season 1');
  await expect.poll(focus).toBe(PLAY);
});

test('after the player, the focus returns to the same card, even if the page has changed', async () => {
  const { page, navigate, respond, waitForText, focus, press, goBack } = await open();
  await respond('GET /season/1', season(1));
  await respond(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  await waitForText('Episode 2');
  await press('ArrowDown', 'ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PLAYER');
  expect(JSON.parse((await page.textContent('[data-focus-key=PLAYER]')) ?? '')).toMatchObject({
    id: 102,
    type: 'VOD_SEASON',
    seasonId: 1,
  });
  await respond(viewOf(1), seasonPage(1, 'Seen'));
  await goBack();
  await waitForText('Seen');
  await expect.poll(focus).toBe('VIDEO_LIST-PLAYLIST.1-102-1');
});

test('up from the cards returns to the button that the viewer left', async () => {
  const { navigate, respond, waitForText, focus, press } = await open();
  await respond('GET /season/1', season(1));
  const play = button('Play', 'primary', 'play', { videoId: 101, id: 1 });
  const plans = button('Plans', 'tertiary', 'purchase');
  await respond(viewOf(1), { elements: [hero('Series', play, plans), row(1)] });
  await navigate('Season', { id: 1 });
  await waitForText('Episode 1');
  for (const key of [PLAY, 'element[0]-actions[1]-season-purchase']) {
    await press('ArrowDown', 'ArrowUp');
    expect(await focus()).toBe(key);
    await press('ArrowRight');
  }
});

test('a page that is loaded while a dialog is open gets the focus when the dialog closes', async () => {
  const { load, navigate, respond, waitForText, focus, press } = await open();
  await respond('GET /season/1', season(1));
  await navigate('Season', { id: 1 });
  const dialog = await load<typeof import('../../platform/dialog')>('platform/dialog');
  await dialog.evaluate(({ showDialog }) =>
    showDialog({ title: 'Wait', buttons: [{ text: 'OK' }], isCancelable: true }),
  );
  await expect.poll(focus).toContain('OK');
  await respond(viewOf(1), seasonPage(1));
  await waitForText('Episode 1');
  expect(await focus()).toContain('OK');
  await press('Enter');
  await expect.poll(focus).toBe(PLAY);
});

test('a row that could not be loaded is retried, and it is loaded again after the player', async () => {
  const { navigate, respond, waitForText, takeRecords, focus, press, goBack } = await open();
  await respond('GET /season/1');
  await respond(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  await expect.poll(takeRecords).toContain('GET /season/1');
  await respond('GET /season/1', season(1));
  await waitForText('Episode 1');

  await press('Enter');
  await expect.poll(focus).toBe('PLAYER');
  const { episodes, ...others } = season(1);
  const seen = episodes.map((episode) => ({ ...episode, title: `${episode.title}, seen` }));
  await respond('GET /season/1', { ...others, episodes: seen });
  await goBack();
  await waitForText('Episode 1, seen');
});

test('after the player, a press on the play button waits until the page has been updated', async () => {
  const { page, navigate, respond, holdResponse, waitForText, takeRecords, focus, press, goBack } =
    await open();
  await respond('GET /season/1', season(1));
  await respond(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  await waitForText('Episode 3');
  await press('ArrowDown', 'ArrowRight', 'ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PLAYER');

  await holdResponse('POST /beacon');
  await takeRecords();
  await goBack();
  await press('ArrowUp', 'Enter');
  expect(await focus()).toBe(PLAY);
  expect(await takeRecords()).toEqual(['POST /beacon']);
  await respond(viewOf(1), seasonPage(1, 'Series', 3));
  await respond('POST /beacon', {});
  await expect.poll(focus).toBe('PLAYER');
  expect(await page.textContent('[data-focus-key=PLAYER]')).toContain('"id":103');
});

test.each(['fails', 'hangs'])(
  'when the request for a page %s, an error is displayed after 12 s until a retry succeeds',
  async (fault) => {
    const { page, navigate, respond, takeRecords, focus } = await open({ isIsolated: true });
    await respond('GET /season/1', season(1));
    if (fault === 'fails') await respond(viewOf(1));
    await navigate('Season', { id: 1 });
    await expect.poll(takeRecords).toContain(viewOf(1));
    await page.clock.runFor(11_000);
    expect(await focus()).not.toBe('ERROR_BUTTON');
    await page.clock.runFor(2000);
    await expect.poll(focus).toBe('ERROR_BUTTON');
    await respond(viewOf(1), seasonPage(1));
    await page.clock.runFor(15_000);
    await expect.poll(focus).toBe(PLAY);
  },
);

test('a deleted row is not requested again, and a failed one only while its screen is the current one', async () => {
  const { page, navigate, respond, respondNotFound, waitForText, takeRecords, goBack } = await open(
    {
      isIsolated: true,
    },
  );
  const [hero] = seasonPage(1).elements;
  await respond(viewOf(1), { elements: [hero, row(1), row(2)] });
  await respondNotFound('GET /season/1');
  await respond('GET /season/2');
  await navigate('Season', { id: 1 });
  await waitForText('Series, season 1');
  const seasonRequests = async () =>
    (await takeRecords()).filter((path) => path.startsWith('GET /season'));
  await expect.poll(seasonRequests).toEqual(['GET /season/1', 'GET /season/2']);
  await page.clock.runFor(10_000);
  expect(new Set(await seasonRequests())).toEqual(new Set(['GET /season/2']));
  await navigate('VideoPlayer', {});
  await page.clock.runFor(100_000);
  expect(await seasonRequests()).toEqual([]);
  await goBack();
  await expect.poll(seasonRequests).toEqual(['GET /season/1', 'GET /season/2']);
});

test('a long season is loaded in parts, each of them once, and a failed part is requested again when the focus moves on', async () => {
  const { page, navigate, respond, takeRecords, focus, press } = await open();
  await respond('GET /season/1', season(1, 1, 20, 60));
  await respond(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  const next = (from: number) => `GET /season/1?lastSeen=${from}`;
  const goTo = async (episode: number) => {
    while (!(await focus())?.endsWith(`-${episode - 1}`)) await press('ArrowRight');
  };
  await page.getByText('Episode 1', { exact: true }).waitFor();
  await press('ArrowDown');
  await takeRecords();
  await goTo(18);
  await expect.poll(takeRecords).toEqual([next(20)]);
  // Move the focus while the request is pending: this must not send a second request.
  await press('ArrowRight');
  await page.waitForTimeout(700);
  expect(await takeRecords()).toEqual([]);
  await respond(next(20));
  await respond(next(20), season(1, 21, 40, 60));
  await respond(next(40), season(1, 41, 60));
  await goTo(60);
  expect(await takeRecords()).toEqual([next(20), next(40)]);
});

const filmPage = (progress: number) => ({
  elements: [
    hero(
      'The Long Tide',
      button(progress ? 'Resume' : 'Play', 'primary', 'play', { progress }),
      ...(progress ? [button('Restart', 'secondary', 'play', { progress: 0 })] : []),
      button('', 'secondary', 'favourites'),
      button('Plans', 'tertiary', 'purchase'),
      ...['watchlist', 'share', 'download'].map((action) => button(action, 'tertiary', action)),
    ),
  ],
});

test('the buttons of a film start it at the right position, and unavailable actions have no button', async () => {
  const { page, navigate, respond, focus, press, takeRecords } = await open();
  await respond(viewOf(7, 'vod'), filmPage(120));
  await navigate('Video', { id: 7 });
  await expect.poll(focus).toBe('element[0]-actions[0]-vod-play');
  const buttons = page.getByRole('button').filter({ visible: true });
  const texts = ['Resume', 'Restart', 'Add to Favorites', 'Plans'];
  expect(await buttons.allTextContents()).toEqual(texts);
  await takeRecords();
  await press('Enter', 'ArrowRight', 'Enter');
  expect(await takeRecords()).toEqual(['resume', 'restart']);
});

test('the page of a live event has no button for favourites', async () => {
  const { page, navigate, respond, waitForText } = await open();
  await respond(viewOf(7, 'vod'), filmPage(0));
  await navigate('Video', { id: 7, videoType: 'LIVE' });
  await waitForText('Plans');
  expect(await page.getByText('Add to Favorites').count()).toBe(0);
});

test('a new button does not get the focus because it has replaced the focused one', async () => {
  const { navigate, respond, waitForText, focus, press, goBack } = await open();
  await respond(viewOf(7, 'vod'), filmPage(0));
  await navigate('Video', { id: 7 });
  await waitForText('Add to Favorites');
  await press('ArrowRight');
  await navigate('VideoPlayer', {});
  await expect.poll(focus).toBe('PLAYER');
  await respond(viewOf(7, 'vod'), filmPage(120));
  await goBack();
  await waitForText('Restart');
  await expect.poll(focus).toBe('element[0]-actions[0]-vod-play');
});

test('a new favourite is displayed at once, and removed if the service rejects it', async () => {
  const { page, navigate, respond, waitForText, press } = await open();
  await respond('GET /vod/7', { id: 7, type: 'VOD' });
  await respond(viewOf(7, 'vod'), filmPage(0));
  await navigate('Video', { id: 7 });
  await waitForText('Add to Favorites');
  await press('ArrowRight', 'Enter');
  await waitForText('Remove from Favorites');
  await respond('PUT /favourite/vods/7', {});
  await press('Enter');
  await waitForText('Add to Favorites');
  await respond('GET /vod/7', { id: 7, type: 'VOD', favourite: true });
  await respond('DELETE /favourite/vods/7');
  await page.waitForSelector('dialog');
  await press('Enter');
  await waitForText('Remove from Favorites');
});

test('moving the focus only changes the previous and the new control', async () => {
  const { page, navigate, respond, waitForText, press } = await open();
  await respond('GET /season/1', season(1));
  await respond(viewOf(7, 'vod'), filmPage(120));
  await navigate('Video', { id: 7 });
  await waitForText('Restart');
  const changed = await page.evaluateHandle(() => {
    const keys = new Set<string | undefined>();
    new MutationObserver((records) => {
      for (const { target } of records) {
        const control = (target as Element).closest<HTMLElement>('[data-focus-key]');
        keys.add(control?.textContent ?? 'the page');
      }
    }).observe(document.body, { subtree: true, childList: true, attributes: true });
    return keys;
  });
  await press('ArrowRight');
  await expect.poll(() => changed.evaluate((keys) => keys.size)).toBe(2);
  await waitForRender(page);
  expect(await changed.evaluate((keys) => [...keys])).toEqual(['Resume', 'Restart']);
});
