import { useEffect, useEffectEvent, useState } from 'react';
import { useRetry } from '../../components/useRetry';
import type { Id } from '../../lib/store/content/model';
import type { SessionVideo } from '../../lib/store/video/model';
import { VideoApi } from '../../lib/store/video/playbackInfo';
import { hasStreamInfo, VideoTransformers } from '../../lib/store/video/streams';
import { isRestricted } from './access';
import { isOver } from './liveRules';

/**
 * Whether a video can only be played as a recording: the event is over, and this viewer may watch it.
 */
export const needsRecording = (video: SessionVideo): boolean =>
  isOver(video) && !isRestricted(video);

/**
 * Checks whether an event that is over has a recording, by requesting its streams while its page is
 * displayed.
 */
export function useRecording(video: SessionVideo = {}, isPageVisible: boolean) {
  const { id, type } = video;
  // Store the results by id, because the player may continue with another event.
  const [results, setResults] = useState<Record<Id, boolean | undefined>>({});
  const hasRecording = id === undefined ? undefined : results[id];
  const setHasRecording = (isFound?: boolean) =>
    id !== undefined && setResults((others) => ({ ...others, [id]: isFound }));
  const [isFetching, setFetching] = useState(false);
  const isNeeded = needsRecording(video);
  // Forget the result when no recording is needed anymore, for example because the event is on air
  // again.
  if (!isNeeded && hasRecording !== undefined) setHasRecording(undefined);
  const isUnknown = hasRecording === undefined && isNeeded;
  // If the video already has streams, there is a recording, and the service doesn't have to be asked.
  if (isUnknown && hasStreamInfo(video)) setHasRecording(true);
  const isMissing = isPageVisible && id !== undefined && isUnknown;

  async function fetchStreams() {
    if (id === undefined) return;
    setFetching(true);
    const info = await VideoApi.getPlaybackInfo({ id, type });
    setFetching(false);
    if (info) setHasRecording(hasStreamInfo(VideoTransformers.normalizeStreamData(info)));
  }
  const fetchNow = useEffectEvent(fetchStreams);
  // biome-ignore lint/correctness/useExhaustiveDependencies: request the streams of each event
  useEffect(() => {
    if (isMissing) fetchNow();
  }, [isMissing, id]);
  const [isErrorDue, restartDelay] = useRetry({ isMissing, isFetching }, fetchStreams);
  return {
    /** Undefined until the service has responded, and for videos that need no recording. */
    hasRecording,
    hasFailed: isErrorDue,
    tryAgain() {
      restartDelay();
      void fetchStreams();
    },
  };
}
