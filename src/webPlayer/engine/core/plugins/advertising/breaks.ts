import type { TimeRange } from '../../types';

/** An advertisement that is part of the stream. */
export interface Advert {
  duration: number;
  /** URL of the advertiser's page. */
  clickThroughUrl?: string;
  /** Reports to the advertising service that the viewer has opened the advertiser's page. */
  reportClick?: () => void;
  /**
   * Time after which the viewer can skip the advertisement, in seconds. Undefined if it can't be
   * skipped.
   */
  skippableAfter?: number;
}

export interface ScheduledBreak {
  start: number;
  adverts: Advert[];
}

/** An advertisement break in the format of the advertising SDKs. */
export interface CuePoint extends TimeRange {
  played: boolean;
}

/** An advertisement break in the format of the player's controls. */
export interface AdBreak {
  startTime: number;
  duration: number;
  isWatched: boolean;
}

export interface BreakStatus {
  breakClipCount: number;
  /** Position of the current advertisement in its break, counted from 0. */
  breakClipIndex: number;
  currentBreakClipDuration: number;
  currentBreakClipTime: number;
  /**
   * Time until the advertisement can be skipped, in whole seconds. Undefined if it can't be skipped.
   */
  whenSkippable?: number;
}

export const cuePointsToBreaks = (cuePoints: CuePoint[]): AdBreak[] =>
  cuePoints.map(({ start, end, played }) => ({
    startTime: start,
    duration: end - start,
    isWatched: played,
  }));

/**
 * Converts a time of the stream to a time of the film, which doesn't advance during advertisement
 * breaks.
 */
export const getContentTimeFromStreamTime = (time: number, breaks: AdBreak[]): number =>
  breaks.reduce(
    (rest, { startTime, duration }) =>
      startTime < time ? rest - Math.min(duration, time - startTime) : rest,
    time,
  );

export const getStreamTimeFromContentTime = (time: number, breaks: AdBreak[]): number =>
  [...breaks]
    .sort((one, other) => one.startTime - other.startTime)
    .reduce((sum, { startTime, duration }) => (startTime < sum ? sum + duration : sum), time);

export const getBreakEnd = ({ start, adverts }: ScheduledBreak) =>
  adverts.reduce((sum, { duration }) => sum + duration, start);

/**
 * Returns the advertisement at this time of the stream and the progress of its break. Undefined between
 * breaks.
 */
export function findAdvert(time: number, schedule: ScheduledBreak[]) {
  const scheduled = schedule.find((one) => time >= one.start && time < getBreakEnd(one));
  if (!scheduled) return undefined;
  const { adverts } = scheduled;
  let start = scheduled.start;
  for (const [index, advert] of adverts.entries()) {
    const { duration, skippableAfter } = advert;
    const watched = time - start;
    start += duration;
    if (time >= start) continue;
    const status: BreakStatus = {
      breakClipCount: adverts.length,
      breakClipIndex: index,
      currentBreakClipDuration: duration,
      currentBreakClipTime: watched,
      whenSkippable: skippableAfter && Math.max(0, Math.ceil(skippableAfter - watched)),
    };
    return { scheduled, advert, end: start, status };
  }
  return undefined;
}
