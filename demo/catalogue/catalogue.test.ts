/*
 * Checks the catalogue, the pages and the timetables against each other over a week that begins at
 * one fixed moment. The tests share that moment, the list of times derived from it and the helper
 * that gathers the pages, so the results don't depend on the day on which they run. Titles are
 * compared with what the finders return for their ids, while programmes and events are computed
 * for many times and looked up again by id. Some tests first make sure that there is something to
 * check, because an empty list would pass unnoticed.
 */
import { expect, test } from 'vitest';
import { DAY, HOUR, MINUTE } from '../core/clock';
import { isOpenToAll } from '../testing';
import { findTitle, videoById, videos } from './catalogue';
import { eventById, eventsStarting, liveEventsAt } from './events';
import { programmeById, programmesBetween } from './guide';
import { links } from './links';
import type { Item, LiveEvent } from './model';
import { guideTableOf } from './schedules';
import { sectionAt, sectionNames } from './sections';
import { texts } from './texts';
import { channels, films, playlists, series } from './titles';

/**
 * A Wednesday evening. The tests check a week from here, because pages, events and programmes depend on
 * the time.
 */
const start = Date.UTC(2026, 2, 25, 20, 47);

/**
 * The sevens cancel out, which leaves 1440 times, from the start to seven minutes before the end
 * of the week. As 7 and 10 have no common divisor, the steps meet the ten-minute rhythm of the
 * short matches at each of its minutes.
 */
const everyFewMinutes = Array.from(
  { length: (7 * DAY) / (7 * MINUTE) },
  (_, step) => start + step * 7 * MINUTE,
);

/**
 * A section without a page becomes an empty list, which flattening removes. The child's home page
 * is added, so its rows need exids that no other page uses.
 */
const pagesAt = (now: number) => [
  ...sectionNames.flatMap((name) => sectionAt(name, now, { zone: 'Asia/Tokyo' }) ?? []),
  ...[sectionAt('home', now, { isForChild: true }) ?? []].flat(),
];

test('every title is found by its kind and id', () => {
  const seasons = series.flatMap((one) => one.seasons);
  const all: Item[] = [...videos, ...series, ...seasons, ...playlists, ...channels, ...links];
  // This compares identity, not content. If two titles of a kind shared an id, the index would
  // keep the later one and the earlier one would fail here.
  for (const item of all) expect(findTitle(item.kind, String(item.id)), item.title).toBe(item);
});

test('every row has titles at any time, and every link leads to a page', () => {
  // These are Wednesday 20:47, Wednesday 23:47, Saturday 08:47 and Tuesday 20:47, all in UTC.
  for (const now of [start, start + 3 * HOUR, start + 2.5 * DAY, start + 6 * DAY]) {
    const pages = pagesAt(now);
    const exids = pages.flatMap(({ rows }) => rows.map(({ exid }) => exid));
    expect(new Set(exids).size).toBe(exids.length);

    for (const { items, exid } of pages.flatMap(({ rows }) => rows)) {
      // The items of a row can also be a string, which says nothing about the number of titles, so
      // only lists are checked.
      if (typeof items !== 'string') expect(items, exid).not.toHaveLength(0);
    }
    const targets = pages.flatMap(({ heroes }) =>
      heroes.flatMap(({ more }) => more?.section ?? []),
    );
    for (const target of [...targets, ...links.map(({ section }) => section)]) {
      expect(sectionNames).toContain(target);
    }
  }
});

test('no hero that says "Watch now" needs a plan', () => {
  const heroes = pagesAt(start).flatMap((page) => page.heroes);
  const watched = heroes.filter(({ callToAction }) => callToAction === texts.watchNow);
  // Without this minimum, the next check would also pass if no hero had the text at all.
  expect(watched.length).toBeGreaterThan(4);
  expect(watched.filter(({ item }) => 'licenceId' in item && item.licenceId)).toEqual([]);
});

test('neighbours in a row of films do not look alike', () => {
  const isFilm = (item: Item) => item.kind === 'video' && films.includes(item);
  for (const { items, exid } of pagesAt(start).flatMap(({ rows }) => rows)) {
    if (typeof items === 'string') continue;
    // The index counts films only, so two films with a series between them are neighbours here as
    // well. The last film has no next one and is skipped.
    items.filter(isFilm).forEach((item, index, row) => {
      const next = row[index + 1];
      if (next) expect(next.art.scene, `${exid}: ${next.title}`).not.toBe(item.art.scene);
    });
  }
});

test.each(channels.map(({ id, title }) => ({ id, title })))(
  'the guide of $title has no gap',
  ({ id }) => {
    const programmes = programmesBetween(id, start, start + 7 * DAY);
    // The first programme may have begun before the period, and the last one may end after it. An
    // empty list fails, since undefined can't be compared with a number.
    expect(programmes[0]?.start).toBeLessThanOrEqual(start);
    expect(programmes.at(-1)?.end).toBeGreaterThanOrEqual(start + 7 * DAY);

    programmes.forEach((programme, index) => {
      const length = programme.end - programme.start;
      expect(length).toBeGreaterThanOrEqual(15 * MINUTE);
      expect(length).toBeLessThanOrEqual(150 * MINUTE);
      // Each programme has to end exactly when the next one starts. The last one has no successor
      // and is compared with its own end.
      expect(programmes[index + 1]?.start ?? programme.end).toBe(programme.end);
      expect(programmeById(programme.id)).toEqual(programme);
      if (programme.vodId) {
        // A recording has to fit into its broadcast: a film of 84 minutes needs a programme of at
        // least 84 minutes. An id without a video counts as infinitely long and fails.
        expect((videoById(programme.vodId)?.minutes ?? Infinity) * MINUTE).toBeLessThanOrEqual(
          length,
        );
      }
    });
  },
);

test('no programme is found by the id of another time or by an invalid id', () => {
  // A period of one millisecond is enough to get the programme that is running at the start.
  const [programme] = programmesBetween(1, start, start + 1);
  for (const id of [Number(programme?.id) + 99, -1, 0.5, 1e300, 'tonight']) {
    expect(programmeById(id)).toBeUndefined();
  }
});

test('some events are always live, and others are about to start', () => {
  for (const now of everyFewMinutes) {
    const live = liveEventsAt(now);
    // Events that play a channel have its id, and channel ids begin at 1, so the events without
    // one are the matches.
    const matches = live.filter(({ channelId }) => !channelId);
    expect(live.length - matches.length).toBe(channels.length);
    expect(matches.length).toBeGreaterThanOrEqual(2);
    expect(matches.length).toBeLessThanOrEqual(6);
    for (const event of matches) {
      expect(event.start <= now && now < event.end).toBe(true);
      expect(eventById(event.id)).toEqual(event);
    }
    // The period includes its beginning but not its end, so ten minutes contain exactly one start
    // of a short match: from 20:47 it is the one at 20:50.
    expect(eventsStarting(now, now + 10 * MINUTE)).not.toHaveLength(0);
  }
});

test('a free fight night outside the guide is always live, and another one follows', () => {
  const isFound = (event: LiveEvent) =>
    event.bouts && isOpenToAll(event) && guideTableOf(event) === undefined;
  for (const now of everyFewMinutes) {
    expect(liveEventsAt(now).filter(isFound)).not.toHaveLength(0);
    // Exactly one start in any three hours means that the fights begin three hours apart. A
    // shorter distance would sometimes give two, and a longer one sometimes none.
    expect(eventsStarting(now, now + 3 * HOUR).filter(isFound)).toHaveLength(1);
  }
});

test('a day of the schedule has at most 30 events, and none of them twice', () => {
  for (const { rows } of [sectionAt('schedule', start, { zone: 'America/New_York' })].flatMap(
    (page) => page ?? [],
  )) {
    expect(rows.length).toBeGreaterThanOrEqual(15);
    // The days follow the viewer's zone. In New York it is 16:47 on the 25th at the start, whereas
    // in Tokyo the 26th has already begun.
    expect(rows[0]?.name.en_US).toBe('2026-03-25');
    for (const { items, name } of rows) {
      const titles = (items as Item[]).map(({ title }) => title);
      expect(new Set(titles).size, name.en_US).toBe(titles.length);
      expect(titles.length, name.en_US).toBeLessThanOrEqual(30);
    }
  }
});

test('programmes and events are found quickly enough for many cards', () => {
  const begin = performance.now();
  for (const now of everyFewMinutes) {
    programmesBetween(1, now, now + 12 * HOUR);
    liveEventsAt(now);
  }
  // This is the average in milliseconds for one time, with both calls together, so a single slow
  // call doesn't fail the test.
  expect((performance.now() - begin) / everyFewMinutes.length).toBeLessThan(5);
});
