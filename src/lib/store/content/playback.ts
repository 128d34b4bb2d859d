import type { ContentItem } from './model';
import { getContentType, isContentLive, isContentVod } from './predicates';
import { convertToDay } from './schedule';
import { AccessTypes, VideoStates } from './vocabulary';

type Times = Pick<ContentItem, 'type' | 'accessLevel' | 'duration' | 'watchProgress' | 'live'>;

/**
 * Returns the playback state of an item: whether it is locked, whether an event is live, or whether the
 * viewer has started or finished a video.
 */
export function getVideoPlaybackState(item: Times): VideoStates {
  if (item.accessLevel === AccessTypes.DENIED) return VideoStates.LOCKED;
  if (isContentVod(item)) {
    if (item.duration === item.watchProgress) return VideoStates.VOD_ENDED;
    return item.watchProgress ? VideoStates.VOD_STARTED : VideoStates.VOD;
  }
  if (isContentLive(item)) {
    return item.live ? VideoStates.LIVE_STARTED : VideoStates.LIVE_UPCOMING;
  }
  return VideoStates.VOD;
}

/** Whether an item is a live event that is on air. @public */
export const isLive = (type: string, state: VideoStates) =>
  getContentType(type) === 'LIVE' && state === VideoStates.LIVE_STARTED;
/** Whether an item is a live event that isn't on air. This includes events that are over. @public */
export const isUpcoming = (type: string, state: VideoStates) =>
  getContentType(type) === 'LIVE' && state === VideoStates.LIVE_UPCOMING;
export const isVod = (type: string) => getContentType(type) === 'VOD';

export const getIsUpcomingEvent = (
  type: string | undefined,
  live: boolean | undefined,
  startDate: number | undefined,
): boolean => getContentType(type) === 'LIVE' && !live && (startDate ?? Infinity) >= Date.now();

/** Returns the API path under which an item or its stream is requested. */
export const getContentEndpoint = (
  type: string | undefined,
  purpose: 'getData' | 'getPlaybackUrl',
): string => {
  const path = isContentLive({ type }) ? '/event' : '/vod';
  return purpose === 'getData' ? path : `/stream${path}`;
};

export interface DayGroup {
  /** The start of the day in milliseconds since 1970, or 0 if the day is unknown. */
  timestamp: number;
  videos: ContentItem[];
}

type When = ContentItem['watchedAt'];

const dayOf = (when: When) => (when ? convertToDay(when) : undefined);

/**
 * Groups videos by the day on which they were watched, with the latest day first. Videos without a date
 * follow at the end, each in a separate group.
 */
export function groupVideosByDay(
  videos: ContentItem[],
  watchedAt: (video: ContentItem) => When = (video) => video.watchedAt,
): DayGroup[] {
  const time = (video: ContentItem) => new Date(watchedAt(video) || 0).getTime();
  const newestFirst = [...videos].sort((one, other) => time(other) - time(one));
  const groups: DayGroup[] = [];
  for (const video of newestFirst) {
    const day = dayOf(watchedAt(video));
    const last = groups.at(-1);
    if (last && last.timestamp === day) last.videos.push(video);
    else groups.push({ timestamp: day ?? 0, videos: [video] });
  }
  return groups;
}
