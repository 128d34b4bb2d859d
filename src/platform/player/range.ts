import type { SeekableRange } from './contract';

export interface Range {
  start: number;
  end: number;
}

/**
 * Returns the range in which the viewer can seek, in seconds: the available part of the stream, within
 * limits such as the times of a programme.
 */
export function getSeekableRange(
  stream: Range,
  limits: SeekableRange,
  position: number,
  /**
   * Broadcast time of position 0 of the stream, in milliseconds since 1970. Without this time, the
   * viewer can seek in the whole stream.
   */
  origin?: number,
): Range {
  const toPosition = (time: number | undefined, otherwise: number) =>
    time === undefined || origin === undefined ? otherwise : (time - origin) / 1000;
  // Include the current position even if it is outside the limits, for example in the previous
  // programme. Otherwise, a seek back would move forward to the new programme.
  return {
    start: Math.max(stream.start, Math.min(toPosition(limits.start, stream.start), position)),
    end: Math.min(stream.end, Math.max(toPosition(limits.end, stream.end), position)),
  };
}

export const clampToRange = ({ start, end }: Range, position: number) =>
  Math.max(start, Math.min(position, end));

/**
 * Whether playback has to stop because it has reached the end of a past programme. `time` is the
 * broadcast time of the current position, in milliseconds since 1970.
 */
export const hasPassedEnd = ({ stopAtEnd, end = Infinity }: SeekableRange, time = 0) =>
  stopAtEnd === true && time >= end;
