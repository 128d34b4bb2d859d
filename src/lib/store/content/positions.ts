import { findRecentChange, storeChange } from '../core/recentChanges';
import type { Id } from './model';
import { EContentType } from './vocabulary';

const createRecord = (id: Id, watchProgress?: number) => ({
  id,
  type: EContentType.VOD,
  watchProgress,
});

/**
 * Remembers the position in a film that a heartbeat reports, so that older responses don't undo it.
 * `previous` is the position that the service had before. Returns a function that forgets the new one.
 */
export const rememberPosition = (id: Id, previous: number, watchProgress: number) =>
  // Set `isLasting`: if the film started at an older position, its heartbeats would save that one.
  storeChange(createRecord(id, previous), { watchProgress }, { isLasting: true });

/** Returns the position that this device has reported within the last minute, if there is one. */
export const findRecentPosition = (id: Id) => findRecentChange(createRecord(id), 'watchProgress');
