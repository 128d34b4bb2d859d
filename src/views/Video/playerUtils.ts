import type { ContentItem } from '../../lib/store/content/model';
import { device } from '../../platform/device';
import { Platform } from '../../platform/Platform';
import { LogoPositions } from './olderStreams/constants';
import { convertLocaleISO639v1ToISO639v2 } from './olderStreams/languageCodes';

/**
 * Casts an item to the type of live items, without a check at run time.
 * @public
 */
export const getVideoAsLive = (video: ContentItem) =>
  video as ContentItem & { type: 'LIVE' | 'LIVE_EVENT' };
/**
 * Casts an item to the type of videos on demand, without a check at run time.
 * @public
 */
export const getVideoAsVod = (video: ContentItem) =>
  video as ContentItem & { type: 'VOD' | 'VOD_VIDEO' | 'SEASON_VOD' };

/**
 * Returns the position in seconds at which the viewer left a video. Returns undefined at the beginning
 * and in the last 5 % of the video, where it counts as watched.
 */
export const getResumePosition = ({ watchProgress, duration }: Partial<ContentItem>) =>
  watchProgress && duration && watchProgress <= Math.floor(0.95 * duration)
    ? watchProgress
    : undefined;

export const isValidLogoDimension = (dimension?: string): dimension is 'HEIGHT' | 'WIDTH' =>
  dimension === 'HEIGHT' || dimension === 'WIDTH';

export const isValidLogoPosition = (position?: string): position is keyof typeof LogoPositions =>
  position !== undefined && Object.hasOwn(LogoPositions, position);

/**
 * Returns the value, or the nearest limit if the value is outside the range. Players can use this
 * function for their own progress bar.
 * @public
 */
export const getValueInsideInterval = (value: number, min: number, max: number) =>
  Math.min(Math.max(value, min), max);

/**
 * Returns the width of the played part of a progress bar, such as "25.0%". With `reverse`, returns the
 * width of the remaining part. Players can use this function for their own progress bar.
 * @public
 */
export function getProgressStyle(position: number, total: number, reverse = false): string {
  const played = total ? (position / total) * 100 : 0;
  return `${Math.max(0, reverse ? 100 - played : played).toFixed(1)}%`;
}

/**
 * Returns the track in the client's language or, if there is none, in the device's language. Players
 * can use this function to select subtitles or audio.
 * @public
 */
export function getTrackFromActiveLocale<Track extends { lang?: string }>(tracks: Track[] = []) {
  const [deviceLanguage = ''] = device.language.split('-');
  return [Platform.lang, deviceLanguage]
    .map((language) => [language, convertLocaleISO639v1ToISO639v2(language)])
    .map((codes) => tracks.find(({ lang }) => lang && codes.includes(lang)))
    .find(Boolean);
}
