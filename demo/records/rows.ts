import { eventsStarting, liveEventsAt } from '../catalogue/events';
import { isMatchOf } from '../catalogue/fixtures/teams';
import { programmesBetween } from '../catalogue/guide';
import type { Channel, Item, Row } from '../catalogue/model';
import { textFor } from '../catalogue/texts';
import { DAY, HOUR, MINUTE } from '../core/clock';
import type { Asking } from '../core/routes';
import { begunVideosOf, favouriteVideosOf } from '../people/viewers';
import { programmeRecord, recordOf } from './records';
import { shown, shownAfter } from './shown';

/** What is coming up: first the next matches of the teams that the viewer has chosen. */
function upcomingFor({ world, viewer }: Asking) {
  const now = world.clock.now();
  const chosen = viewer.rpd?.clb ?? [];
  const own = chosen.length ? eventsStarting(now, now + 7 * DAY).filter(isMatchOf(chosen)) : [];
  const ids = new Set(own.map(({ id }) => id));
  return [...own, ...eventsStarting(now, now + DAY).filter(({ id }) => !ids.has(id))];
}

const moving = {
  resume: begunVideosOf,
  favourites: favouriteVideosOf,
  live: ({ world }: Asking) => liveEventsAt(world.clock.now()),
  upcoming: upcomingFor,
};

/** The titles of a row as they are at this moment and for this viewer. */
const titlesOf = ({ items }: Row, asking: Asking): Item[] =>
  typeof items === 'string' ? moving[items](asking) : items;

/** Whether a row has something for this viewer. A shelf of which a single title is left is none. */
export function isFilled(row: Row, asking: Asking): boolean {
  const left = shown(titlesOf(row, asking), asking).length;
  return left > 1 || (left === 1 && (typeof row.items === 'string' || row.items.length === 1));
}

/** The hours that a guide row shows when it opens, and the next ones. */
function programmesOf({ id }: Channel, asking: Asking) {
  const now = asking.world.clock.now();
  const from = now - (now % (30 * MINUTE));
  return programmesBetween(id, from, from + 4 * HOUR).map((programme) =>
    programmeRecord(programme, asking),
  );
}

const entryOf = (item: Item, type: Row['type'], asking: Asking) => ({
  ...recordOf(item, asking),
  ...(item.kind === 'channel' && type === 'EPG' && { programmes: programmesOf(item, asking) }),
});

/** One page of a row. */
export function bucketOf(row: Row, asking: Asking, lastSeen: string | null) {
  const { exid, type, display } = row;
  const name = textFor(asking, row.name);
  const { items, paging } = shownAfter(titlesOf(row, asking), asking, lastSeen);
  return {
    exid,
    name,
    type,
    rowTypeData: {
      rowType: 'BASIC',
      title: name,
      ...display,
      ...(display?.description && { description: textFor(asking, display.description) }),
    },
    contentList: items.map((item) => entryOf(item, type, asking)),
    paging,
  };
}
