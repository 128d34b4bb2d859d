import { addConfig, plugin } from '../config';
import { InterceptorTypes } from '../constants';
import type { Player } from '../Player';
import { clamp } from '../tools';
import type { TimeRange } from '../types';

/**
 * Limits a seekable range to a programme, until the viewer has watched the programme to its end. `time`
 * is the viewer's position.
 */
export function limitRange(
  range: TimeRange,
  { start = range.start, end = range.end }: Partial<TimeRange>,
  time: number,
): TimeRange {
  // Allow seeking up to the live edge if the viewer has reached the end of the programme, or if the
  // programme isn't available any more.
  const isOver = time >= end || end <= range.start;
  return {
    // Begin the range at the viewer's position if that position is before the programme. Otherwise
    // skipping back would move the video forwards.
    start: clamp(Math.min(start, time), range.start, range.end),
    end: isOver ? range.end : Math.min(end, range.end),
  };
}

/** Limits seeking in a live stream to the programme in `seekableRangeLimits` of the load request. */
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
