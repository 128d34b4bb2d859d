import { useEffect, useEffectEvent, useReducer, useRef, useState } from 'react';
import { everySecond } from '../../components/everySecond';
import { randomDelay, startDelay } from '../../foundation/timing';
import { ContentActions } from '../../lib/store/content/actions';
import type { Id } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { type Failure, isNotFound } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { findRecentChange } from '../../lib/store/core/recentChanges';
import { isOutdatedEvent, rememberLive } from '../../lib/store/liveEvent/recentEvents';
import type { SessionVideo } from '../../lib/store/video/model';
import { pubnubChannels } from '../../realtime/pubnubChannels';
import { WebSocketManager } from '../../realtime/WebSocketManager';
import { shouldShowInterstitial } from './liveRules';

/** Time between two requests for an event that should have begun, in milliseconds. */
const REQUEST_INTERVAL_MS = 10_000;
const MINUTE_MS = 60_000;
/**
 * Time after the scheduled start of an event, in milliseconds, within which it may just have gone on air:
 * events can be late.
 */
const MAX_LATENESS_MS = 10 * MINUTE_MS;

/** The events whose start was remembered when their page was opened. */
const openedEvents = new Set<Id>();

interface Options {
  /** Whether the viewer waits for the event to begin. */
  isAwaited: boolean;
  /**
   * Whether the data in the Redux store may be older than the page. If it lacks the `live` flag of an event
   * whose start time has passed, the event may have been on air before the page was opened.
   */
  isOutdated: boolean;
  /** Called when the event has been loaded again while the viewer waits. */
  onUpdate(): void;
  /** Called when the event goes on air. */
  onStart(): void;
}

/**
 * Remembers when the displayed event goes on air or ends, so that older responses neither end it nor start
 * it again. Real-time messages about this may be missing.
 */
function useLiveMemory(video: SessionVideo) {
  const { id, type, live = false, hasEnded = false, startDate = 0, endDate = Infinity } = video;
  const last = useRef<Pick<SessionVideo, 'id' | 'live'>>({});
  const remember = useEffectEvent(() => {
    const hasChanged = last.current.id === id && last.current.live !== live;
    last.current = { id, live };
    if (id === undefined || !isContentLive({ type })) return;
    // Don't remember a start or an end again: the latest responses may be older, and contain it only because
    // it is remembered.
    if (findRecentChange({ id, type }, 'live')) return;
    // The event may have gone on air shortly before the viewer opened it. Don't assume this in the following
    // cases, because the event would seem to be on air for another minute after its end:
    // - before its scheduled start, when it may have been on air for a rehearsal
    // - shortly before its scheduled end
    // - if a message has reported its end
    // - if it was assumed before
    const now = Date.now();
    const latestTime = Math.min(startDate + MAX_LATENESS_MS, endDate - MINUTE_MS);
    const isRecent = startDate <= now && now < latestTime;
    const isNew = isRecent && !isOutdatedEvent(video) && !openedEvents.has(id);
    if (live && isNew) openedEvents.add(id);
    if (live ? hasChanged || isNew : hasChanged && hasEnded) rememberLive(id, live);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the start and the end are remembered
  useEffect(() => remember(), [id, live]);
}

/**
 * Keeps the `live` flag of an event in the Redux store up to date, and calls `onStart` when the event
 * goes on air. Returns true in the render before this call.
 */
export function useLiveFlag(video: SessionVideo = {}, options: Options) {
  const { isAwaited, isOutdated, onUpdate, onStart } = options;
  const { id, type, live, startDate, endDate } = video;
  // A channel may have no start time. If the viewer can choose how to start it, treat it as on air already:
  // otherwise it would start live by itself.
  const startTime = startDate ?? (shouldShowInterstitial(video) ? 0 : Infinity);
  const isEvent = isContentLive(video);
  useLiveMemory(video);

  useEffect(() => {
    if (!isEvent) return;
    // Register this event for the PubNub channels of live events, so that their messages update its
    // `live` flag in the Redux store.
    const channels = Object.keys(pubnubChannels.liveWithHandlers());
    WebSocketManager.addEventListeners(channels, (event: Id) => event === id);
    return () => WebSocketManager.removeEventListeners(channels);
  }, [isEvent, id]);

  /** Id of the event if, as far as the client knows, it isn't on air yet. */
  const [upcomingId, setUpcomingId] = useState<Id>();
  const isBeginning = isEvent && live === true && upcomingId === id;
  const start = useEffectEvent(onStart);
  useEffect(() => {
    if (isBeginning) start();
    const isUpcoming = live === false || (!live && (!isOutdated || Date.now() < startTime));
    setUpcomingId(isUpcoming ? id : undefined);
  }, [isBeginning, id, live, startTime, isOutdated]);

  const update = useEffectEvent(onUpdate);
  const [, rerender] = useReducer((renders: number) => renders + 1, 0);
  // Check the event's times every second, because the message that the event begins may get lost. Don't
  // use one long timer, which would stop while the device is in standby.
  useEffect(() => {
    if (!isAwaited || id === undefined) return;
    // Spread the requests of all devices that wait for this event.
    const firstDelay = REQUEST_INTERVAL_MS / 2 + randomDelay(REQUEST_INTERVAL_MS);
    let isRequestDue = startDelay(firstDelay);
    return everySecond(() => {
      // Update the page when the end time has passed: the service sends no message about an event that
      // never began.
      if (Date.now() > (endDate ?? Infinity)) rerender();
      // Send the first request some seconds after the start time, because the event's stream needs a
      // moment to arrive.
      if (Date.now() < (startDate ?? Infinity) + firstDelay || !isRequestDue()) return;
      isRequestDue = startDelay(REQUEST_INTERVAL_MS);
      const callback = (isLoaded: boolean, failure?: Failure) => {
        if (isLoaded) update();
        if (failure && isNotFound(failure)) isRequestDue = () => false;
      };
      const request = { id, type, force: true, callback };
      getStore()?.dispatch(ContentActions.fetchContentByIdRequest(request));
    });
  }, [isAwaited, id, type, startDate, endDate]);
  return isBeginning;
}
