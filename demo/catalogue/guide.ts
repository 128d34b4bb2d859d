import { HOUR } from '../core/clock';
import type { Programme } from './model';
import { shows } from './programmes';

/**
 * A channel's programmes that touch the window, ascending. They follow from the time alone, so
 * yesterday and next week are always there and an id means the same programme on every day.
 */
export function programmesBetween(channelId: number, from: number, to: number): Programme[] {
  const programmes: Programme[] = [];
  for (let slot = Math.floor(from / HOUR); slot * HOUR < to; slot++) {
    const show = shows[(slot * 7 + channelId * 3) % shows.length];
    if (show) {
      const start = slot * HOUR;
      programmes.push({ ...show, id: slot * 100 + channelId, channelId, start, end: start + HOUR });
    }
  }
  return programmes;
}
