import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { drawn } from '../../../test/rest';
import { openModules, withTelevision } from '../../../test/television';

withTelevision();

type Host = typeof import('../../../test/pages/detailPage');
type Attributes = Record<string, unknown>;

const element = ($type: string, attributes: Attributes = {}, $zone?: string) => ({
  ...{ $type, $zone, attributes },
});
const button = (text: string, type: string, action: string, data: Attributes = {}) =>
  element('button', { text, type, action: { type: action, data } });
const hero = (title: string, ...actions: object[]) =>
  element('hero', { header: element('header', { text: title }), actions, content: [] }, 'A');
const row = (id: number) => element('bucket', { id, type: 'season' }, 'B');

/** A season with some of its episodes. */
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

async function open({ isItsOwn = false } = {}) {
  const set = await openModules({ isItsOwn });
  if (isItsOwn) await set.page.clock.install();
  // There the next titles of a row come sooner.
  await set.page.setViewportSize({ width: 960, height: 540 });
  await set.page.goto(new URL('/test/pages/detailPage.html', set.page.url()).href);
  await expect.poll(set.focus).toBe('BELOW');
  const host = (await set.page.evaluateHandle(
    `import('/test/pages/detailPage.tsx')`,
  )) as JSHandle<Host>;
  return {
    ...set,
    see: (text: string) => set.page.getByText(text, { exact: true }).waitFor(),
    answer: (path: string, data?: unknown) =>
      host.evaluate((host, [path, data]) => host.answer(path, data), [path, data] as const),
    lose: (path: string) => host.evaluate(({ lose }, path) => lose(path), path),
    wait: (path: string) => host.evaluate(({ wait }, path) => wait(path), path),
    navigate: (route: string, params: object) =>
      host.evaluate(({ navigate }, [route, params]) => navigate(route as never, params), [
        route,
        params,
      ] as const),
    goBack: () => host.evaluate(({ goBack }) => goBack()),
    /** What was told since the last call. */
    told: () => host.evaluate(({ told }) => told.splice(0)),
  };
}

const PLAY = 'element[0]-actions[0]-season-play';

test('a page that fails can be asked for again, and no failure or answer of another one touches it', async () => {
  const { navigate, answer, see, focus, press, told, goBack } = await open();
  await answer('GET /season/1', season(1));
  await answer('GET /season/2', season(2));
  await navigate('Season', { id: 1 });
  await navigate('Season', { id: 2 });
  await answer(viewOf(1));
  await answer(viewOf(2), seasonPage(2));
  await see('Series, season 2');
  await expect.poll(focus).toBe(PLAY);

  await navigate('Season', { id: 1 });
  await expect.poll(focus).toBe('ERROR_BUTTON');
  await answer(viewOf(1), seasonPage(1));
  await press('Enter');
  await see('Series, season 1');
  await expect.poll(focus).toBe(PLAY);

  // What is there stays when it cannot be renewed.
  await answer(viewOf(1), { elements: null });
  await press('Enter');
  await expect.poll(focus).toBe('PLAYER');
  await told();
  await goBack();
  await expect.poll(told).toContain(viewOf(1));
  await see('Series, season 1');
  expect(await focus()).toBe(PLAY);
});

test('the screen of a series is there at once, and gone when there is no such series', async () => {
  const { page, navigate, answer, lose, see, focus, press, goBack } = await open();
  await answer('GET /season/1', season(1));
  await answer(viewOf(1), seasonPage(1));
  await navigate('Season', { seriesId: 7 });
  await page.getByText('Below').waitFor({ state: 'hidden' });
  await lose('GET /series/7');
  await page.waitForSelector('dialog');
  await press('Enter');
  await expect.poll(focus).toBe('BELOW');

  await answer('GET /series/7', { id: 7, seasons: [{ id: 1 }, { id: 2 }] });
  await navigate('Season', { seriesId: 7 });
  await see('Series, season 1');
  await goBack();
  await expect.poll(focus).toBe('BELOW');
});

test('a series without seasons says so, asks for nothing more, and leads back', async () => {
  const { navigate, answer, focus, press, told } = await open();
  await answer('GET /series/7', null);
  await navigate('Season', { seriesId: 7 });
  await expect.poll(focus).toBe('ERROR_BUTTON');
  await press('Enter');
  await expect.poll(focus).toBe('BELOW');
  expect(await told()).toEqual(['GET /series/7']);
});

test('a page with nothing to draw says so and leads back', async () => {
  const { navigate, answer, focus, press } = await open();
  await answer(viewOf(1), { elements: [null, element('quiz', {}, 'A'), element('textblock')] });
  await navigate('Season', { id: 1 });
  await expect.poll(focus).toBe('ERROR_BUTTON');
  await press('Enter');
  await expect.poll(focus).toBe('BELOW');
});

test('what a description holds that nobody can draw costs its own place alone', async () => {
  const { page, navigate, answer, see, focus } = await open();
  await answer('GET /season/1', season(1));
  const [{ attributes }, cards] = seasonPage(1).elements as [{ attributes: Attributes }, object];
  const actions = [button('Boo', 'primary', 'constructor'), element('button'), attributes.actions];
  await answer(viewOf(1), {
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
  await see('<b>5 < 6</b>');
  await see('Episode 1');
  await expect.poll(focus).toBe('element[1]-actions[2]-season-play');
  expect(await page.getByRole('button', { name: 'Boo' }).count()).toBe(0);
  expect(await page.getByText('Nowhere').count()).toBe(0);
});

const tabs = element('series', { id: 7, seasons: { items: [] } }, 'B');
/** The page of a season with the tabs of all three. */
const withTabs = (id: number) => ({
  elements: [
    ...seasonPage(id).elements,
    { ...tabs, attributes: { id: 7, seasons: { items: [tabOf(id)] } } },
  ],
});
const tabOf = (id: number) => ({ id, title: `Season ${id}`, seasonNumber: id, episodeCount: 5 });

test('each season begins anew, also one that was there before', async () => {
  const { navigate, answer, see, focus, press } = await open();
  for (const id of [1, 2]) {
    await answer(`GET /season/${id}`, season(id));
    await answer(viewOf(id), withTabs(id));
    await answer(`GET /series/7/adjacentTo/${id}?size=20`, {
      precedingSeasons: id === 1 ? [] : [tabOf(1)],
      followingSeasons: id === 1 ? [tabOf(2)] : [],
    });
  }
  await navigate('Season', { id: 1 });
  await see('Season 2');
  await press('ArrowDown', 'ArrowRight', 'ArrowDown', 'ArrowRight');
  expect(await focus()).toBe('COMPOSED_PAGE_TAB-1-2');
  await press('Enter');
  await see('Series, season 2');
  await expect.poll(focus).toBe(PLAY);
  await press('ArrowDown', 'ArrowDown', 'ArrowLeft', 'Enter');
  await see('Series, season 1');
  await expect.poll(focus).toBe(PLAY);
});

test('the focus is where it was after the player, also on a page that has changed meanwhile', async () => {
  const { page, navigate, answer, see, focus, press, goBack } = await open();
  await answer('GET /season/1', season(1));
  await answer(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  await see('Episode 2');
  await press('ArrowDown', 'ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PLAYER');
  expect(JSON.parse((await page.textContent('[data-focus-key=PLAYER]')) ?? '')).toMatchObject({
    id: 102,
    type: 'VOD_SEASON',
    seasonId: 1,
  });
  await answer(viewOf(1), seasonPage(1, 'Seen'));
  await goBack();
  await see('Seen');
  await expect.poll(focus).toBe('VIDEO_LIST-PLAYLIST.1-102-1');
});

test('up from the cards returns to the button that the viewer left', async () => {
  const { navigate, answer, see, focus, press } = await open();
  await answer('GET /season/1', season(1));
  const play = button('Play', 'primary', 'play', { videoId: 101, id: 1 });
  const plans = button('Plans', 'tertiary', 'purchase');
  await answer(viewOf(1), { elements: [hero('Series', play, plans), row(1)] });
  await navigate('Season', { id: 1 });
  await see('Episode 1');
  for (const key of [PLAY, 'element[0]-actions[1]-season-purchase']) {
    await press('ArrowDown', 'ArrowUp');
    expect(await focus()).toBe(key);
    await press('ArrowRight');
  }
});

test('a page that comes while something lies over it has the focus only afterwards', async () => {
  const { load, navigate, answer, see, focus, press } = await open();
  await answer('GET /season/1', season(1));
  await navigate('Season', { id: 1 });
  const dialog = await load<typeof import('../../platform/dialog')>('platform/dialog');
  await dialog.evaluate(({ showDialog }) =>
    showDialog({ title: 'Wait', buttons: [{ text: 'OK' }], isCancelable: true }),
  );
  await expect.poll(focus).toContain('OK');
  await answer(viewOf(1), seasonPage(1));
  await see('Episode 1');
  expect(await focus()).toContain('OK');
  await press('Enter');
  await expect.poll(focus).toBe(PLAY);
});

test('a row that cannot be had comes as soon as it can, and anew after the player', async () => {
  const { navigate, answer, see, told, focus, press, goBack } = await open();
  await answer('GET /season/1');
  await answer(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  await expect.poll(told).toContain('GET /season/1');
  await answer('GET /season/1', season(1));
  await see('Episode 1');

  await press('Enter');
  await expect.poll(focus).toBe('PLAYER');
  const { episodes, ...others } = season(1);
  const seen = episodes.map((episode) => ({ ...episode, title: `${episode.title}, seen` }));
  await answer('GET /season/1', { ...others, episodes: seen });
  await goBack();
  await see('Episode 1, seen');
});

test('a page says what comes next once the last place is known, and a press waits for it', async () => {
  const { page, navigate, answer, wait, see, told, focus, press, goBack } = await open();
  await answer('GET /season/1', season(1));
  await answer(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  await see('Episode 3');
  await press('ArrowDown', 'ArrowRight', 'ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PLAYER');

  await wait('POST /beacon');
  await told();
  await goBack();
  await press('ArrowUp', 'Enter');
  expect(await focus()).toBe(PLAY);
  expect(await told()).toEqual(['POST /beacon']);
  await answer(viewOf(1), seasonPage(1, 'Series', 3));
  await answer('POST /beacon', {});
  await expect.poll(focus).toBe('PLAYER');
  expect(await page.textContent('[data-focus-key=PLAYER]')).toContain('"id":103');
});

test.each(['fails', 'hangs'])(
  'a page that %s gives way to an error after 12 s, and returns by itself',
  async (fault) => {
    const { page, navigate, answer, told, focus } = await open({ isItsOwn: true });
    await answer('GET /season/1', season(1));
    if (fault === 'fails') await answer(viewOf(1));
    await navigate('Season', { id: 1 });
    await expect.poll(told).toContain(viewOf(1));
    await page.clock.runFor(11_000);
    expect(await focus()).not.toBe('ERROR_BUTTON');
    await page.clock.runFor(2000);
    await expect.poll(focus).toBe('ERROR_BUTTON');
    await answer(viewOf(1), seasonPage(1));
    await page.clock.runFor(15_000);
    await expect.poll(focus).toBe(PLAY);
  },
);

test('what is gone is not asked for again, and anything else only while somebody looks', async () => {
  const { page, navigate, answer, lose, see, told, goBack } = await open({ isItsOwn: true });
  const [hero] = seasonPage(1).elements;
  await answer(viewOf(1), { elements: [hero, row(1), row(2)] });
  await lose('GET /season/1');
  await answer('GET /season/2');
  await navigate('Season', { id: 1 });
  await see('Series, season 1');
  const asked = async () => (await told()).filter((path) => path.startsWith('GET /season'));
  await expect.poll(asked).toEqual(['GET /season/1', 'GET /season/2']);
  await page.clock.runFor(10_000);
  expect(new Set(await asked())).toEqual(new Set(['GET /season/2']));
  await navigate('VideoPlayer', {});
  await page.clock.runFor(100_000);
  expect(await asked()).toEqual([]);
  await goBack();
  await expect.poll(asked).toEqual(['GET /season/1', 'GET /season/2']);
});

test('a long season comes page by page, each once, and one that fails comes with the next step', async () => {
  const { page, navigate, answer, told, focus, press } = await open();
  await answer('GET /season/1', season(1, 1, 20, 60));
  await answer(viewOf(1), seasonPage(1));
  await navigate('Season', { id: 1 });
  const next = (from: number) => `GET /season/1?lastSeen=${from}`;
  const goTo = async (episode: number) => {
    while (!(await focus())?.endsWith(`-${episode - 1}`)) await press('ArrowRight');
  };
  await page.getByText('Episode 1', { exact: true }).waitFor();
  await press('ArrowDown');
  await told();
  await goTo(18);
  await expect.poll(told).toEqual([next(20)]);
  // While it is on its way, the viewer moves on and rests long enough to ask again.
  await press('ArrowRight');
  await page.waitForTimeout(700);
  expect(await told()).toEqual([]);
  await answer(next(20));
  await answer(next(20), season(1, 21, 40, 60));
  await answer(next(40), season(1, 41, 60));
  await goTo(60);
  expect(await told()).toEqual([next(20), next(40)]);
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

test('a film starts where its buttons say, and those that lead nowhere are not there', async () => {
  const { page, navigate, answer, focus, press, told } = await open();
  await answer(viewOf(7, 'vod'), filmPage(120));
  await navigate('Video', { id: 7 });
  await expect.poll(focus).toBe('element[0]-actions[0]-vod-play');
  const buttons = page.getByRole('button').filter({ visible: true });
  const texts = ['Resume', 'Restart', 'Add to Favorites', 'Plans'];
  expect(await buttons.allTextContents()).toEqual(texts);
  await told();
  await press('Enter', 'ArrowRight', 'Enter');
  expect(await told()).toEqual(['where it was left', 'from the beginning']);
});

test('a button that comes in the place of another one does not take its focus over', async () => {
  const { navigate, answer, see, focus, press, goBack } = await open();
  await answer(viewOf(7, 'vod'), filmPage(0));
  await navigate('Video', { id: 7 });
  await see('Add to Favorites');
  await press('ArrowRight');
  await navigate('VideoPlayer', {});
  await expect.poll(focus).toBe('PLAYER');
  await answer(viewOf(7, 'vod'), filmPage(120));
  await goBack();
  await see('Restart');
  await expect.poll(focus).toBe('element[0]-actions[0]-vod-play');
});

test('a favourite is one at once, and no longer when the service refuses', async () => {
  const { page, navigate, answer, see, press } = await open();
  await answer('GET /vod/7', { id: 7, type: 'VOD' });
  await answer(viewOf(7, 'vod'), filmPage(0));
  await navigate('Video', { id: 7 });
  await see('Add to Favorites');
  await press('ArrowRight', 'Enter');
  await see('Remove from Favorites');
  await answer('PUT /favourite/vods/7', {});
  await press('Enter');
  await see('Add to Favorites');
  await answer('GET /vod/7', { id: 7, type: 'VOD', favourite: true });
  await answer('DELETE /favourite/vods/7');
  await page.waitForSelector('dialog');
  await press('Enter');
  await see('Remove from Favorites');
});

test('a step of the focus changes two controls', async () => {
  const { page, navigate, answer, see, press } = await open();
  await answer('GET /season/1', season(1));
  await answer(viewOf(7, 'vod'), filmPage(120));
  await navigate('Video', { id: 7 });
  await see('Restart');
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
  await drawn(page);
  expect(await changed.evaluate((keys) => [...keys])).toEqual(['Resume', 'Restart']);
});
