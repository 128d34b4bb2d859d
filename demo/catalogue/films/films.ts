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

/** Genres by turns, and never the same scene on two neighbouring cards if it can be helped. */
export function mixed(some: Video[]): Video[] {
  const waiting = some.toSorted((one, other) => (one.id % 100) - (other.id % 100));
  const row: Video[] = [];
  while (waiting.length > 0) {
    const next = waiting.findIndex(({ art }) => art.scene !== row.at(-1)?.art.scene);
    row.push(...waiting.splice(Math.max(next, 0), 1));
  }
  return row;
}

export const tagged = (tag: string): Video[] =>
  mixed(films.filter(({ tags }) => tags?.includes(tag)));
