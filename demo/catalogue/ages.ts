import { videoById } from './catalogue';
import { channels } from './channels';
import type { Item, Programme } from './model';

/** Titles for viewers of this age or older are hidden from children's profiles. */
export const CHILD_AGE_LIMIT = 12;
/**
 * Titles for viewers of this age or older are mature: parental control hides them, and guests have to
 * sign in to watch such videos.
 */
export const MATURE_AGE = 16;

/**
 * US ratings by the minimum age of a title. The search filters titles by them for children's profiles
 * and for parental control.
 */
export const americanRatings: Record<number, string> = {
  0: 'TV-G',
  6: 'TV-Y7',
  12: 'TV-PG',
  16: 'TV-MA',
  18: 'TV-MA',
};

/** US ratings of all titles that are hidden from children's profiles. */
export const ratingsAboveChildren = new Set(
  Object.entries(americanRatings)
    .filter(([age]) => Number(age) >= CHILD_AGE_LIMIT)
    .map(([, rating]) => rating),
);

/**
 * Minimum ages by genre, for programmes that aren't available on demand and therefore have no rating.
 * The genres that are missing here suit all ages.
 */
const minAgeByGenre: Partial<Record<string, number>> = {
  'Combat sports': MATURE_AGE,
  Crime: CHILD_AGE_LIMIT,
  News: CHILD_AGE_LIMIT,
};

/**
 * Returns the median age of the titles in a list, so that a few titles for older viewers don't hide the
 * whole list. These titles are hidden one by one.
 */
function medianAgeOf(titles: Item[]): number {
  const ages = titles.map(minAgeOf).sort((one, other) => one - other);
  return ages[Math.floor(ages.length / 2)] ?? 0;
}

export function minAgeOf(item: Item): number {
  switch (item.kind) {
    case 'video':
      return Number(item.rating);
    case 'playlist':
      return medianAgeOf(item.videos);
    case 'season':
      return medianAgeOf(item.episodes);
    case 'series':
      return medianAgeOf(item.seasons);
    case 'event':
      return item.bouts ? MATURE_AGE : (minAgeByChannel.get(item.channelId) ?? 0);
    case 'channel':
      return minAgeByChannel.get(item.id) ?? 0;
    case 'link':
      return 0;
  }
}

function minAgeOfBroadcast({ genre, vodId }: Pick<Programme, 'genre' | 'vodId'>): number {
  const recording = vodId && videoById(vodId);
  return recording ? minAgeOf(recording) : (minAgeByGenre[genre] ?? 0);
}

/**
 * Minimum age for each channel: the highest one of all its programmes, since the viewer's age isn't
 * checked again when the next programme begins.
 */
const minAgeByChannel = new Map<number | undefined, number>(
  channels.map(({ id, runningOrder }) => [
    id,
    Math.max(...runningOrder.flatMap(({ broadcasts }) => broadcasts).map(minAgeOfBroadcast)),
  ]),
);
