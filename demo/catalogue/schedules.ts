import { DAY, HOUR } from '../core/clock';
import { eventsStarting } from './events';
import type { LiveEvent } from './model';

/** New events that no channel carries have a guide table, one a sport, numbered from 1. */
const sports = [...new Set(eventsStarting(0, 14 * DAY, DAY).map(({ sport }) => sport))];

export const guideTableOf = ({ sport, isRepeat }: LiveEvent): number | undefined =>
  isRepeat ? undefined : sports.indexOf(sport) + 1;

/** The events of one guide table that touch the span, ascending. */
export function eventsInTable(id: string, from: number, to: number): LiveEvent[] | undefined {
  const sport = sports[Number(id) - 1];
  if (sport === undefined) return undefined;
  return eventsStarting(from - 12 * HOUR, to, to).filter(
    (event) => event.sport === sport && !event.isRepeat && event.end > from,
  );
}
