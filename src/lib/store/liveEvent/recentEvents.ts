import type { ContentMap } from '../content/ContentMap';
import type { Id } from '../content/model';
import { liveKeyOf } from '../content/normalise';
import { EContentType } from '../content/vocabulary';
import { storeChange, storeEntry, withRecentEntries } from '../core/recentChanges';
import type { LiveEventsAnswer } from './actions';
import { renewLiveEvents } from './renewal';

const LIVE_EVENTS = 'LIVE_EVENTS';
const type = EContentType.LIVE;

/** Remembers that an event has gone on air or has ended, so that older responses don't undo this. */
export const rememberLive = (id: Id, live: boolean) =>
  // Responses can alternate, and a single older one would stop the event or start it again.
  storeChange({ id, type, live: !live }, { live }, { isLasting: true });

/** Stored events whose data is older than a message about their end. */
const outdatedEvents = new WeakSet<object>();

/** Whether a message has reported the end of an event since its data was stored. */
export const isOutdatedEvent = (event: object) => outdatedEvents.has(event);

/**
 * Remembers a message about the start or the end of an event, also for the list of all live events. `contents`
 * are the stored items. Of these, messages only update the event in the player.
 */
export function rememberLiveEvent(id: Id, live: boolean, contents: ContentMap) {
  rememberLive(id, live);
  storeEntry(LIVE_EVENTS, { id, type }, live);
  const event = contents.get(liveKeyOf(id));
  if (event && live) outdatedEvents.delete(event);
  else if (event) outdatedEvents.add(event);
}

/**
 * Corrects a list of live events that is older than the messages about them. Events that aren't in `contents`
 * are not added: the service may hide them from this viewer.
 */
export function withRecentEvents(answer: LiveEventsAnswer, contents: ContentMap): LiveEventsAnswer {
  const { totalPages, totalResults = 0 } = answer;
  const events = answer.events ?? [];
  const { kept, added } = withRecentEntries(LIVE_EVENTS, events);
  const begun = added.flatMap(({ id }) => {
    const event = contents.get(liveKeyOf(id));
    // If there are further pages, the event may be on one of them. If the store only contains the `live` flag
    // of a message, the event has no id yet.
    return totalPages > 1 || event?.id === undefined ? [] : { ...event, live: true };
  });
  const endedCount = events.length - kept.length;
  if (endedCount === 0 && begun.length === 0) return answer;
  // The list is older than a message, so it may lack other events as well.
  if (endedCount > 0) renewLiveEvents();
  // With further pages, an event that has begun is missing in the list, but it counts.
  const change = totalPages > 1 ? 0 : begun.length - endedCount;
  return { ...answer, events: [...kept, ...begun], totalResults: totalResults + change };
}
