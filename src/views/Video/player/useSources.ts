import { useMemo, useState } from 'react';
import type { SessionVideo } from '../../../lib/store/video/model';
import type { AdConfig } from '../playEntry';
import { getSourceList } from '../source/sourceList';

/**
 * Returns the stream to play and the ones to try after it. When a video gets new streams, starts with
 * the first one again.
 */
export function useSources(video: SessionVideo, adConfig?: AdConfig) {
  const { hls, hlsWidevine, dash } = video;
  // Create the list again only if the streams change. The video is a new object whenever any of its
  // data changes.
  // biome-ignore lint/correctness/useExhaustiveDependencies: other data of the video arrives with the streams
  const sources = useMemo(() => getSourceList(video, adConfig), [hls, hlsWidevine, dash]);
  const [selection, setSelection] = useState({ sources, index: 0 });
  const index = selection.sources === sources ? selection.index : 0;
  return {
    /** The stream to play. Undefined if there are no streams, or while new ones are being requested. */
    source: sources[index],
    /**
     * Whether this device can play one of the streams. Also true until the service has sent the
     * streams, so that no error is displayed too early.
     */
    isPlayable: sources.length > 0 || !(hls || dash),
    hasSingleSource: sources.length === 1,
    /** The streams to try if the current one fails. */
    following: sources.slice(index + 1),
    takeNext: () => setSelection({ sources, index: index + 1 }),
    /** Stops playback until the video gets new streams. */
    waitForNew: () => setSelection({ sources, index: sources.length }),
  };
}
