import { readTrack } from '../../../foundation/webVtt';
import { ContentApi } from '../../../lib/store/content/api';
import type { ContentItem, Id } from '../../../lib/store/content/model';
import { EContentType } from '../../../lib/store/content/vocabulary';
import { api, dataOf } from '../../../lib/store/core/api';
import type { UpNextAnswer } from '../../../lib/store/upNext/actions';
import {
  IncludePlaybackDetailsType,
  type StreamInfo,
  type StreamSource,
} from '../../../lib/store/video/model';
import { fetchPlaybackDetails, withDvr } from '../../../lib/store/video/playbackInfo';

/** Identifies a video. A live event can also be identified by its sport, property and tournament. */
export interface StreamParams {
  eventId: Id;
  sportId?: Id;
  propertyId?: Id;
  tournamentId?: Id;
}

interface StreamAnswer {
  playerUrlCallback: string;
}

/**
 * The streams of a video and related data. If a format has several sources, only the first one is used.
 */
export interface PlaybackDetails extends Pick<StreamInfo, 'ads' | 'annotations' | 'watermark'> {
  hlsUrl?: string;
  hls?: StreamSource | StreamSource[];
  dash?: StreamSource | StreamSource[];
  skipMarkers?: object[];
}

// Only the previous web player uses the requests in this file. The current player reads its streams
// from the Redux store.
export const getLive = (params: StreamParams) =>
  dataOf(api.get<StreamAnswer>('/stream', { queryParams: { ...params } }));

export const getVod = ({ eventId }: StreamParams) =>
  dataOf(api.get<StreamAnswer>(`/stream/vod/${encodeURIComponent(eventId)}`, { version: 'v3' }));

const createInfoRequest =
  (type: EContentType) =>
  ({ eventId }: StreamParams): Promise<ContentItem> =>
    ContentApi.getById({
      id: eventId,
      type,
      includePlaybackDetails: IncludePlaybackDetailsType.URL,
    });
export const getLiveInfo = createInfoRequest(EContentType.LIVE);
export const getVodInfo = createInfoRequest(EContentType.VOD);

/**
 * Requests the stream URLs of a video from its callback URL. Replaces HTTP with HTTPS, because the
 * callback URL contains a secret ticket.
 */
export const getVideoUrl = (url: string) =>
  fetchPlaybackDetails<PlaybackDetails>(withDvr(url.replace(/http:/gi, 'https:')));

/**
 * Loads the chapters of a video, with their thumbnails and their positions on the seek bar in percent.
 * Unknown values are null.
 */
export async function getAnnotations(
  { titles, thumbnails }: NonNullable<StreamInfo['annotations']>,
  duration = 0,
) {
  const [chapters, images] = await Promise.all([
    readTrack(titles, fetch),
    readTrack(thumbnails, fetch),
  ]);
  return chapters.map((chapter, index) => ({
    ...chapter,
    thumbnailUrl: images[index]?.part[0] ?? null,
    percentage: duration ? (chapter.start / (1000 * duration)) * 100 : null,
  }));
}

/**
 * Loads the videos that follow a video in the playlist or, without a playlist, in the service's own
 * order.
 */
export async function getAdjacentVideos(videoId: Id, playlistId?: Id) {
  const [video, playlist] = [videoId, playlistId ?? ''].map(encodeURIComponent);
  const queryParams = { size: 20 };
  const answer = playlist
    ? api.get<UpNextAnswer>(`/playlist/${playlist}/adjacentTo/${video}`, { queryParams })
    : api.get<UpNextAnswer>(`/vod/${video}/adjacent`, { version: 'v4', queryParams });
  return (await dataOf(answer)).followingVods;
}
