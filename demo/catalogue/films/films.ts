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

/** One of each genre in turn, so that neighbours in a row differ. */
export const mixed = (some: Video[]): Video[] =>
  some.toSorted((one, other) => (one.id % 100) - (other.id % 100));

export const tagged = (tag: string): Video[] =>
  mixed(films.filter(({ tags }) => tags?.includes(tag)));
