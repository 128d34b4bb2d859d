import { eventsStarting, liveEventsAt } from '../catalogue/events';
import { isMatchOf } from '../catalogue/fixtures/teams';
import { programmesBetween } from '../catalogue/guide';
import type { Channel, Item, Row } from '../catalogue/model';
import { textFor } from '../catalogue/texts';
import { DAY, HOUR, MINUTE } from '../core/clock';
import type { ViewerCall } from '../core/routes';
import { favouriteVideosOf, unfinishedVideosOf } from '../people/viewers';
import { programmeRecord, recordOf } from './records';
import { shown, shownAfter } from './shown';

/** What is coming up: first the next matches of the teams that the viewer has chosen. */
function upcomingFor({ world, viewer }: ViewerCall) {
  const now = world.clock.now();
  const chosen = viewer.rpd?.clb ?? [];
  const own = chosen.length ? eventsStarting(now, now + 7 * DAY).filter(isMatchOf(chosen)) : [];
  const ids = new Set(own.map(({ id }) => id));
  return [...own, ...eventsStarting(now, now + DAY).filter(({ id }) => !ids.has(id))];
}

const moving = {
  resume: unfinishedVideosOf,
  favourites: favouriteVideosOf,
  live: ({ world }: ViewerCall) => liveEventsAt(world.clock.now()),
  upcoming: upcomingFor,
};

/** The titles of a row as they are at this moment and for this viewer. */
const titlesOf = ({ items }: Row, call: ViewerCall): Item[] =>
  typeof items === 'string' ? moving[items](call) : items;

/** Whether a row has something for this viewer. A shelf of which a single title is left is none. */
export function isFilled(row: Row, call: ViewerCall): boolean {
  const left = shown(titlesOf(row, call), call).length;
  return left > 1 || (left === 1 && (typeof row.items === 'string' || row.items.length === 1));
}

/** The hours that a guide row shows when it opens, and the next ones. */
function programmesOf({ id }: Channel, call: ViewerCall) {
  const now = call.world.clock.now();
  const from = now - (now % (30 * MINUTE));
  return programmesBetween(id, from, from + 4 * HOUR).map((programme) =>
    programmeRecord(programme, call),
  );
}

const entryOf = (item: Item, type: Row['type'], call: ViewerCall) => ({
  ...recordOf(item, call),
  ...(item.kind === 'channel' && type === 'EPG' && { programmes: programmesOf(item, call) }),
});

/** One page of a row. */
export function bucketOf(row: Row, call: ViewerCall, lastSeen: string | null) {
  const { exid, type, display } = row;
  const name = textFor(call, row.name);
  const { items, paging } = shownAfter(titlesOf(row, call), call, lastSeen);
  return {
    exid,
    name,
    type,
    rowTypeData: {
      rowType: 'BASIC',
      title: name,
      ...display,
      ...(display?.description && { description: textFor(call, display.description) }),
    },
    contentList: items.map((item) => entryOf(item, type, call)),
    paging,
  };
}
