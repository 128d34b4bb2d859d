/*
 * Gathers the titles from their lists and indexes them by id when the module loads. A search by
 * kind picks the matching finder and hands the id on. Events have no index here, because their
 * finder works them out from the number. Only the finders' own keys count as kinds, so "toString"
 * finds nothing instead of an inherited function.
 */
import { eventById } from './events';
import { fighters } from './fixtures/fighters';
import { links } from './links';
import type { Item } from './model';
import { broadcasters } from './rights';
import { episodesOf } from './series/series';
import { channels, films, playlists, series } from './titles';
import { unlisted } from './unlisted';

export const seasons = series.flatMap((one) => one.seasons);

/** All films and episodes. Unlisted videos aren't included. */
export const videos = [...films, ...series.flatMap(episodesOf)];

function byId<T extends { id: number }>(all: readonly T[]) {
  // The keys are strings, so 1301 and "1301" find the same entry. If two entries share an id, the
  // later one wins.
  const index = new Map(all.map((one) => [String(one.id), one]));
  return (id: string | number) => index.get(String(id));
}

/**
 * Unlisted videos can be found by id, although the list of videos leaves them out.
 */
export const videoById = byId([...videos, ...unlisted]);
export const seriesById = byId(series);
export const seasonById = byId(seasons);
export const playlistById = byId(playlists);
export const channelById = byId(channels);
const linkById = byId(links);
export const fighterById = byId(fighters);
export const broadcasterById = byId(broadcasters);

const finders: Record<Item['kind'], (id: string | number) => Item | undefined> = {
  video: videoById,
  series: seriesById,
  season: seasonById,
  playlist: playlistById,
  channel: channelById,
  event: eventById,
  link: linkById,
};

/** Returns the title with this kind and id, such as "video" and "1001". URLs of images contain both. */
export const findTitle = (kind: string, id: string): Item | undefined =>
  Object.hasOwn(finders, kind) ? finders[kind as Item['kind']](id) : undefined;
