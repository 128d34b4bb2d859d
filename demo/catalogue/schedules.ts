import { DAY, HOUR } from '../core/clock';
import { eventsStarting } from './events';
import type { LiveEvent } from './model';

/**
 * The sports of all live events. Each sport has its own guide table. The tables are numbered from 1, in
 * this order.
 */
const sports = [...new Set(eventsStarting(0, 14 * DAY, DAY).map(({ sport }) => sport))];

export const guideTableOf = ({ sport, isRepeat }: LiveEvent): number | undefined =>
  isRepeat ? undefined : sports.indexOf(sport) + 1;

/**
 * Returns the events of a guide table that overlap the period, sorted by start. Returns undefined if
 * there is no such table.
 */
export function eventsInTable(id: string, from: number, to: number): LiveEvent[] | undefined {
  const sport = sports[Number(id) - 1];
  if (sport === undefined) return undefined;
  return eventsStarting(from - 12 * HOUR, to, to).filter(
    (event) => event.sport === sport && !event.isRepeat && event.end > from,
  );
}
