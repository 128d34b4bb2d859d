import { expect, test, vi } from 'vitest';
import { api } from '../../lib/store/core/api';
import { AdjacentSeasons } from './AdjacentSeasons';

const createSeason = (id: number) => ({ id, title: `Season ${id}`, seasonNumber: id });

/** Simulates a service that has a series with this number of seasons. Records the requests. */
function mockSeries(count: number, isEmpty: (id: number) => boolean = () => false) {
  const requests: string[] = [];
  let failures = 0;
  let failure: unknown;
  const all = Array.from({ length: count }, (_, index) => ({
    ...createSeason(index + 1),
    episodeCount: isEmpty(index + 1) ? 0 : 8,
  }));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(api, 'get').mockImplementation(async (path, options) => {
    requests.push(path.replace('/series/7/adjacentTo/', ''));
    expect(options).toEqual({ version: 'v4', queryParams: { size: 20 } });
    if (failures-- > 0) throw failure;
    const position = Number(path.split('/').at(-1)) - 1;
    const parsedData = {
      // Send an object instead of a list: the client has to treat it as an empty list.
      precedingSeasons: position > 0 ? all.slice(Math.max(position - 20, 0), position) : {},
      followingSeasons: all.slice(position + 1, position + 21),
    };
    return { parsedData } as never;
  });
  return {
    requests,
    fail(times: number, reason: unknown = new Error('offline')) {
      failures = times;
      failure = reason;
    },
  };
}

function open(id: number) {
  const adjacent = new AdjacentSeasons(7, createSeason(id));
  const close = adjacent.subscribe(() => {});
  const ids = () => adjacent.snapshot.seasons.map((season) => season.id);
  /** Waits until there are tabs for the seasons from `first` to `last`. */
  const waitForTabs = (first: number, last: number) =>
    vi.waitFor(() =>
      expect([ids()[0], ids().length, ids().at(-1)]).toEqual([first, last - first + 1, last]),
    );
  return { adjacent, close, ids, waitForTabs };
}

test('more seasons are loaded when the focus reaches the first or last tab, each of them once', async () => {
  const { requests } = mockSeries(60);
  const { adjacent, ids, waitForTabs } = open(30);
  expect(ids()).toEqual([]);
  await waitForTabs(10, 50);
  adjacent.handleFocus(1);
  expect(requests).toEqual(['30']);

  // Reaching the first tab again must not send a second request while the first one is pending.
  adjacent.handleFocus(0);
  adjacent.handleFocus(0);
  await waitForTabs(1, 50);
  adjacent.handleFocus(49);
  await waitForTabs(1, 60);
  adjacent.handleFocus(0);
  adjacent.handleFocus(59);
  expect(requests).toEqual(['30', '10', '50']);
  expect(new Set(ids()).size).toBe(60);
});

test('seasons without episodes have no tab, but the seasons beyond them do', async () => {
  const { requests } = mockSeries(70, (id) => id % 2 === 0 || (id > 20 && id < 50));
  const { adjacent, ids } = open(49);
  // The 20 seasons before season 49 have no episodes, so earlier seasons are requested immediately.
  await vi.waitFor(() => expect(ids()).toContain(19));
  expect(requests).toEqual(['49', '29']);
  expect(ids()).toEqual([9, 11, 13, 15, 17, 19, 49, 51, 53, 55, 57, 59, 61, 63, 65, 67, 69]);
  // Move the focus to the last tab. The next seasons are requested, but get no tabs, because they have
  // no episodes.
  adjacent.handleFocus(ids().length - 1);
  await vi.waitFor(() => expect(requests).toEqual(['49', '29', '69']));
});

test('if the first request fails, only the current season has a tab until a retry succeeds', async () => {
  const { requests, fail } = mockSeries(60);
  fail(1);
  const { adjacent, waitForTabs } = open(30);
  await waitForTabs(30, 30);
  expect(adjacent.snapshot).toMatchObject({ isMissing: true, isFetching: false });
  adjacent.retry();
  expect(adjacent.snapshot).toMatchObject({ isFetching: true });
  await waitForTabs(10, 50);
  expect(adjacent.snapshot).toMatchObject({ isMissing: false, isFetching: false });

  // Let the request for later seasons fail, and move the focus away from the last tab: `retry` must not
  // send a request until the focus is back there.
  fail(1);
  adjacent.handleFocus(40);
  await vi.waitFor(() => expect(adjacent.snapshot.isMissing).toBe(true));
  adjacent.handleFocus(20);
  adjacent.retry();
  expect(requests).toEqual(['30', '30', '50']);
  adjacent.handleFocus(40);
  await waitForTabs(10, 60);
});

test('no retry is needed if the season does not exist', async () => {
  const { fail } = mockSeries(60);
  fail(1, { response: { status: 404 } });
  const { adjacent, waitForTabs } = open(30);
  await waitForTabs(30, 30);
  expect(adjacent.snapshot.isMissing).toBe(false);
});

test('an answer that arrives after the tabs were closed is ignored', async () => {
  const { requests } = mockSeries(70, (id) => id !== 49);
  const { close, ids } = open(49);
  close();
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(ids()).toEqual([]);
  expect(requests).toEqual(['49']);
});
