import { useMemo, useState } from 'react';
import type { SessionVideo } from '../../../lib/store/video/model';
import type { AdConfig } from '../playEntry';
import { getSourceList } from '../source/sourceList';

/** The streams of a video and which of them plays. New streams begin with the first one again. */
export function useSources(video: SessionVideo, adConfig?: AdConfig) {
  const { hls, hlsWidevine, dash } = video;
  // The record is another one whenever anything about the video changes; its streams are not.
  // biome-ignore lint/correctness/useExhaustiveDependencies: what else it reads comes with the streams
  const sources = useMemo(() => getSourceList(video, adConfig), [hls, hlsWidevine, dash]);
  const [tried, setTried] = useState({ sources, place: 0 });
  const place = tried.sources === sources ? tried.place : 0;
  return {
    /** Nothing while there is none, or while new ones are awaited. */
    source: sources[place],
    /** There are streams, but none for this set. */
    isPlayable: sources.length > 0 || !(hls || dash),
    isOnlyOne: sources.length === 1,
    /** Those that are tried if this one fails. */
    following: sources.slice(place + 1),
    takeNext: () => setTried({ sources, place: place + 1 }),
    /** Plays nothing until there are new streams. */
    awaitNew: () => setTried({ sources, place: sources.length }),
  };
}
