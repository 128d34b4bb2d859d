import { useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { ContentActions } from '../../lib/store/content/actions';
import type { Id } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { type Failure, isGone } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import type { SessionVideo } from '../../lib/store/video/model';
import { pubnubChannels } from '../../realtime/pubnubChannels';
import { WebSocketManager } from '../../realtime/WebSocketManager';

/** The picture of an event that begins needs a moment to arrive; some events begin late. */
const LOOK_AGAIN = 10_000;
const DAY = 24 * 60 * 60 * 1000;

interface Options {
  /** The viewer waits for the event. */
  isAwaited: boolean;
  onBegin(): void;
}

/** Follows a live event: tells when it goes on air. One that goes off air plays to its end. */
export function useLiveFlag(video: SessionVideo = {}, { isAwaited, onBegin }: Options) {
  const { id, type, live, startDate, endDate } = video;
  const isEvent = isContentLive(video);

  useEffect(() => {
    if (!isEvent) return;
    // The message then sets the flag of the item in the store, too.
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

  // An event may be over without having begun, which nothing else would draw.
  const [, redraw] = useReducer((times: number) => times + 1, 0);
  useEffect(() => {
    const wait = (endDate ?? Infinity) - Date.now();
    if (!isAwaited || wait > DAY) return;
    const timer = setTimeout(redraw, wait + 1000);
    return () => clearTimeout(timer);
  }, [isAwaited, endDate]);

  // The message may get lost.
  useEffect(() => {
    const wait = (startDate ?? Infinity) - Date.now();
    // Longer than any timer could be set for, nobody waits here.
    if (!isAwaited || id === undefined || wait > DAY) return;
    const look = () => {
      timer = setTimeout(look, LOOK_AGAIN);
      const callback = (_: boolean, failure?: Failure) => {
        if (failure && isGone(failure)) clearTimeout(timer);
      };
      const request = { id, type, force: true, callback };
      getStore()?.dispatch(ContentActions.fetchContentByIdRequest(request));
    };
    let timer = setTimeout(look, Math.max(wait, 0) + LOOK_AGAIN);
    return () => clearTimeout(timer);
  }, [isAwaited, id, type, startDate]);
}
