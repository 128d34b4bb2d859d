import { useEffect, useRef } from 'react';
import type { Id } from '../../lib/store/content/model';
import { getIsUpcomingEvent } from '../../lib/store/content/playback';
import { isContentLive } from '../../lib/store/content/predicates';
import { getStore } from '../../lib/store/core/holder';
import { VideoActions } from '../../lib/store/video/actions';
import type { SessionVideo } from '../../lib/store/video/model';
import { pubnubChannels } from '../../realtime/pubnubChannels';
import { WebSocketManager } from '../../realtime/WebSocketManager';

const DAY = 24 * 60 * 60 * 1000;

const reload = (sessionId: Id) =>
  getStore()?.dispatch(VideoActions.reloadVideoSessionRequest({ sessionId }));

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
    if (isEvent && last.id === id && live === !last.live) reload(sessionId);
  }, [sessionId, isEvent, id, live]);

  const isUpcoming = getIsUpcomingEvent(type, live, startDate);
  useEffect(() => {
    const wait = (startDate ?? Infinity) - Date.now();
    // Longer than any timer could be set for, nobody waits here.
    if (!isUpcoming || wait > DAY) return;
    const timer = setTimeout(() => reload(sessionId), wait);
    return () => clearTimeout(timer);
  }, [sessionId, isUpcoming, startDate]);
}
