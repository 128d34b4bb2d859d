import { StreamTypes } from './constants';
import type { PlaybackDetails } from './streamRequests';

/**
 * Returns the stream in the requested format. If the video has none, returns its stream in the other
 * format.
 */
export function getVideoStream(
  { hls, dash, annotations, skipMarkers, ads }: Omit<PlaybackDetails, 'watermark'>,
  requestedType: StreamTypes,
) {
  const streams = { HLS: [hls].flat()[0], DASH: [dash].flat()[0] };
  const { HLS, DASH } = StreamTypes;
  const streamType = [requestedType, HLS, DASH].find((type) => streams[type]?.url) ?? requestedType;
  return {
    streamUrl: streams[streamType]?.url ?? '',
    streamType,
    hls: streams.HLS,
    dash: streams.DASH,
    annotations: annotations ?? { titles: '', thumbnails: '' },
    skipMarkers,
    ads,
  };
}
