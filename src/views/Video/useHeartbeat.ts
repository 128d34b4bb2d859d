import { useEffect, useEffectEvent, useState } from 'react';
import { EContentType } from '../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../lib/store/video/model';
import { createBeacon } from './Beacon';
import { BEACON_ERRORS, type PlaybackErrorMessage } from './playbackAlerts';

/**
 * Tells the platform what is watched and how far, from the first streams until the player is left.
 * The platform may refuse, once for all.
 */
export function useHeartbeat(
  video: SessionVideo,
  onRefusal: (message: PlaybackErrorMessage) => void,
) {
  const [beacon] = useState(() => createBeacon());
  const refuse = useEffectEvent(onRefusal);
  useEffect(() => {
    let isRefused = false;
    beacon.updateConfig = {
      onError(error) {
        const message = BEACON_ERRORS[error?.status ?? 0];
        if (!message || isRefused) return;
        isRefused = true;
        refuse(message);
      },
    };
    beacon.start();
    return () => {
      // What is answered to the last one is of no use to anybody.
      beacon.updateConfig = { onError: () => {} };
      beacon.stop(true);
      beacon.resetState();
    };
  }, [beacon]);

  const begin = useEffectEvent(({ id, type, watchProgress = 0 }: SessionVideo) => {
    if (id === undefined) return;
    beacon.video = { type: type === EContentType.LIVE ? 'LIVE' : 'VOD', id, watchProgress };
    beacon.send();
  });
  const hasStreams = Boolean(video.hls || video.dash);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each video begins once
  useEffect(() => {
    if (hasStreams) begin(video);
  }, [hasStreams, video.id]);
  return beacon;
}
