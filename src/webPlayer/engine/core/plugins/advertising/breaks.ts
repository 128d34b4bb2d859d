import type { TimeRange } from '../../types';

/** An advertisement that is a part of the stream. */
export interface Advert {
  duration: number;
  /** The page of the advertiser. */
  clickThroughUrl?: string;
  /** Tells whoever counts them that the viewer goes there. */
  reportClick?: () => void;
  /** So many seconds of it have to be seen; without them, all of it. */
  skippableAfter?: number;
}

export interface ScheduledBreak {
  start: number;
  adverts: Advert[];
}

/** A break as the players of advertisements tell of it. */
export interface CuePoint extends TimeRange {
  played: boolean;
}

/** The same as the controls know it. */
export interface AdBreak {
  startTime: number;
  duration: number;
  isWatched: boolean;
}

export interface BreakStatus {
  breakClipCount: number;
  /** From 0. */
  breakClipIndex: number;
  currentBreakClipDuration: number;
  currentBreakClipTime: number;
  /** In whole seconds; nothing for an advertisement that has to be seen to its end. */
  whenSkippable?: number;
}

export const cuePointsToBreaks = (cuePoints: CuePoint[]): AdBreak[] =>
  cuePoints.map(({ start, end, played }) => ({
    startTime: start,
    duration: end - start,
    isWatched: played,
  }));

/** Leaves out the breaks before that second of the stream. */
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

export const endOf = ({ start, adverts }: ScheduledBreak) =>
  adverts.reduce((sum, { duration }) => sum + duration, start);

/** The advertisement at that second of the stream, and how far its break has come. */
export function advertAt(time: number, schedule: ScheduledBreak[]) {
  const scheduled = schedule.find((one) => time >= one.start && time < endOf(one));
  if (!scheduled) return undefined;
  const { adverts } = scheduled;
  let start = scheduled.start;
  for (const [index, advert] of adverts.entries()) {
    const { duration, skippableAfter } = advert;
    const seen = time - start;
    start += duration;
    if (time >= start) continue;
    const status: BreakStatus = {
      breakClipCount: adverts.length,
      breakClipIndex: index,
      currentBreakClipDuration: duration,
      currentBreakClipTime: seen,
      whenSkippable: skippableAfter && Math.max(0, Math.ceil(skippableAfter - seen)),
    };
    return { scheduled, advert, end: start, status };
  }
  return undefined;
}
