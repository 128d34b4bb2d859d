import { getStore } from '../core/holder';
import {
  findRecentChange,
  storeChange,
  storeEntry,
  withRecentEntries,
} from '../core/recentChanges';
import type { BucketAnswer, SectionAnswer } from './actions';
import type { Id } from './model';
import { ContentSelectors } from './selectors';
import { EContentType, Endpoints } from './vocabulary';

const HISTORY = 'HISTORY';

/**
 * Remembers the position in a film that a heartbeat reports, and that the film is now the latest one in the
 * history. `previous` is the position that the service had before. Returns a function that forgets this.
 */
export function rememberWatchedFilm(id: Id, previous: number, watchProgress: number) {
  const state = getStore()?.getState();
  const film = (state && ContentSelectors.getVideo(state, id)) ?? { id, type: EContentType.VOD };
  const watchedAt = Date.now();
  const undo = [
    // Set `isLasting`: if the film started at an older position, its heartbeats would save that one.
    storeChange({ ...film, watchProgress: previous }, { watchProgress }, { isLasting: true }),
    storeChange(film, { watchedAt }),
    storeEntry(HISTORY, { ...film, watchProgress, watchedAt }, true),
  ];
  return () => undo.forEach((forget) => void forget());
}

/** Returns the position that this device has reported within the last minute, if there is one. */
export const findRecentPosition = (id: Id) =>
  findRecentChange({ id, type: EContentType.VOD }, 'watchProgress');

/** Adds the films that the viewer has just watched to the history if its first page still lacks them. */
export function withRecentHistory(
  answer: SectionAnswer | BucketAnswer,
  address: string,
  isFirstPage: boolean,
): SectionAnswer | BucketAnswer {
  if (address !== Endpoints.HISTORY || !isFirstPage || !('vods' in answer)) return answer;
  const { kept, added } = withRecentEntries(HISTORY, answer.vods ?? [], { address });
  return { ...answer, vods: [...added, ...kept] };
}
