import { expect, test, vi } from 'vitest';
import { api } from '../../lib/store/core/api';
import { AdjacentSeasons } from './AdjacentSeasons';

const isCalled = (id: number) => ({ id, title: `Season ${id}`, seasonNumber: id });

/** A service with a series of so many seasons, which says what it was asked. */
function series(count: number, isEmpty: (id: number) => boolean = () => false) {
  const asked: string[] = [];
  let failures = 0;
  let failure: unknown;
  const all = Array.from({ length: count }, (_, index) => ({
    ...isCalled(index + 1),
    episodeCount: isEmpty(index + 1) ? 0 : 8,
  }));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(api, 'get').mockImplementation(async (path, options) => {
    asked.push(path.replace('/series/7/adjacentTo/', ''));
    expect(options).toEqual({ version: 'v4', queryParams: { size: 20 } });
    if (failures-- > 0) throw failure;
    const at = Number(path.split('/').at(-1)) - 1;
    const parsedData = {
      // No list where there is none.
      precedingSeasons: at > 0 ? all.slice(Math.max(at - 20, 0), at) : {},
      followingSeasons: all.slice(at + 1, at + 21),
    };
    return { parsedData } as never;
  });
  return {
    asked,
    fail(times: number, reason: unknown = new Error('offline')) {
      failures = times;
      failure = reason;
    },
  };
}

function open(id: number) {
  const adjacent = new AdjacentSeasons(7, isCalled(id));
  const close = adjacent.follow(() => {});
  const ids = () => adjacent.strip.seasons.map((season) => season.id);
  /** Waits until the strip shows the seasons from one to another. */
  const see = (first: number, last: number) =>
    vi.waitFor(() =>
      expect([ids()[0], ids().length, ids().at(-1)]).toEqual([first, last - first + 1, last]),
    );
  return { adjacent, close, ids, see };
}

test('more seasons are read where the viewer reaches an end, each once', async () => {
  const { asked } = series(60);
  const { adjacent, ids, see } = open(30);
  expect(ids()).toEqual([]);
  await see(10, 50);
  adjacent.reach(1);
  expect(asked).toEqual(['30']);

  // Who goes back and forth at the end while the answer is on its way asks for nothing new.
  adjacent.reach(0);
  adjacent.reach(0);
  await see(1, 50);
  adjacent.reach(49);
  await see(1, 60);
  adjacent.reach(0);
  adjacent.reach(59);
  expect(asked).toEqual(['30', '10', '50']);
  expect(new Set(ids()).size).toBe(60);
});

test('seasons without episodes are left out, and no end', async () => {
  const { asked } = series(70, (id) => id % 2 === 0 || (id > 20 && id < 50));
  const { adjacent, ids } = open(49);
  // Nothing before it for two answers, and then some at once.
  await vi.waitFor(() => expect(ids()).toContain(19));
  expect(asked).toEqual(['49', '29']);
  expect(ids()).toEqual([9, 11, 13, 15, 17, 19, 49, 51, 53, 55, 57, 59, 61, 63, 65, 67, 69]);
  // The end stands where the answer ended, not where the last tab is.
  adjacent.reach(ids().length - 1);
  await vi.waitFor(() => expect(asked).toEqual(['49', '29', '69']));
});

test('without an answer the season stands alone until the service is asked again', async () => {
  const { asked, fail } = series(60);
  fail(1);
  const { adjacent, see } = open(30);
  await see(30, 30);
  expect(adjacent.strip).toMatchObject({ isMissing: true, isFetching: false });
  adjacent.askAgain();
  expect(adjacent.strip).toMatchObject({ isFetching: true });
  await see(10, 50);
  expect(adjacent.strip).toMatchObject({ isMissing: false, isFetching: false });

  // Who has left the end misses nothing until he is there again.
  fail(1);
  adjacent.reach(40);
  await vi.waitFor(() => expect(adjacent.strip.isMissing).toBe(true));
  adjacent.reach(20);
  adjacent.askAgain();
  expect(asked).toEqual(['30', '30', '50']);
  adjacent.reach(40);
  await see(10, 60);
});

test('nothing is missing beside a season that is gone', async () => {
  const { fail } = series(60);
  fail(1, { response: { status: 404 } });
  const { adjacent, see } = open(30);
  await see(30, 30);
  expect(adjacent.strip.isMissing).toBe(false);
});

test('what arrives after the tabs are gone changes nothing and asks for nothing', async () => {
  const { asked } = series(70, (id) => id !== 49);
  const { close, ids } = open(49);
  close();
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(ids()).toEqual([]);
  expect(asked).toEqual(['49']);
});
