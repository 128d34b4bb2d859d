import { expect, test, vi } from 'vitest';
import { ContentActions } from '../content/actions';
import { PurchaseActions } from '../purchase/actions';
import { SeriesActions } from '../series/actions';
import { seriesReducer } from '../series/reducer';
import { SeriesSelectors } from '../series/selectors';
import { seriesSagas } from '../series/workflows';
import { serviceForTest, storeForTest } from '../testing';
import { SeasonActions } from './actions';
import { seasonReducer } from './reducer';
import { SeasonSelectors } from './selectors';
import { seasonSagas } from './workflows';

const slices = {
  reducers: { season: seasonReducer, series: seriesReducer },
  workflows: [...seasonSagas, ...seriesSagas],
};

/** Loads a series of the demo service that has a season with several episodes. */
async function loadSeries() {
  const service = await serviceForTest();
  const { body } = await service.demo.get('v4/content/home', { query: { bpp: '20', rpp: '8' } });
  const items = body.buckets.flatMap((bucket: { contentList: object[] }) => bucket.contentList);
  const { id: seriesId } = items.find(({ type }: { type: string }) => /SERIES/.test(type));
  const store = storeForTest(slices);
  store.dispatch(SeriesActions.fetchRequest({ seriesId, shouldFetchFirstSeason: true }));
  await store.next(SeasonActions.fetchSuccess);
  const [season] = SeasonSelectors.getData(store.state());
  if (!season) throw new Error('The series has no season');
  return { ...service, ...store, seriesId, seasonId: season.id };
}

test('a series loads its first season, whose episodes are loaded page by page', async () => {
  const { requestLog, seasonId, seriesId, state: seriesState } = await loadSeries();
  expect(SeriesSelectors.getSeriesById(seriesState(), seriesId)?.seasons[0]?.id).toBe(seasonId);
  const all = SeasonSelectors.getSeasonById(seriesState(), seasonId)?.episodes ?? [];
  expect(all.length).toBeGreaterThan(5);

  const { dispatch, next, state } = storeForTest(slices);
  const season = () => SeasonSelectors.getSeasonById(state(), seasonId);
  const order = () => season()?.episodes.map(({ id }) => id);
  const start = (count: number) => all.slice(0, count).map(({ id }) => id);
  dispatch(SeasonActions.fetchRequest({ seasonId, rpp: 2 }));
  await next(SeasonActions.fetchSuccess);
  expect(order()).toEqual(start(2));
  const [first] = season()?.episodes ?? [];
  dispatch(SeasonActions.fetchNextRequest({ seasonId, rpp: 2 }));
  await next(SeasonActions.fetchNextSuccess);
  expect(order()).toEqual(start(4));
  // The episode must stay the same object, so that its card doesn't render again.
  expect(season()?.episodes[0]).toBe(first);

  // Request the first page again. The later episodes must stay, and the next page must follow after
  // them.
  dispatch(SeasonActions.fetchRequest({ seasonId, rpp: 2 }));
  await next(SeasonActions.fetchSuccess);
  expect(order()).toEqual(start(4));
  dispatch(SeasonActions.fetchNextRequest({ seasonId, rpp: 2 }));
  await next(SeasonActions.fetchNextSuccess);
  expect(order()).toEqual(start(6));

  const before = requestLog().length;
  dispatch(SeasonActions.fetchNextRequest({ seasonId: 'unknown' }));
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(requestLog()).toHaveLength(before);
});

test('loaded seasons stay in the store if another one fails to load', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, next, seasonId, state } = await loadSeries();
  demo.world.faults.add({ path: '/api/*', drop: true });
  dispatch(SeasonActions.fetchRequest({ seasonId }));
  await next(SeasonActions.fetchFailure);
  expect(state().season).toMatchObject({ error: true, isFetching: false, ids: [seasonId] });
});

test('an episode is downloadable if either field allows it', () => {
  const { dispatch, state } = storeForTest(slices);
  const episode = (id: number, fields: object) => ({ id, type: 'VOD', ...fields }) as never;
  const paging = { lastSeen: null, moreDataAvailable: false };
  const episodes = [
    episode(1, { isDownloadable: false, contentDownload: { permission: 'ALLOWED' } }),
    episode(2, { isDownloadable: true }),
    null as never,
    episode(3, {}),
  ];
  dispatch(SeasonActions.fetchSuccess({ id: 7, episodes, paging }));
  const loaded = SeasonSelectors.getSeasonById(state(), 7)?.episodes;
  expect(loaded?.map(({ isDownloadable }) => isDownloadable)).toEqual([true, true, false]);
});

test('further seasons are added after the loaded ones, without duplicates', () => {
  const { dispatch, state } = storeForTest(slices);
  const seasons = (...numbers: number[]) =>
    numbers.map((seasonNumber) => ({ id: seasonNumber * 10, seasonNumber }) as never);
  // Leave out `seasons`, as the service does if a list is empty.
  dispatch(SeriesActions.fetchSuccess({ id: 7 } as never));
  dispatch(SeriesActions.fetchNextSuccess({ id: 7, seasons: seasons(1, 2) }));
  dispatch(SeriesActions.fetchNextSuccess({ id: 7, seasons: seasons(2, 3) }));
  const loaded = SeriesSelectors.getSeriesById(state(), 7)?.seasons;
  expect(loaded?.map(({ seasonNumber }) => seasonNumber)).toEqual([1, 2, 3]);
});

test('the watch progress of any episode of a season is updated', () => {
  const { dispatch, state } = storeForTest(slices);
  const episodes = [1, 2].map((id) => ({ id, type: 'VOD', watchProgress: 0 }));
  dispatch(SeasonActions.fetchSuccess({ id: 7, episodes } as never));
  dispatch(ContentActions.fetchContentByIdSuccess({ id: 2, type: 'VOD', watchProgress: 60 }));
  const season = SeasonSelectors.getSeasonById(state(), 7);
  expect(season?.episodes.map(({ watchProgress }) => watchProgress)).toEqual([0, 60]);
});

test('a new plan unlocks the episodes of a loaded season', () => {
  const { dispatch, state } = storeForTest(slices);
  const locked = (id: number) => ({
    id,
    type: 'VOD',
    accessLevel: 'DENIED',
    availablePurchases: [{ id: 30 + id }],
  });
  const season = { id: 7, episodes: [locked(1), locked(2)] };
  dispatch(SeasonActions.fetchSuccess(season as never));
  const plan = { licence: { id: 32 }, licenceStatus: { status: 'ACTIVE' } };
  dispatch(PurchaseActions.fetchLicencesSuccess([plan]));
  const levels = SeasonSelectors.getSeasonById(state(), 7)?.episodes.map((one) => one.accessLevel);
  expect(levels).toEqual(['DENIED', 'GRANTED']);
});
