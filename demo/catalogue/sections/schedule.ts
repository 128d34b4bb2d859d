import { DAY } from '../../core/clock';
import { eventsStarting } from '../events';
import type { LiveEvent, Row, Section } from '../model';
import { texts, unchanged } from '../texts';

/** Far enough to reach past the next week on any day of this one. */
const DAYS_AHEAD = 15;

/** A row for each day; clients turn its name, a bare date, into a headline of their language. */
function daysFrom(now: number, zone: string): Row[] {
  const { format } = new Intl.DateTimeFormat('en-CA', { timeZone: zone });
  const days = new Map<string, LiveEvent[]>();
  for (const event of eventsStarting(now, now + DAYS_AHEAD * DAY)) {
    const day = format(event.start);
    days.set(day, [...(days.get(day) ?? []), event]);
  }
  return [...days].map(([day, items]) => ({
    exid: `schedule-${day}`,
    name: unchanged(day),
    type: 'UPCOMING',
    items,
  }));
}

export const schedule = (now: number, zone: string): Omit<Section, 'name'> => ({
  title: texts.schedule,
  heroes: [],
  rows: daysFrom(now, zone),
});
