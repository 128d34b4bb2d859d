/*
 * Checks which two hours a guide displays, which programmes it requests and where the focus goes,
 * as the viewer moves through time and the clock changes. The tests drive an `EPGWindow` against a
 * store with the real content reducer, and read the outcome from the window itself and from the
 * list of sent actions. Times are written as hours since a fixed midnight, so periods appear as
 * pairs such as [10, 12]. The fake clock has to be set before a guide is created, because the
 * window reads the present time in its constructor.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ContentActions } from '../../../lib/store/content/actions';
import { contentReducer } from '../../../lib/store/content/reducer';
import { BucketType, EContentType } from '../../../lib/store/content/vocabulary';
import { type AppStore, setStore } from '../../../lib/store/core/holder';
import { storeForTest } from '../../../lib/store/testing';
import { ONE_HOUR } from '../../../localisation/dates';
import { EPGWindow } from './EPGWindow';

/**
 * Hours count on past 24: 31.3 is 07:18 on the next day.
 */
const HOUR_ZERO = Date.parse('2026-05-13T00:00:00Z');
const at = (hour: number) => HOUR_ZERO + hour * ONE_HOUR;
const hourOf = (time: number) => (time - HOUR_ZERO) / ONE_HOUR;

const channel = (channelId: number, until: number) => ({
  id: channelId,
  channelId,
  categoryId: 1,
  type: EContentType.EPG,
  programmes: [{ id: channelId, startDate: at(10), endDate: at(until) }],
});

/**
 * Creates a guide with a channel for each number in `ends`: the hour at which the channel's programme
 * ends.
 */
function createGuide(ends = [14]) {
  const { dispatch, sent, state } = storeForTest({ reducers: { content: contentReducer } });
  // `EPGWindow` finds the store through this shared holder, so it has to be set before the window
  // handles its channels.
  setStore({ dispatch, getState: state } as unknown as AppStore);
  const contentList = ends.map((end, index) => channel(index + 1, end));
  const paging = { lastSeen: '1', moreDataAvailable: true };
  const bucket = { exid: 'channels', type: BucketType.EPG, contentList, paging };
  dispatch(ContentActions.fetchContentSuccess({ section: 'guide', buckets: [bucket] }));
  const epgWindow = new EPGWindow('guide', 'channels');
  // Records the present hours as requested, and requests them if the stored programmes don't cover
  // them. With the default end at 14, the period from 10 to 12 is covered, so a test starts
  // without requests.
  epgWindow.handleChannels(ends.length);
  return {
    dispatch,
    sent,
    epgWindow,
    // A function, because each move replaces `current`.
    displayedPeriod: () => [epgWindow.current.fromTs, epgWindow.current.toTs].map(hourOf),
    /** Returns the start and end hours of the periods for which programmes were requested. */
    requestedPeriods: () =>
      sent
        .filter(({ type }) => type === ContentActions.fetchEPGNextProgrammesRequest.type)
        .map(({ payload }) => payload as { from: number; to: number })
        .map(({ from, to }) => [hourOf(from), hourOf(to)]),
  };
}

const setClock = (hour: number) => vi.setSystemTime(at(hour));

beforeEach(() => {
  // Ten past ten, which the guide rounds down to a start at 10.
  vi.useFakeTimers({ now: at(10 + 10 / 60) });
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers();
});

type Move = [move: 'moveForward' | 'moveBack' | 'getAndUpdateTimeRange', hour?: number];
// The first move has no previous period, so it requests the new hours and the two before them:
// [10, 14] for a move to [12, 14]. Later moves request the hours beyond if the new ones are
// covered. In the second case, moving back from [14, 16] to [12, 14] finds these hours within [10,
// 14], and therefore requests [14, 18].
test.each<[string, Move[], number[], number[][]]>([
  ['the guide opens at the latest half hour, without a request', [], [10, 12], []],
  [
    'the hours after the next move are requested in advance',
    [['moveForward'], ['moveForward'], ['moveBack']],
    [12, 14],
    [
      [10, 14],
      [12, 16],
      [14, 18],
    ],
  ],
  ['past hours are requested in advance as well', [['moveBack']], [8, 10], [[6, 10]]],
  [
    'a move back stops at the present time, which has moved on',
    [['moveForward'], ['moveBack', 10.7]],
    [10.5, 12.5],
    [
      [10, 14],
      [12, 16],
    ],
  ],
  [
    'hours later, the programmes of the present time are requested again',
    [['moveForward'], ['getAndUpdateTimeRange', 19.2]],
    [19, 21],
    [
      [10, 14],
      [17, 21],
    ],
  ],
])('%s', (_, moves, displayedPeriod, requestedPeriods) => {
  const guide = createGuide();
  for (const [move, hour] of moves) {
    // A move without an hour leaves the clock as it is.
    if (hour) setClock(hour);
    guide.epgWindow[move]();
  }
  expect(guide.displayedPeriod()).toEqual(displayedPeriod);
  expect(guide.requestedPeriods()).toEqual(requestedPeriods);
});

/** The programmes of a day. Each takes a quarter of an hour. */
const programmes = Array.from({ length: 96 }, (_, id) => {
  // Four programmes begin in each hour, so the one that starts at hour 10 has index 40.
  const startDate = at(id / 4);
  return { id, startDate, endDate: startDate + ONE_HOUR / 4 };
});

test('the down key enters the guide at the present time, also after a return from other hours', () => {
  const { epgWindow } = createGuide();
  expect(hourOf(epgWindow.findProgrammeToFocus(programmes)?.startDate ?? 0)).toBe(10);
  epgWindow.moveForward();
  // The moved guide remembers no time until a programme gets the focus, so the choice is left to
  // the nearest one.
  expect(epgWindow.findProgrammeToFocus(programmes)).toBeUndefined();
  setClock(10.4);
  epgWindow.getAndUpdateTimeRange();
  expect(hourOf(epgWindow.findProgrammeToFocus(programmes)?.startDate ?? 0)).toBe(10.25);
});

test.each([
  ['the present time as it moves on', 10, 10.4, 10.25],
  ['a later start as time passes', 11, 10.4, 11],
  ['the present time after the clock was put back', 10, 7.2, 7],
  ['the present time if the clock was put back before a later start', 11, 7.2, 7],
])('the up and down keys stay at %s', (_, focused, hour, expected) => {
  const { epgWindow } = createGuide();
  // At 10:10, the programme of 10:00 is the one that the guide would focus anyway, so it keeps
  // following the present time. The programme of 11:00 isn't on air, so its start is remembered,
  // until the displayed hours no longer include it.
  epgWindow.handleProgrammeFocus(programmes[focused * 4] as (typeof programmes)[0], programmes);
  setClock(hour);
  epgWindow.followClock();
  expect(hourOf(epgWindow.findProgrammeToFocus(programmes)?.startDate ?? 0)).toBe(expected);
});

test('programmes that failed to load are requested again when the guide moves back', () => {
  const { epgWindow, dispatch, sent } = createGuide();
  const part = { bucketId: 'channels', channels: [1], from: at(10), to: at(14) };
  epgWindow.moveForward();
  dispatch(ContentActions.fetchEPGPartFailure(part));
  epgWindow.moveForward();
  const retry = ContentActions.fetchEPGPartRequest(part);
  // The guide now displays [14, 16]. The failed part ends at 14, so it only touches this period
  // and isn't visible.
  expect(sent).not.toContainEqual(retry);
  epgWindow.moveBack();
  // The retry comes last because a move sends its own request first.
  expect(sent.at(-1)).toEqual(retry);
});

// In the last case, the guide moves on from [12, 14] to [12.5, 14.5]. The earlier request ended at
// 14, so the new hours are requested, with two more in advance.
test.each<
  [string, Move[], opened: number, displayedPeriod: number[], requestedPeriods: number[][]]
>([
  ['follows the clock', [], 10.5, [10.5, 12.5], [[10.5, 14.5]]],
  ['displays the present time after a night', [], 31.3, [31, 33], [[31, 35]]],
  ['displays the present time after the clock was put back', [], 7.2, [7, 9], [[7, 11]]],
  ['stays in the past if the viewer has moved it there', [['moveBack']], 15, [8, 10], [[6, 10]]],
  ['stays in the future until that time has come', [['moveForward']], 12.3, [12, 14], [[10, 14]]],
  [
    'follows the clock again after that time',
    [['moveForward']],
    12.6,
    [12.5, 14.5],
    [
      [10, 14],
      [12.5, 16.5],
    ],
  ],
])('a guide that stays open %s', (_, moves, hour, displayedPeriod, requestedPeriods) => {
  const guide = createGuide();
  for (const [move] of moves) guide.epgWindow[move]();
  setClock(hour);
  guide.epgWindow.followClock();
  expect(guide.displayedPeriod()).toEqual(displayedPeriod);
  expect(guide.requestedPeriods()).toEqual(requestedPeriods);
});

test('hours of the previous day are requested again, since their programmes were removed', () => {
  const { epgWindow, requestedPeriods } = createGuide();
  epgWindow.moveBack();
  // Programmes are kept for a day after their end, so hour 11 is now the limit. The period [10,
  // 12] begins before it and counts as not requested, although it ends later.
  setClock(35);
  epgWindow.moveForward();
  expect(requestedPeriods().at(-1)).toEqual([8, 12]);
});

test('a section that was loaded hours ago requests the current programmes', () => {
  setClock(15);
  expect(createGuide().requestedPeriods()).toEqual([[15, 17]]);
});

test('programmes are requested if one channel has only the current one', () => {
  // One request covers all channels, so a single channel that ends at 11 is enough to cause it.
  expect(createGuide([14, 11]).requestedPeriods()).toEqual([[10, 12]]);
});

test('further channels contain only the current programmes: the other visible ones are requested', () => {
  const { epgWindow, requestedPeriods, sent } = createGuide();
  epgWindow.handleEPGVerticalPagination(1);
  expect(sent.at(-1)?.payload).toMatchObject({
    bucketId: 'channels',
    sectionProps: { resultPerPage: 6, lastSeen: '1' },
  });
  epgWindow.handleChannels(7);
  // The guide still displays the present hours, which the response for new channels contains.
  expect(requestedPeriods()).toEqual([]);
  epgWindow.moveForward();
  epgWindow.handleChannels(13);
  // The new channels lack the displayed hours, even though these were requested for the earlier
  // channels.
  expect(requestedPeriods().at(-1)).toEqual([12, 14]);
});

test('the first new channel takes the focus, unless the viewer has left the row', () => {
  const { epgWindow } = createGuide();
  epgWindow.handleEPGVerticalPagination(6);
  // With six channels loaded, the seventh is the first new one.
  expect([6, 7, 8].map(epgWindow.isAwaited)).toEqual([false, true, false]);
  epgWindow.stopWaiting();
  expect(epgWindow.isAwaited(7)).toBe(false);
});
