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

// How the older player asks for its streams. The player of this client has them from the slice `video`.

/** Names one video; a live event also by what it belongs to. */
export interface StreamParams {
  eventId: Id;
  sportId?: Id;
  propertyId?: Id;
  tournamentId?: Id;
}

interface StreamAnswer {
  playerUrlCallback: string;
}

/** How a video is played: one stream of a kind, or a list of which the first is the best. */
export interface PlaybackDetails extends Pick<StreamInfo, 'ads' | 'annotations' | 'watermark'> {
  hlsUrl?: string;
  hls?: StreamSource | StreamSource[];
  dash?: StreamSource | StreamSource[];
  skipMarkers?: object[];
}

export const getLive = (params: StreamParams) =>
  dataOf(api.get<StreamAnswer>('/stream', { queryParams: { ...params } }));

export const getVod = ({ eventId }: StreamParams) =>
  dataOf(api.get<StreamAnswer>(`/stream/vod/${encodeURIComponent(eventId)}`, { version: 'v3' }));

const infoOf =
  (type: EContentType) =>
  ({ eventId }: StreamParams): Promise<ContentItem> =>
    ContentApi.getById({
      id: eventId,
      type,
      includePlaybackDetails: IncludePlaybackDetailsType.URL,
    });
export const getLiveInfo = infoOf(EContentType.LIVE);
export const getVodInfo = infoOf(EContentType.VOD);

/** The address carries a ticket to the streams, so it is never asked without encryption. */
export const getVideoUrl = (url: string) =>
  fetchPlaybackDetails<PlaybackDetails>(withDvr(url.replace(/http:/gi, 'https:')));

/** The chapters of a video, each with its picture and its place on the bar, in percent. */
export async function getAnnotations(
  { titles, thumbnails }: NonNullable<StreamInfo['annotations']>,
  duration = 0,
) {
  const [chapters, pictures] = await Promise.all([
    readTrack(titles, fetch),
    readTrack(thumbnails, fetch),
  ]);
  return chapters.map((chapter, index) => ({
    ...chapter,
    thumbnailUrl: pictures[index]?.part[0] ?? null,
    percentage: duration ? (chapter.start / (1000 * duration)) * 100 : null,
  }));
}

/** What follows a video: in its playlist, or by itself. */
export async function getAdjacentVideos(videoId: Id, playlistId?: Id) {
  const [video, playlist] = [videoId, playlistId ?? ''].map(encodeURIComponent);
  const queryParams = { size: 20 };
  const answer = playlist
    ? api.get<UpNextAnswer>(`/playlist/${playlist}/adjacentTo/${video}`, { queryParams })
    : api.get<UpNextAnswer>(`/vod/${video}/adjacent`, { version: 'v4', queryParams });
  return (await dataOf(answer)).followingVods;
}
