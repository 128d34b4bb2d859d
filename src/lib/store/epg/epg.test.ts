/*
 * Runs the reducers, selectors and workflows of the guide and of the external schedules in one
 * test store. Some tests dispatch success actions directly, which exercises only storing and
 * reading. The others start the demo service, dispatch a request and wait with `next` for the
 * action that the workflow sends in return. The guide helpers count time in whole hours since
 * 1970, so the expected values can be worked out by hand.
 */
import { expect, test, vi } from 'vitest';
import { ExternalEPGActions } from '../externalEPG/actions';
import { externalEPGReducer } from '../externalEPG/reducer';
import { ExternalEPGSelectors } from '../externalEPG/selectors';
import { externalEPGSagas } from '../externalEPG/workflows';
import { serviceForTest, storeForTest } from '../testing';
import { EPGActions, type GuideAnswer } from './actions';
import { epgReducer } from './reducer';
import { EPGSelectors } from './selectors';
import { epgSagas } from './workflows';

const slices = {
  reducers: { epg: epgReducer, externalEPG: externalEPGReducer },
  workflows: [...epgSagas, ...externalEPGSagas],
};
const HOUR = 3_600_000;
const iso = (hour: number) => new Date(hour * HOUR).toISOString();

/**
 * `from` and `to` are hours. The default episode names the start hour, so a list of episodes also
 * shows the order of the programmes.
 */
const programme = (id: number, from: number, to: number, episode = `From ${from}`) => ({
  id,
  startDate: iso(from),
  endDate: iso(to),
  episode,
});
/**
 * The cursor contains the end hour of the period, which shows later which response it was taken
 * from. A channel whose list is undefined is sent without programmes.
 */
const answer = (
  [from, to]: [number, number],
  programmes: Record<number, ReturnType<typeof programme>[] | undefined>,
): GuideAnswer => ({
  channels: Object.entries(programmes).map(([channelId, list]) => ({
    channelId: Number(channelId),
    programmes: list,
  })),
  pagingResponse: { moreDataAvailable: true, lastSeen: `to ${to}` },
  programmePagingResponse: { from: iso(from), to: iso(to) },
});

test('further programmes are merged with the loaded ones, sorted and without duplicates', () => {
  const { dispatch, state } = storeForTest(slices);
  dispatch(EPGActions.fetchSuccess(answer([10, 16], { 7: [programme(1, 10, 11, 'Held')] })));
  // This period overlaps the first one. Programme 1 occurs at 10 again and also at 12, and channel
  // 8 has no list at all.
  dispatch(
    EPGActions.fetchNextProgrammeSuccess(
      answer([14, 22], {
        7: [programme(2, 15, 16), programme(1, 10, 11, 'Again'), programme(1, 12, 13)],
        8: undefined,
      }),
    ),
  );
  const { ids, programmeMetadata, channelMetadata } = EPGSelectors.getState(state());
  expect(ids).toEqual([7, 8]);
  // The start is min(10, 14) and the end is max(16, 22). The length isn't that of the merged
  // period but of the latest response: 22 - 14 = 8 hours.
  expect(programmeMetadata).toEqual({ from: 10 * HOUR, to: 22 * HOUR, length: 8 * HOUR });
  // Further programmes don't move the position in the list of channels, so the cursor of the first
  // response has to survive.
  expect(channelMetadata.lastSeen).toBe('to 16');
  const channel = EPGSelectors.getChannelById(state(), 7);
  // The id alone doesn't identify a programme: a repeat at another time is kept. For the same id
  // and start, the stored programme wins over the new one, so 'Held' stays and 'Again' is dropped.
  expect(channel?.programmes.map(({ episode }) => episode)).toEqual(['Held', 'From 12', 'From 15']);

  // Between 11 and 15 only the programme from 12 to 13 is on. The gaps from 11 to 12 and from 13
  // to 15 become placeholders, while the programmes that end at 11 or start at 15 are left out.
  const shown = EPGSelectors.getChannelWithinTimeRangeById(state(), 7, [11 * HOUR, 15 * HOUR]);
  expect(shown?.map(({ placeholder, episode }) => placeholder ?? episode)).toEqual([
    true,
    'From 12',
    true,
  ]);
  // Null tells a channel that isn't loaded from a loaded one without programmes.
  expect(EPGSelectors.getChannelWithinTimeRangeById(state(), 9, [0, 1])).toBeNull();
});

test('programmes are stored if the service leaves out the paging information', () => {
  const { dispatch, state } = storeForTest(slices);
  const { channels } = answer([10, 16], { 7: [programme(1, 10, 11)] });
  dispatch(EPGActions.fetchSuccess({ channels }));
  expect(EPGSelectors.getChannelById(state(), 7)?.programmes).toHaveLength(1);
  // No period is known yet, so the merge takes both ends from this response.
  dispatch(EPGActions.fetchNextProgrammeSuccess(answer([10, 16], { 8: [] })));
  // Without a period in the response, the known one must stay. Without paging information,
  // `canFetchMore` falls back to false.
  dispatch(EPGActions.fetchNextChannelSuccess({ channels }));
  expect(EPGSelectors.getState(state())).toMatchObject({
    ids: [7, 8],
    channelMetadata: { canFetchMore: false },
    programmeMetadata: { from: 10 * HOUR, to: 16 * HOUR },
  });
});

test('values that are not texts are removed from programmes', () => {
  const { dispatch, state } = storeForTest(slices);
  // The cast gets an object past the type checker, in a place where the types promise a text.
  const invalid = { text: 'News' } as unknown as string;
  dispatch(EPGActions.fetchSuccess(answer([10, 16], { 7: [programme(1, 10, 11, invalid)] })));
  const row = { videoID: 1, startTime: 10 * HOUR, title: invalid, thumbnailImage: invalid };
  dispatch(ExternalEPGActions.fetchSuccess({ epg: [row] }));
  expect(EPGSelectors.getChannelById(state(), 7)?.programmes[0]?.episode).toBeUndefined();
  expect(ExternalEPGSelectors.getData(state())).toEqual([{ id: 1, startTime: 10 * HOUR }]);
});

test('the guide is requested by time, and only the response for the latest selected day is stored', async () => {
  const { requestLog, demo } = await serviceForTest();
  const { dispatch, next, sent, state } = storeForTest(slices);
  const now = Date.now();
  // Only the first request is delayed, so its response would arrive after the second one and
  // overwrite it if both were used.
  demo.world.faults.add({ path: '/api/v4/epg', delay: 100, times: 1 });
  dispatch(EPGActions.fetchRequest({ from: now, to: now + HOUR, channel: 0 }));
  dispatch(EPGActions.fetchRequest({ from: now, to: now + 2 * HOUR }));
  await next(EPGActions.fetchSuccess);
  // Waits longer than the delay of 100 ms. Otherwise the test would end before a late response
  // could do harm.
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(sent.filter(({ type }) => type === EPGActions.fetchSuccess.type)).toHaveLength(1);
  expect(state().epg.ids).not.toHaveLength(0);
  const time = (after: number) => encodeURIComponent(new Date(now + after).toISOString());
  expect(requestLog()).toContain(`GET /api/v4/epg?from=${time(0)}&to=${time(2 * HOUR)}`);

  dispatch(EPGActions.fetchNextChannels());
  await next(EPGActions.fetchNextChannelSuccess);
  // A request without a payload uses the default page size. The pattern relies on `rpp` being the
  // last parameter.
  expect(requestLog().at(-1)).toMatch(/&rpp=5$/);

  // A page size of 0 is left out of the address, while a parameter that `GuideQuery` doesn't know
  // is passed on. The variable is needed because TypeScript rejects unknown properties in an
  // object literal that is passed directly.
  const query = { rpp: 0, category: 'news' };
  dispatch(EPGActions.fetchRequest(query));
  await next(EPGActions.fetchSuccess);
  expect(requestLog().at(-1)).toBe('GET /api/v4/epg?category=news');
});

test('a new schedule replaces the previous one, and further pages are added without duplicates', () => {
  const { dispatch, state } = storeForTest(slices);
  const row = (videoID: number, title: string) => ({ videoID, startTime: 5, title });
  const getTitles = () => ExternalEPGSelectors.getData(state()).map(({ title }) => title);
  // Entries are identified by video and start time. Both rows of video 2 have the key "2.5", so
  // the later one replaces the earlier.
  const today = [row(1, 'One'), row(2, 'Two'), row(2, 'Two again')];
  dispatch(ExternalEPGActions.fetchSuccess({ epg: today }));
  dispatch(ExternalEPGActions.fetchNextPageSuccess({ epg: [row(2, 'New'), row(3, 'Three')] }));
  // An entry that is sent again gets the new content but keeps its place. Only video 3 is added at
  // the end.
  expect(getTitles()).toEqual(['One', 'New', 'Three']);
  // A page without a list must leave the loaded entries alone, whereas an empty list in
  // `fetchSuccess` clears them.
  dispatch(ExternalEPGActions.fetchNextPageSuccess({}));
  expect(getTitles()).toHaveLength(3);
  dispatch(ExternalEPGActions.fetchSuccess({ epg: [] }));
  expect(getTitles()).toEqual([]);
});

test('only the schedule of the latest selected day is stored', async () => {
  const { demo } = await serviceForTest();
  const { dispatch, next, sent } = storeForTest(slices);
  const now = Date.now();
  const day = (hours: number) => ({ fromTs: now, toTs: now + hours * HOUR, epgId: '1' });
  // The first response is held back until after the second, as in the test for the guide.
  demo.world.faults.add({ path: '/api/v3/external-table/epg', delay: 100, times: 1 });
  dispatch(ExternalEPGActions.fetchRequest(day(24)));
  dispatch(ExternalEPGActions.fetchRequest(day(48)));
  await next(ExternalEPGActions.fetchSuccess);
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(sent.filter(({ type }) => type === ExternalEPGActions.fetchSuccess.type)).toHaveLength(1);
});

test('a schedule that fails to load no longer counts as loading', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { requestLog, demo } = await serviceForTest();
  demo.world.faults.add({ path: '/api/*', status: 503 });
  const { dispatch, next, state } = storeForTest(slices);
  // The initial state already counts as loading, before anything has been requested.
  expect(state().externalEPG.isFetching).toBe(true);
  dispatch(ExternalEPGActions.fetchRequest({ fromTs: 0, toTs: 9, epgId: 'a b' }));
  await next(ExternalEPGActions.fetchFailure);
  expect(state().externalEPG).toMatchObject({ isFetching: false, error: true });
  // `fromTs` is missing because values of 0 aren't sent.
  expect(requestLog()).toEqual(['GET /api/v3/external-table/epg?toTs=9&epgId=a+b']);
});
