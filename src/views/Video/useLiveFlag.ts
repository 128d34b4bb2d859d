import { useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { everySecond } from '../../components/everySecond';
import { startDelay } from '../../foundation/timing';
import { ContentActions } from '../../lib/store/content/actions';
import type { Id } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { type Failure, isNotFound } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import type { SessionVideo } from '../../lib/store/video/model';
import { pubnubChannels } from '../../realtime/pubnubChannels';
import { WebSocketManager } from '../../realtime/WebSocketManager';

/**
 * Time between two requests for an event that should have begun, and between its start and the first of them.
 * Its stream needs a moment to arrive, and some events begin late.
 */
const REQUEST_INTERVAL_MS = 10_000;

interface Options {
  /** Whether the viewer waits for the event to begin. */
  isAwaited: boolean;
  /** Called when the event goes on air. */
  onBegin(): void;
}

/** Keeps the live flag of an event up to date. An event that goes off air plays to its end. */
export function useLiveFlag(video: SessionVideo = {}, { isAwaited, onBegin }: Options) {
  const { id, type, live, startDate, endDate } = video;
  const isEvent = isContentLive(video);

  useEffect(() => {
    if (!isEvent) return;
    // Handle the messages about this event: their handlers set the flag of its item in the store.
    const channels = Object.keys(pubnubChannels.liveWithHandlers());
    WebSocketManager.addEventListeners(channels, (event: Id) => event === id);
    return () => WebSocketManager.removeEventListeners(channels);
  }, [isEvent, id]);

  const before = useRef({ id, live });
  const begin = useEffectEvent(onBegin);
  useEffect(() => {
    const last = before.current;
    before.current = { id, live };
    if (isEvent && last.id === id && last.live === false && live) begin();
  }, [isEvent, id, live]);

  // The message that the event begins may get lost, and there is none for an event that is over without having
  // begun. Compare the times every second: a longer timer stops while the device is in standby.
  const [, rerender] = useReducer((renders: number) => renders + 1, 0);
  useEffect(() => {
    if (!isAwaited || id === undefined) return;
    let isRequestDue = startDelay(REQUEST_INTERVAL_MS);
    return everySecond(() => {
      if (Date.now() > (endDate ?? Infinity)) rerender();
      if (Date.now() < (startDate ?? Infinity) + REQUEST_INTERVAL_MS || !isRequestDue()) return;
      isRequestDue = startDelay(REQUEST_INTERVAL_MS);
      const callback = (_: boolean, failure?: Failure) => {
        if (failure && isNotFound(failure)) isRequestDue = () => false;
      };
      const request = { id, type, force: true, callback };
      getStore()?.dispatch(ContentActions.fetchContentByIdRequest(request));
    });
  }, [isAwaited, id, type, startDate, endDate]);
}
