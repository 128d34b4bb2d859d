import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../../foundation/values';
import { ContentActions } from '../../../lib/store/content/actions';
import type { Id } from '../../../lib/store/content/model';
import { EContentType, OriginalBucketType } from '../../../lib/store/content/vocabulary';
import { getStore } from '../../../lib/store/core/holder';
import { VideoActions } from '../../../lib/store/video/actions';
import type { SessionVideo } from '../../../lib/store/video/model';
import { type Beacon, createBeacon } from './Beacon';
import { BEACON_ERRORS, type PlaybackErrorMessage } from './playbackAlerts';

/**
 * Reloads a film's saved position for its cards, and the rows of films that the viewer has begun. Calls
 * `callback` after the response with the position.
 */
function refreshProgress(video: Beacon['state']['video'], callback?: (id: Id) => void) {
  if (video?.type !== 'VOD') return;
  const { id, type } = video;
  getStore()?.dispatch(
    ContentActions.fetchContentByIdRequest({
      id,
      type,
      force: true,
      callback: () => callback?.(id),
    }),
  );
  getStore()?.dispatch(ContentActions.renewRowsRequest({ type: OriginalBucketType.VOD_RESUME }));
}

/**
 * Playback stops if two heartbeats are rejected with status 401 within this time, in milliseconds. A
 * single 401 is ignored, because the session may just not have been renewed yet.
 */
const SECOND_REJECTION_PERIOD_MS = 30_000;

let lastHeartbeat: Promise<void> = Promise.resolve();
/** Maximum time for which a page waits for the last heartbeat of a closed player, in milliseconds. */
const LAST_HEARTBEAT_TIMEOUT_MS = 1000;

/**
 * Waits until the service has received the final position of the closed player, up to a time limit.
 * Call this function before loading pages or rows that display the position.
 */
export const waitForLastHeartbeat = () =>
  Promise.race([
    lastHeartbeat,
    new Promise<void>((resolve) => setTimeout(resolve, LAST_HEARTBEAT_TIMEOUT_MS)),
  ]);

/**
 * Sends heartbeats from the moment when a video has streams until the player is closed. Calls
 * `onRejection` once, when the service no longer allows the viewer to watch.
 */
export function useHeartbeat(
  video: SessionVideo,
  onRejection: (message: PlaybackErrorMessage) => void,
) {
  const [beacon] = useState(() => createBeacon());
  const reject = useEffectEvent(onRejection);
  useEffect(() => {
    let isRejected = false;
    let lastRejection = Number.NEGATIVE_INFINITY;
    beacon.updateConfig = {
      onError(error) {
        const message = BEACON_ERRORS[error?.status ?? 0];
        if (!message || isRejected) return;
        if (error.status === 401) {
          const now = performance.now();
          const isNew = now - lastRejection > SECOND_REJECTION_PERIOD_MS;
          lastRejection = now;
          if (isNew) return;
        }
        isRejected = true;
        reject(message);
      },
    };
    beacon.start();
    return () => {
      const { video } = beacon.state;
      // Ignore a rejection of the last heartbeat, because the player is closed.
      beacon.updateConfig = { onError: noop };
      lastHeartbeat = beacon.stop(true).then(() => {
        refreshProgress(video, (id) => getStore()?.dispatch(VideoActions.pollPosition({ id })));
        getStore()?.dispatch(ContentActions.outdateSections());
      });
      beacon.resetState();
    };
  }, [beacon]);

  const start = useEffectEvent(({ id, type, watchProgress = 0 }: SessionVideo) => {
    if (id === undefined) return;
    const { video: previousVideo } = beacon.state;
    // Send the final position of the previous video, whose last heartbeat may be some seconds old.
    if (previousVideo && previousVideo.id !== id)
      beacon.sendImmediate().then(() => refreshProgress(previousVideo));
    beacon.video = { type: type === EContentType.LIVE ? 'LIVE' : 'VOD', id, watchProgress };
    beacon.send();
  });
  const hasStreams = Boolean(video.hls || video.dash);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each video starts once
  useEffect(() => {
    if (hasStreams) start(video);
  }, [hasStreams, video.id]);
  return beacon;
}
