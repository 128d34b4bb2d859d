import { useEffect, useRef } from 'react';
import { ContentActions } from '../../lib/store/content/actions';
import type { Id } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { getStore } from '../../lib/store/core/holder';
import { VideoActions } from '../../lib/store/video/actions';
import type { SessionVideo } from '../../lib/store/video/model';
import { pubnubChannels } from '../../realtime/pubnubChannels';
import { WebSocketManager } from '../../realtime/WebSocketManager';

/** The picture of an event that begins needs a moment to arrive; some events begin late. */
const LOOK_AGAIN = 10_000;
const DAY = 24 * 60 * 60 * 1000;

/** A live event has other streams, or none, once it goes on air or off. */
export function useLiveFlag(sessionId: Id, video: SessionVideo = {}) {
  const { id, type, live, startDate } = video;
  const isEvent = isContentLive(video);

  useEffect(() => {
    if (!isEvent) return;
    // The message then sets the flag of the item in the store, too.
    const channels = Object.keys(pubnubChannels.liveWithHandlers());
    WebSocketManager.addEventListeners(channels, (event: Id) => event === id);
    return () => WebSocketManager.removeEventListeners(channels);
  }, [isEvent, id]);

  const before = useRef({ id, live });
  useEffect(() => {
    const last = before.current;
    before.current = { id, live };
    if (!isEvent || last.id !== id || live !== !last.live) return;
    getStore()?.dispatch(VideoActions.reloadVideoSessionRequest({ sessionId }));
  }, [sessionId, isEvent, id, live]);

  // The message may get lost.
  const isAwaited = isEvent && !live;
  useEffect(() => {
    const wait = (startDate ?? Infinity) - Date.now();
    // Longer than any timer could be set for, nobody waits here.
    if (!isAwaited || id === undefined || wait > DAY) return;
    const look = () => {
      getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ id, type, force: true }));
      timer = setTimeout(look, LOOK_AGAIN);
    };
    let timer = setTimeout(look, Math.max(wait, 0) + LOOK_AGAIN);
    return () => clearTimeout(timer);
  }, [isAwaited, id, type, startDate]);
}
