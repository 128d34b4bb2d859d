import type { ContentItem } from '../../lib/store/content/model';
import { device } from '../../platform/device';
import { Platform } from '../../platform/Platform';
import { LogoPositions } from './olderStreams/constants';
import { convertLocaleISO639v1ToISO639v2 } from './olderStreams/languageCodes';

/** @public One record carries all kinds of videos: this one is read as a live one. */
export const getVideoAsLive = (video: ContentItem) =>
  video as ContentItem & { type: 'LIVE' | 'LIVE_EVENT' };
/** @public One record carries all kinds of videos: this one is read as a recorded one. */
export const getVideoAsVod = (video: ContentItem) =>
  video as ContentItem & { type: 'VOD' | 'VOD_VIDEO' | 'SEASON_VOD' };

/** Where the viewer left a video, in seconds. Whoever left during its last moments has seen it. */
export const getResumePosition = ({ watchProgress, duration }: Partial<ContentItem>) =>
  watchProgress && duration && watchProgress <= Math.floor(0.95 * duration)
    ? watchProgress
    : undefined;

export const isValidLogoDimension = (dimension?: string): dimension is 'HEIGHT' | 'WIDTH' =>
  dimension === 'HEIGHT' || dimension === 'WIDTH';

export const isValidLogoPosition = (position?: string): position is keyof typeof LogoPositions =>
  position !== undefined && Object.hasOwn(LogoPositions, position);

/** @public For players that draw their own bar. */
export const getValueInsideInterval = (value: number, min: number, max: number) =>
  Math.min(Math.max(value, min), max);

/**
 * How much of a bar is filled, as "25.0%"; nothing while the whole is not known.
 * @public For players that draw their own bar.
 */
export function getProgressStyle(position: number, total: number, reverse = false): string {
  const played = total ? (position / total) * 100 : 0;
  return `${Math.max(0, reverse ? 100 - played : played).toFixed(1)}%`;
}

/**
 * The track in the client's language, else in that of the set; tracks name it by two letters or by three.
 * @public For players that leave the choice of a track to the client.
 */
export function getTrackFromActiveLocale<Track extends { lang?: string }>(tracks: Track[] = []) {
  const [ofSet = ''] = device.language.split('-');
  return [Platform.lang, ofSet]
    .map((language) => [language, convertLocaleISO639v1ToISO639v2(language)])
    .map((codes) => tracks.find(({ lang }) => lang && codes.includes(lang)))
    .find(Boolean);
}
