import { getStore } from '../core/holder';
import { storeChange, storeEntry, withRecentEntries } from '../core/recentChanges';
import type { BucketAnswer, SectionAnswer } from './actions';
import type { Id } from './model';
import { ContentSelectors } from './selectors';
import { Endpoints } from './vocabulary';

const HISTORY = 'HISTORY';

/**
 * Remembers that the viewer is watching a film, which is now the latest one in the history. Call it
 * after each heartbeat that the service has accepted.
 */
export function rememberWatchedFilm(id: Id) {
  const state = getStore()?.getState();
  const film = state && ContentSelectors.getVideo(state, id);
  if (!film) return;
  const watchedAt = Date.now();
  storeChange(film, { watchedAt });
  storeEntry(HISTORY, { ...film, watchedAt }, true);
}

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
