import { beforeEach, expect, test, vi } from 'vitest';
import { ContentActions } from '../../../lib/store/content/actions';
import { contentReducer } from '../../../lib/store/content/reducer';
import { BucketType, EContentType } from '../../../lib/store/content/vocabulary';
import { type AppStore, setStore } from '../../../lib/store/core/holder';
import { storeForTest } from '../../../lib/store/testing';
import { ONE_HOUR } from '../../../localisation/dates';
import { EPGWindow } from './EPGWindow';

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

/** A section that was loaded with channels of the guide, whose programmes end at these hours. */
function guide(ends = [14]) {
  const { dispatch, sent, state } = storeForTest({ reducers: { content: contentReducer } });
  setStore({ dispatch, getState: state } as unknown as AppStore);
  const contentList = ends.map((end, index) => channel(index + 1, end));
  const paging = { lastSeen: '1', moreDataAvailable: true };
  const bucket = { exid: 'channels', type: BucketType.EPG, contentList, paging };
  dispatch(ContentActions.fetchContentSuccess({ section: 'guide', buckets: [bucket] }));
  const epgWindow = new EPGWindow('guide', 'channels');
  epgWindow.handleChannels(ends.length);
  return {
    dispatch,
    sent,
    epgWindow,
    shown: () => [epgWindow.current.fromTs, epgWindow.current.toTs].map(hourOf),
    /** The hours whose programmes were asked for. */
    asked: () =>
      sent
        .filter(({ type }) => type === ContentActions.fetchEPGNextProgrammesRequest.type)
        .map(({ payload }) => payload as { from: number; to: number })
        .map(({ from, to }) => [hourOf(from), hourOf(to)]),
  };
}

const openedAt = (hour: number) => vi.setSystemTime(at(hour));

beforeEach(() => {
  vi.useFakeTimers({ now: at(10 + 10 / 60) });
  return () => vi.useRealTimers();
});

type Move = [move: 'moveForward' | 'moveBack' | 'getAndUpdateTimeRange', hour?: number];
test.each<[string, Move[], number[], number[][]]>([
  ['the guide opens at the last half hour with what came with it', [], [10, 12], []],
  [
    'what the next move will show is asked for ahead',
    [['moveForward'], ['moveForward'], ['moveBack']],
    [12, 14],
    [
      [10, 14],
      [12, 16],
      [14, 18],
    ],
  ],
  ['the past is as near as the future', [['moveBack']], [8, 10], [[6, 10]]],
  [
    'the way back ends at the present, which has come closer',
    [['moveForward'], ['moveBack', 10.7]],
    [10.5, 12.5],
    [
      [10, 14],
      [12, 16],
    ],
  ],
  [
    'hours later nothing is held of the present',
    [['moveForward'], ['getAndUpdateTimeRange', 19.2]],
    [19, 21],
    [
      [10, 14],
      [17, 21],
    ],
  ],
])('%s', (_, moves, shown, asked) => {
  const set = guide();
  for (const [move, hour] of moves) {
    if (hour) openedAt(hour);
    set.epgWindow[move]();
  }
  expect(set.shown()).toEqual(shown);
  expect(set.asked()).toEqual(asked);
});

/** The programmes of a day, a quarter of an hour each. */
const programmes = Array.from({ length: 96 }, (_, id) => {
  const startDate = at(id / 4);
  return { id, startDate, endDate: startDate + ONE_HOUR / 4 };
});

test('Down leads into the guide at the present, also after the return from other hours', () => {
  const { epgWindow } = guide();
  expect(hourOf(epgWindow.findInColumn(programmes)?.startDate ?? 0)).toBe(10);
  epgWindow.moveForward();
  expect(epgWindow.findInColumn(programmes)).toBeUndefined();
  openedAt(10.4);
  epgWindow.getAndUpdateTimeRange();
  expect(hourOf(epgWindow.findInColumn(programmes)?.startDate ?? 0)).toBe(10.25);
});

test.each([
  ['the present as time passes', 10, 10.4, 10.25],
  ['a later start as time passes', 11, 10.4, 11],
  ['the present after the clock was put back', 10, 7.2, 7],
  ['the present when the clock was put back behind a later start', 11, 7.2, 7],
])('Up and Down keep to %s', (_, focused, hour, expected) => {
  const { epgWindow } = guide();
  epgWindow.followFocus(programmes[focused * 4] as (typeof programmes)[0], programmes);
  openedAt(hour);
  epgWindow.follow();
  expect(hourOf(epgWindow.findInColumn(programmes)?.startDate ?? 0)).toBe(expected);
});

test('programmes that did not arrive are asked for again on the way back', () => {
  const { epgWindow, dispatch, sent } = guide();
  const part = { bucketId: 'channels', channels: [1], from: at(10), to: at(14) };
  epgWindow.moveForward();
  dispatch(ContentActions.fetchEPGPartFailure(part));
  epgWindow.moveForward();
  const again = ContentActions.fetchEPGPartRequest(part);
  expect(sent).not.toContainEqual(again);
  epgWindow.moveBack();
  expect(sent.at(-1)).toEqual(again);
});

test.each<[string, Move[], opened: number, shown: number[], asked: number[][]]>([
  ['goes on with the clock', [], 10.5, [10.5, 12.5], [[10.5, 14.5]]],
  ['is at the present after a night', [], 31.3, [31, 33], [[31, 35]]],
  ['is at the present after the clock was put back', [], 7.2, [7, 9], [[7, 11]]],
  ['stays in the past where the viewer has gone', [['moveBack']], 15, [8, 10], [[6, 10]]],
  ['stays ahead until the present is there', [['moveForward']], 12.3, [12, 14], [[10, 14]]],
  [
    'goes on from there with the present',
    [['moveForward']],
    12.6,
    [12.5, 14.5],
    [
      [10, 14],
      [12.5, 16.5],
    ],
  ],
])('a guide left in front %s', (_, moves, hour, shown, asked) => {
  const set = guide();
  for (const [move] of moves) set.epgWindow[move]();
  openedAt(hour);
  set.epgWindow.follow();
  expect(set.shown()).toEqual(shown);
  expect(set.asked()).toEqual(asked);
});

test('hours of the day before are asked for anew, since their programmes are dropped', () => {
  const { epgWindow, asked } = guide();
  epgWindow.moveBack();
  openedAt(35);
  epgWindow.moveForward();
  expect(asked().at(-1)).toEqual([8, 12]);
});

test('a section that was loaded hours before asks for what is on now', () => {
  openedAt(15);
  expect(guide().asked()).toEqual([[15, 17]]);
});

test('programmes are requested if one channel has only the current one', () => {
  expect(guide([14, 11]).asked()).toEqual([[10, 12]]);
});

test('more channels come with what is on now: what else is shown is asked for', () => {
  const { epgWindow, asked, sent } = guide();
  epgWindow.handleEPGVerticalPagination(1);
  expect(sent.at(-1)?.payload).toMatchObject({
    bucketId: 'channels',
    sectionProps: { resultPerPage: 6, lastSeen: '1' },
  });
  epgWindow.handleChannels(7);
  expect(asked()).toEqual([]);
  epgWindow.moveForward();
  epgWindow.handleChannels(13);
  expect(asked().at(-1)).toEqual([12, 14]);
});

test('the first new channel calls the viewer, unless they have gone on', () => {
  const { epgWindow } = guide();
  epgWindow.handleEPGVerticalPagination(6);
  expect([6, 7, 8].map(epgWindow.isAwaited)).toEqual([false, true, false]);
  epgWindow.stopWaiting();
  expect(epgWindow.isAwaited(7)).toBe(false);
});
