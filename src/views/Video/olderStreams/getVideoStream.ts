import { StreamTypes } from './constants';
import type { PlaybackDetails } from './streamRequests';

/** For the older player: the stream of the kind that it asks for, or the other one where that is missing. */
export function getVideoStream(
  { hls, dash, annotations, skipMarkers, ads }: Omit<PlaybackDetails, 'watermark'>,
  asked: StreamTypes,
) {
  const streams = { HLS: [hls].flat()[0], DASH: [dash].flat()[0] };
  const { HLS, DASH } = StreamTypes;
  const streamType = [asked, HLS, DASH].find((type) => streams[type]?.url) ?? asked;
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
