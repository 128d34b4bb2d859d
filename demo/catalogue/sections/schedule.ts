import { DAY } from '../../core/clock';
import { eventsStarting } from '../events';
import type { LiveEvent, Row, Section } from '../model';
import { texts, unchanged } from '../texts';

/** Number of days in the schedule: enough to include the whole next week, even if today is a Monday. */
const DAYS_AHEAD = 15;

/**
 * Returns a row of events for each day. Its name is a date such as "2026-03-29", which clients format
 * in the viewer's language.
 */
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
