import { addConfig, plugin } from '../config';
import { InterceptorTypes } from '../constants';
import type { Player } from '../Player';
import { clamp } from '../tools';
import type { TimeRange } from '../types';

/**
 * Returns the part of a seekable range that is within the limits of a programme. `time` is the viewer's
 * position.
 */
export function limitRange(
  range: TimeRange,
  { start = range.start, end = range.end }: Partial<TimeRange>,
  time: number,
): TimeRange {
  // Whether to allow seeking up to the live edge, because the viewer has reached the end of the
  // programme or the programme isn't available any more.
  const isOver = time >= end || end <= range.start;
  return {
    // Include the viewer's position if it is before the programme. Otherwise skipping back would move
    // the video forwards.
    start: clamp(Math.min(start, time), range.start, range.end),
    end: isOver ? range.end : Math.min(end, range.end),
  };
}

/** Limits seeking in a live stream to one programme. */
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
