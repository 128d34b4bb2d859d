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

/**
 * Returns an item for a video card, with its playback state. Locked videos have no watch progress, and
 * links to sections have no poster.
 */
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

/**
 * Returns the marks of a card, such as "live" or a lock. They are used for both the visible card and
 * its spoken label.
 */
export function getCardMarks(video: VideoInfo) {
  // Show no marks, such as "live" or a lock, on cards that link to a section.
  if (isContentSectionLink(video)) return {};
  const { state, duration = 0, watchProgress = 0 } = video;
  return {
    isOnAir: state === VideoStates.LIVE_STARTED,
    /**
     * The start time of a live event that hasn't started yet. Undefined for events that are over,
     * although their state is `LIVE_UPCOMING` as well.
     */
    startsAt:
      state === VideoStates.LIVE_UPCOMING && isContentLive(video) && !video.hasEnded
        ? video.startDate
        : undefined,
    isLocked: state === VideoStates.LOCKED,
    /** Remaining time in seconds, if the viewer has started the video. */
    left:
      isContentVod(video) && duration && watchProgress
        ? Math.max(duration - watchProgress, 0)
        : undefined,
  };
}

/**
 * @public Returns the details of a playlist for its card, such as the cover and the number of videos.
 */
export const transformBucketToPlaylistInfo = (playlist: ContentItem) => ({
  description: playlist.description ?? '',
  id: playlist.id,
  title: playlist.title,
  coverUrl: playlist.smallCoverUrl,
  count: playlist.videosCount ?? playlist.vodCount,
});

/** Returns the recordings of a guide channel's programmes as videos, without duplicates. */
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

/**
 * Returns the average card height of the rows, in pixels, as an estimate of the distance between two
 * rows.
 */
export function calculateTranslateYDistance(
  buckets: Pick<ContentBucket<unknown>, 'type'>[],
  cardHeight: number,
  playlistCardHeight: number,
): number {
  if (buckets.length === 0) return 0;
  const heights = buckets.map((bucket) => (isPlaylist(bucket) ? playlistCardHeight : cardHeight));
  return heights.reduce((sum, height) => sum + height, 0) / buckets.length;
}
