import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../../foundation/values';
import { ContentActions } from '../../../lib/store/content/actions';
import { EContentType } from '../../../lib/store/content/vocabulary';
import { getStore } from '../../../lib/store/core/holder';
import type { SessionVideo } from '../../../lib/store/video/model';
import { type Beacon, createBeacon } from './Beacon';
import { BEACON_ERRORS, type PlaybackErrorMessage } from './playbackAlerts';

/** Cards of the video show how far the viewer has come. */
function showProgress(video: Beacon['state']['video']) {
  if (video?.type !== 'VOD') return;
  const { id, type } = video;
  getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ id, type, force: true }));
}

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
      const { video } = beacon.state;
      // Nobody is there any more who could be refused.
      beacon.updateConfig = { onError: noop };
      beacon.stop(true).then(() => showProgress(video));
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
