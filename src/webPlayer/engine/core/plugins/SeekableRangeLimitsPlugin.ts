import { addConfig, plugin } from '../config';
import { InterceptorTypes } from '../constants';
import type { Player } from '../Player';
import { clamp } from '../tools';
import type { TimeRange } from '../types';

/** What of the range lies within the limits, for a viewer who is at that time. */
export function limitRange(
  range: TimeRange,
  { start = range.start, end = range.end }: Partial<TimeRange>,
  time: number,
): TimeRange {
  // Whoever has seen the programme to its end goes on to what is on air.
  const isOver = time >= end || end <= range.start;
  return {
    // A short jump back from what is on air must not end in a programme that has just begun.
    start: clamp(Math.min(start, time), range.start, range.end),
    end: isOver ? range.end : Math.min(end, range.end),
  };
}

/** Keeps the viewer of a live channel within one programme, whatever else could be gone back to. */
export class SeekableRangeLimitsPlugin {
  constructor(player: Player) {
    const { interceptors } = player.getServices();
    interceptors.add(InterceptorTypes.SEEKABLE_RANGE, (range) => {
      const { start, end } = player.getMediaInfo()?.customData?.seekableRangeLimits ?? {};
      if (!player.getIsLive() || !player.getStartDate()) return range;
      const timeOf = (limit?: number | Date) =>
        limit ? player.getHandler().dateToTime(new Date(limit)) : undefined;
      const limits = { start: timeOf(start), end: timeOf(end) };
      return limitRange(range, limits, player.getCurrentTime());
    });
  }
}

export const addSeekableRangeLimits = () =>
  addConfig({ plugins: [plugin({ name: 'lsr', Plugin: SeekableRangeLimitsPlugin })] });
