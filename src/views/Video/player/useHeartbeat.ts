import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../../foundation/values';
import { ContentActions } from '../../../lib/store/content/actions';
import { EContentType, OriginalBucketType } from '../../../lib/store/content/vocabulary';
import { getStore } from '../../../lib/store/core/holder';
import type { SessionVideo } from '../../../lib/store/video/model';
import { type Beacon, createBeacon } from './Beacon';
import { BEACON_ERRORS, type PlaybackErrorMessage } from './playbackAlerts';

/** Cards of the video show how far the viewer has come, and so do the rows of what he began. */
function showProgress(video: Beacon['state']['video']) {
  if (video?.type !== 'VOD') return;
  const { id, type } = video;
  getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ id, type, force: true }));
  getStore()?.dispatch(ContentActions.renewRowsRequest({ type: OriginalBucketType.VOD_RESUME }));
}

/** The session may just not have been renewed yet: only a second answer in this time says that it is over. */
const DOUBT = 30_000;

let lastHeard: Promise<void> = Promise.resolve();
/** How long a page waits for it, in milliseconds. */
const PATIENCE = 1000;

/** Settles once the service knows how far the viewer has come: before, it would describe an older state. */
export const progressIsKnown = () =>
  Promise.race([lastHeard, new Promise<void>((resolve) => setTimeout(resolve, PATIENCE))]);

/**
 * Tells the service what is watched and how far, from the first streams until the player is left.
 * The service may refuse, once for all.
 */
export function useHeartbeat(
  video: SessionVideo,
  onRefusal: (message: PlaybackErrorMessage) => void,
) {
  const [beacon] = useState(() => createBeacon());
  const refuse = useEffectEvent(onRefusal);
  useEffect(() => {
    let isRefused = false;
    let lastDoubt = Number.NEGATIVE_INFINITY;
    beacon.updateConfig = {
      onError(error) {
        const message = BEACON_ERRORS[error?.status ?? 0];
        if (!message || isRefused) return;
        if (error.status === 401) {
          const now = performance.now();
          const isNew = now - lastDoubt > DOUBT;
          lastDoubt = now;
          if (isNew) return;
        }
        isRefused = true;
        refuse(message);
      },
    };
    beacon.start();
    return () => {
      const { video } = beacon.state;
      // Nobody is there any more who could be refused.
      beacon.updateConfig = { onError: noop };
      lastHeard = beacon.stop(true).then(() => {
        showProgress(video);
        getStore()?.dispatch(ContentActions.outdateSections());
      });
      beacon.resetState();
    };
  }, [beacon]);

  const begin = useEffectEvent(({ id, type, watchProgress = 0 }: SessionVideo) => {
    if (id === undefined) return;
    const { video: last } = beacon.state;
    // The viewer may have gone on long after its last heartbeat.
    if (last && last.id !== id) beacon.sendImmediate().then(() => showProgress(last));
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
