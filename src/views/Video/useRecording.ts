import { useEffect, useEffectEvent, useState } from 'react';
import { useAskAgain } from '../../components/useAskAgain';
import type { SessionVideo } from '../../lib/store/video/model';
import { VideoApi } from '../../lib/store/video/playbackInfo';
import { hasStreamInfo, VideoTransformers } from '../../lib/store/video/streams';
import { isBarred } from './access';
import { isOver } from './liveRules';

/** Whether a title is an event that this viewer could watch, and that is over: it needs a recording. */
export const needsRecording = (video: SessionVideo): boolean => isOver(video) && !isBarred(video);

/**
 * Finds out whether an event that is over can still be watched, which only the answer with its streams
 * tells. The streams are requested while the viewer is at the event's page.
 */
export function useRecording(video: SessionVideo = {}, isAtPage: boolean) {
  const { id, type } = video;
  const [hasRecording, setHasRecording] = useState<boolean>();
  const [isFetching, setFetching] = useState(false);
  const isNeeded = needsRecording(video);
  // It has come back on air, or another video follows it.
  if (!isNeeded && hasRecording !== undefined) setHasRecording(undefined);
  const isUnknown = hasRecording === undefined && isNeeded;
  // It may play already.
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
