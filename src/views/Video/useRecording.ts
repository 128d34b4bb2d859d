import { useEffect, useEffectEvent, useState } from 'react';
import { useAskAgain } from '../../components/useAskAgain';
import type { SessionVideo } from '../../lib/store/video/model';
import { VideoApi } from '../../lib/store/video/playbackInfo';
import { hasStreamInfo, VideoTransformers } from '../../lib/store/video/streams';
import { isBarred } from './access';
import { isOver } from './liveRules';

/** Whether a video can only be played as a recording: an event that is over and that this viewer may watch. */
export const needsRecording = (video: SessionVideo): boolean => isOver(video) && !isBarred(video);

/**
 * Finds out whether an event that is over has a recording. Only the response with its streams tells, so they are
 * requested while the page of the event is shown.
 */
export function useRecording(video: SessionVideo = {}, isAtPage: boolean) {
  const { id, type } = video;
  const [hasRecording, setHasRecording] = useState<boolean>();
  const [isFetching, setFetching] = useState(false);
  const isNeeded = needsRecording(video);
  // The event is on air again, or another video follows.
  if (!isNeeded && hasRecording !== undefined) setHasRecording(undefined);
  const isUnknown = hasRecording === undefined && isNeeded;
  // The recording may be playing already.
  if (isUnknown && hasStreamInfo(video)) setHasRecording(true);
  const isMissing = isAtPage && id !== undefined && isUnknown;

  async function ask() {
    if (id === undefined) return;
    setFetching(true);
    const info = await VideoApi.getPlaybackInfo({ id, type });
    setFetching(false);
    if (info) setHasRecording(hasStreamInfo(VideoTransformers.normalizeStreamData(info)));
  }
  const askNow = useEffectEvent(ask);
  useEffect(() => {
    if (isMissing) askNow();
  }, [isMissing]);
  const [isErrorDue, restartDelay] = useAskAgain({ isMissing, isFetching }, ask);
  return {
    /** Undefined until the service has answered. */
    hasRecording,
    hasFailed: isErrorDue,
    tryAgain() {
      restartDelay();
      void ask();
    },
  };
}
