import { videoById } from './catalogue';
import { channels } from './channels';
import type { Item, Programme } from './model';

/** Titles for children are for any age below this one. */
export const GROWING_UP = 12;
/** Mature titles are for this age and above. */
export const MATURE = 16;

/** The catalogue rates by age; parental filters of the tenant go by the ratings of a country. */
export const americanRatings: Record<number, string> = {
  0: 'TV-G',
  6: 'TV-Y7',
  12: 'TV-PG',
  16: 'TV-MA',
  18: 'TV-MA',
};

/** What children do not get to, by the same ratings. */
export const ratingsAboveChildren = new Set(
  Object.entries(americanRatings)
    .filter(([age]) => Number(age) >= GROWING_UP)
    .map(([, rating]) => rating),
);

/** What is live, or told by the day, has no rating: it goes by its genre. */
const unrated: Partial<Record<string, number>> = {
  'Combat sports': MATURE,
  Crime: GROWING_UP,
  News: GROWING_UP,
};

/** A list is as old as most of its titles; the few that are older are held back by themselves. */
function ageOfMost(titles: Item[]): number {
  const ages = titles.map(ageOf).sort((one, other) => one - other);
  return ages[Math.floor(ages.length / 2)] ?? 0;
}

/** From which age a title is. */
export function ageOf(item: Item): number {
  switch (item.kind) {
    case 'video':
      return Number(item.rating);
    case 'playlist':
      return ageOfMost(item.videos);
    case 'season':
      return ageOfMost(item.episodes);
    case 'series':
      return ageOfMost(item.seasons);
    case 'event':
      return item.bouts ? MATURE : (channelAges.get(item.channelId) ?? 0);
    case 'channel':
      return channelAges.get(item.id) ?? 0;
    case 'link':
      return 0;
  }
}

function ageOfBroadcast({ genre, vodId }: Pick<Programme, 'genre' | 'vodId'>): number {
  const recording = vodId && videoById(vodId);
  return recording ? ageOf(recording) : (unrated[genre] ?? 0);
}

/** A channel is as old as the oldest that it ever shows: nobody watches over what comes next. */
const channelAges = new Map<number | undefined, number>(
  channels.map(({ id, runningOrder }) => [
    id,
    Math.max(...runningOrder.flatMap(({ broadcasts }) => broadcasts).map(ageOfBroadcast)),
  ]),
);
