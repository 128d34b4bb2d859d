import type { ContentItem, Id } from '../content/model';
import { EContentType } from '../content/vocabulary';
import { storeChange, storeEntry, withRecentEntries } from '../core/recentChanges';
import type { LiveEventsAnswer } from './actions';

const LIVE_EVENTS = 'LIVE_EVENTS';
const type = EContentType.LIVE;

/** Remembers that an event has gone on air or has ended, so that older responses don't undo this. */
export const rememberLive = (id: Id, live: boolean) =>
  // Responses can alternate, and a single older one would stop the event or start it again.
  storeChange({ id, type, live: !live }, { live }, { isLasting: true });

/** Does the same as `rememberLive`, also for the list of all live events. */
export function rememberLiveEvent(id: Id, live: boolean) {
  rememberLive(id, live);
  storeEntry(LIVE_EVENTS, { id, type }, live);
}

/**
 * Corrects a list of live events that is older than the messages about them. `getEvent` returns the data of
 * an event that the list lacks.
 */
export async function withRecentEvents(
  answer: LiveEventsAnswer,
  getEvent: (event: { id: Id; type: string }) => Promise<ContentItem | undefined>,
): Promise<LiveEventsAnswer> {
  const { totalPages, totalResults = 0 } = answer;
  const events = answer.events ?? [];
  const { kept, added } = withRecentEntries(LIVE_EVENTS, events);
  // If there are further pages, a missing event may be on one of them.
  const missing = totalPages > 1 ? [] : await Promise.all(added.map(getEvent));
  const begun = missing.filter((event) => event !== undefined);
  if (kept.length === events.length && begun.length === 0) return answer;
  return {
    ...answer,
    events: [...kept, ...begun],
    totalResults: totalResults - (events.length - kept.length) + begun.length,
  };
}
