import { eventsStarting, liveEventsAt } from '../catalogue/events';
import { isMatchOf } from '../catalogue/fixtures/teams';
import { programmesBetween } from '../catalogue/guide';
import type { Channel, Item, Row } from '../catalogue/model';
import { textFor } from '../catalogue/texts';
import { DAY, HOUR, MINUTE } from '../core/clock';
import type { ViewerCall } from '../core/routes';
import { favouriteVideosOf, unfinishedVideosOf } from '../people/viewers';
import { programmeRecord, recordOf } from './records';
import { filterVisible, visiblePage } from './visibility';

/**
 * Returns the events of the next 24 hours. The list begins with the matches of the viewer's favourite
 * teams in the next 7 days.
 */
function upcomingFor({ world, viewer }: ViewerCall) {
  const now = world.clock.now();
  const teamIds = viewer.rpd?.clb ?? [];
  const matchesOfTeams = teamIds.length
    ? eventsStarting(now, now + 7 * DAY).filter(isMatchOf(teamIds))
    : [];
  const ids = new Set(matchesOfTeams.map(({ id }) => id));
  return [...matchesOfTeams, ...eventsStarting(now, now + DAY).filter(({ id }) => !ids.has(id))];
}

const dynamicRows = {
  resume: unfinishedVideosOf,
  favourites: favouriteVideosOf,
  live: ({ world }: ViewerCall) => liveEventsAt(world.clock.now()),
  upcoming: upcomingFor,
};

/**
 * Returns the titles of a row. Some rows depend on the time or on the viewer, such as live events and
 * favourites.
 */
const titlesOf = ({ items }: Row, call: ViewerCall): Item[] =>
  typeof items === 'string' ? dynamicRows[items](call) : items;

/**
 * Whether a row has enough titles to be displayed. A fixed list of several titles is hidden if the
 * viewer may see only one of them.
 */
export function isFilled(row: Row, call: ViewerCall): boolean {
  const count = filterVisible(titlesOf(row, call), call).length;
  return count > 1 || (count === 1 && (typeof row.items === 'string' || row.items.length === 1));
}

/**
 * Returns the programmes that the guide displays first for a channel: four hours, beginning with the
 * current half hour.
 */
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

/** Returns one page of a row in the format of the API, where rows are called buckets. */
export function bucketOf(row: Row, call: ViewerCall, lastSeen: string | null) {
  const { exid, type, display } = row;
  const name = textFor(call, row.name);
  const { items, paging } = visiblePage(titlesOf(row, call), call, lastSeen);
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
