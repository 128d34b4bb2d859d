import { addConfig, plugin } from '../config';
import { InterceptorTypes } from '../constants';
import type { Player } from '../Player';
import type { TimeRange } from '../types';

/** What of the range lies within the limits; all of it when that is nothing. */
export function limitRange(range: TimeRange, limits: Partial<TimeRange>): TimeRange {
  const { start = range.start, end = range.end } = limits;
  const limited = { start: Math.max(start, range.start), end: Math.min(end, range.end) };
  return limited.end > limited.start ? limited : range;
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
      return limitRange(range, { start: timeOf(start), end: timeOf(end) });
    });
  }
}

export const addSeekableRangeLimits = () =>
  addConfig({ plugins: [plugin({ name: 'lsr', Plugin: SeekableRangeLimitsPlugin })] });
