import { getStore } from '../core/holder';
import type { Cursor } from '../core/paging';
import {
  findRecentChange,
  storeChange,
  storeEntry,
  withRecentEntries,
} from '../core/recentChanges';
import type { BucketAnswer, SectionAnswer } from './actions';
import type { ContentItem, Id } from './model';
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
  const { duration = Infinity } = film;
  // Set `isLasting`: if the film started at an older position, its heartbeats would save that one.
  const store = (before: number, now: number) =>
    storeChange({ ...film, watchProgress: before }, { watchProgress: now }, { isLasting: true });
  const undo = [
    storeEntry(HISTORY, { ...film, watchProgress, watchedAt: Date.now() }, true),
    store(previous, watchProgress),
    // If only the credits are left, the service may save the end of the film instead of the position.
    ...(watchProgress > 0.95 * duration ? [store(watchProgress, duration)] : []),
  ];
  return () => undo.reverse().forEach((forget) => void forget());
}

/** Returns the position that this device has reported within the last minute, if there is one. */
export const findRecentPosition = (id: Id) =>
  findRecentChange({ id, type: EContentType.VOD }, 'watchProgress');

/**
 * Moves the films that the viewer has just watched to the start of the history, if its first page still
 * lacks them or contains them with an earlier time.
 */
export function withRecentHistory(
  answer: SectionAnswer | BucketAnswer,
  path: string,
  lastSeen?: Cursor,
): SectionAnswer | BucketAnswer {
  if (path !== Endpoints.HISTORY || lastSeen || !('vods' in answer)) return answer;
  const vods = answer.vods ?? [];
  const { added: watchedFilms } = withRecentEntries<ContentItem>(HISTORY, []);
  const outdated = watchedFilms.flatMap(({ watchedAt = 0, ...film }) => {
    const sent = vods.find((video) => video?.id === film.id);
    const isOutdated = new Date(sent?.watchedAt ?? 0) < new Date(watchedAt);
    return isOutdated ? { ...film, ...sent, watchedAt } : [];
  });
  const others = vods.filter((video) => !outdated.some(({ id }) => id === video?.id));
  return { ...answer, vods: [...outdated, ...others] };
}
