/*
 * Builds one page of a row for a viewer. `bucketOf` gets the titles from `titlesOf`, which
 * resolves rows that depend on time or viewer and filters them, then cuts out a page and turns its
 * items into records. Filtering comes before paging, so hidden titles don't take up places on a
 * page.
 */
import { accessOf, isFor } from './access';
import { eventsStarting, liveEventsAt } from './catalogue/events';
import { programmesBetween } from './catalogue/guide';
import type { Channel, Item, Row } from './catalogue/model';
import { DAY, HOUR, MINUTE } from './core/clock';
import { numberFrom, pageAfter } from './core/paging';
import type { Call } from './core/routes';
import type { Claims } from './core/tokens';
import { programmeRecord, recordOf } from './records';
import { isShown } from './switches';
import { begunVideosOf, favouriteVideosOf } from './viewers';

type Asking = Call<unknown, Claims>;

/**
 * The lower limit of 1 means that a requested size of 0 or -3 still gives a page with one entry.
 */
export const sizeFrom = (query: URLSearchParams, name: string, usual = 5) =>
  Math.max(numberFrom(query, name, usual), 1);

/** What clients can ask to leave out. */
const leftOut = {
  displayGeoblocked: 'GEOBLOCKED',
  displayContentAvailableOnSignIn: 'GRANTED_ON_SIGN_IN',
};

/** The titles of a row as they are at this moment and for this viewer. */
export function titlesOf({ items }: Row, asking: Asking): Item[] {
  const now = asking.world.clock.now();
  // These are functions so that only the source that the row names is queried.
  const moving = {
    resume: () => begunVideosOf(asking),
    favourites: () => favouriteVideosOf(asking),
    live: () => liveEventsAt(now),
    upcoming: () => eventsStarting(now, now + DAY),
  };
  const hidden = Object.entries(leftOut)
    .filter(([name]) => !isShown(asking.query, name))
    .map(([, accessLevel]) => accessLevel);
  // Fixed lists and computed ones pass the same two filters, so neither kind can bypass the access
  // rules.
  return (typeof items === 'string' ? moving[items]() : items)
    .filter(isFor(asking.viewer))
    .filter((item) => !hidden.includes(accessOf(item, asking).accessLevel));
}

/** The hours that a guide row shows when it opens, and the next ones. */
function programmesOf({ id }: Channel, asking: Asking) {
  const now = asking.world.clock.now();
  // Rounds down to the half hour: at 10:47 the guide begins at 10:30 and ends at 14:30.
  const from = now - (now % (30 * MINUTE));
  return programmesBetween(id, from, from + 4 * HOUR).map((programme) =>
    programmeRecord(programme, asking),
  );
}

/**
 * `programmes` is spread last so that, in a guide row, the four hours replace any programmes
 * already in the record.
 */
const entryOf = (item: Item, type: Row['type'], asking: Asking) => ({
  ...recordOf(item, asking),
  ...(item.kind === 'channel' && type === 'EPG' && { programmes: programmesOf(item, asking) }),
});

/** One page of a row. */
export function bucketOf(row: Row, asking: Asking, lastSeen: string | null = null) {
  const { exid, name, type, display } = row;
  // The cursor, such as "video 12", includes the kind, so titles of different kinds with the same
  // id stay distinct.
  const { items, paging } = pageAfter(
    titlesOf(row, asking),
    lastSeen,
    sizeFrom(asking.query, 'rpp'),
    ({ kind, id }) => `${kind} ${id}`,
  );
  return {
    exid,
    name,
    type,
    rowTypeData: { rowType: 'BASIC', title: name, ...display },
    contentList: items.map((item) => entryOf(item, type, asking)),
    paging,
  };
}
