import { keptForViewers } from './core/world';

/** What each viewer did, by the ids of the titles. */
export const favouritesOf = keptForViewers(() => new Set<number>());
export const favouriteChannelsOf = keptForViewers(() => new Set<number>());
export const progressOf = keptForViewers(
  () => new Map<number, { seconds: number; watchedAt: number }>(),
);
