import type { SeekableRange } from './contract';

export interface Range {
  start: number;
  end: number;
}

/**
 * Where the viewer may go: what the stream still has, within the limits, in seconds. The place where
 * the viewer is always belongs to it: limits move on with the programme, and a short jump back must
 * not end in the next one.
 */
export function rangeWithin(
  stream: Range,
  limits: SeekableRange,
  position: number,
  /** When the second 0 of the stream was on air, in epoch milliseconds. */
  origin?: number,
): Range {
  const secondOf = (time: number | undefined, otherwise: number) =>
    time === undefined || origin === undefined ? otherwise : (time - origin) / 1000;
  return {
    start: Math.max(stream.start, Math.min(secondOf(limits.start, stream.start), position)),
    end: Math.min(stream.end, Math.max(secondOf(limits.end, stream.end), position)),
  };
}

export const within = ({ start, end }: Range, position: number) =>
  Math.max(start, Math.min(position, end));

/** Whether playback has come to an end of its own, at a time in epoch milliseconds. */
export const hasPassed = ({ stopAtEnd, end = Infinity }: SeekableRange, time = 0) =>
  stopAtEnd === true && time >= end;
