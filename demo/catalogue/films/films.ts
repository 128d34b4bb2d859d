/*
 * Joins the films of all genres into one list and picks those with a certain tag, reordered so
 * that a row doesn't show one genre after another.
 */
import type { Video } from '../model';
import { comedy } from './comedy';
import { documentaries } from './documentaries';
import { drama } from './drama';
import { food } from './food';
import { kids } from './kids';
import { music } from './music';
import { nature } from './nature';
import { news } from './news';
import { sport } from './sport';
import { thrillers } from './thrillers';

export const films: Video[] = [
  ...drama,
  ...thrillers,
  ...comedy,
  ...documentaries,
  ...nature,
  ...food,
  ...music,
  ...kids,
  ...sport,
  ...news,
];

/**
 * Sorts videos so that their genres alternate, and that neighbouring cards show different scenes where
 * possible.
 */
export function mixGenres(videos: Video[]): Video[] {
  // Within a genre the last two digits count the films, so 1301, 1501 and 1601 all come before
  // 1302.
  const remaining = videos.toSorted((one, other) => (one.id % 100) - (other.id % 100));
  const row: Video[] = [];
  while (remaining.length > 0) {
    const next = remaining.findIndex(({ art }) => art.scene !== row.at(-1)?.art.scene);
    // If only films with the previous scene are left, the index is -1. The first of them is taken
    // then, whereas splice would count -1 from the end.
    row.push(...remaining.splice(Math.max(next, 0), 1));
  }
  return row;
}

export const filmsWithTag = (tag: string): Video[] =>
  mixGenres(films.filter(({ tags }) => tags?.includes(tag)));
