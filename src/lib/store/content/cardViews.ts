import type { ContentBucket, ContentItem } from './model';
import { getVideoPlaybackState } from './playback';
import {
  isContentEPG,
  isContentLive,
  isContentSectionLink,
  isContentVod,
  isPlaylist,
} from './predicates';
import { AccessTypes, EContentType, VideoStates } from './vocabulary';

export interface VideoInfo extends ContentItem {
  state: VideoStates;
}

/** An item as a video card shows it. */
export function transformBucketToVideoInfo(item: ContentItem): VideoInfo {
  const state = getVideoPlaybackState(item);
  const hasPoster = !isContentSectionLink(item) && !isContentEPG(item);
  const view = { ...item, state, posterUrl: (hasPoster && item.posterUrl) || '' };
  if (item.accessLevel === AccessTypes.DENIED) {
    const { watchProgress, ...locked } = view;
    return locked;
  }
  return isContentVod(item) ? { ...view, watchProgress: item.watchProgress ?? 0 } : view;
}

/** What a card marks, for those who see it and for those who hear it. */
export function marksOf(video: VideoInfo) {
  // A link leads to a section, whatever else is known about it.
  if (isContentSectionLink(video)) return {};
  const { state, duration = 0, watchProgress = 0 } = video;
  return {
    isOnAir: state === VideoStates.LIVE_STARTED,
    /** Not known of one that is over, which would look as if it were still to come. */
    startsAt:
      state === VideoStates.LIVE_UPCOMING && isContentLive(video) && !video.hasEnded
        ? video.startDate
        : undefined,
    isLocked: state === VideoStates.LOCKED,
    /** In seconds, once the viewer has begun. */
    left:
      isContentVod(video) && duration && watchProgress
        ? Math.max(duration - watchProgress, 0)
        : undefined,
  };
}

/** @public For cards that say how much a playlist holds. */
export const transformBucketToPlaylistInfo = (playlist: ContentItem) => ({
  description: playlist.description ?? '',
  id: playlist.id,
  title: playlist.title,
  coverUrl: playlist.smallCoverUrl,
  count: playlist.videosCount ?? playlist.vodCount,
});

/** The recordings of what a guide channel has shown, each once. */
export function transformEPGContentToVods({ programmes = [] }: ContentItem): ContentItem[] {
  const seen = new Set<number>();
  return programmes.flatMap(({ vodId, description, duration, thumbnailUrl, episode }) => {
    if (!vodId || seen.has(vodId)) return [];
    seen.add(vodId);
    return {
      availablePurchases: [],
      description,
      duration: (duration ?? 0) / 1000,
      favourite: false,
      id: vodId,
      thumbnailUrl,
      title: episode,
      type: EContentType.VOD,
    };
  });
}

/** How far the next row is from one, on average. */
export function calculateTranslateYDistance(
  buckets: Pick<ContentBucket<unknown>, 'type'>[],
  cardHeight: number,
  playlistCardHeight: number,
): number {
  if (buckets.length === 0) return 0;
  const heights = buckets.map((bucket) => (isPlaylist(bucket) ? playlistCardHeight : cardHeight));
  return heights.reduce((sum, height) => sum + height, 0) / buckets.length;
}
