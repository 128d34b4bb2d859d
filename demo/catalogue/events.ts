import { HOUR, MINUTE } from '../core/clock';
import { channels } from './channels';
import { mainEvents, repeats, shortEvents } from './fixtures/timetables';
import type { LiveEvent } from './model';

const timetables = [mainEvents, shortEvents, repeats];
const MAX_DURATION = 4 * HOUR;

const channelEvents: LiveEvent[] = channels.map(({ id, eventId, title, description, art }) => ({
  kind: 'event',
  id: eventId,
  title,
  description,
  art,
  start: 0,
  onAir: 0,
  end: Number.MAX_SAFE_INTEGER,
  channelId: id,
}));

function createEvent(timetable: (typeof timetables)[number], slot: number): LiveEvent {
  const { minutes, minutesLate = 0, ...fixture } = timetable.createFixture(slot);
  const start = slot * timetable.interval;
  const id = slot * timetables.length + timetables.indexOf(timetable);
  const onAir = start + minutesLate * MINUTE;
  return { ...fixture, kind: 'event', id, start, onAir, end: start + minutes * MINUTE };
}

function eventsOfTimetable(timetable: (typeof timetables)[number], from: number, to: number) {
  const events: LiveEvent[] = [];
  for (let slot = Math.ceil(from / timetable.interval); slot * timetable.interval < to; slot++) {
    events.push(createEvent(timetable, slot));
  }
  return events;
}

const byStart = (one: LiveEvent, other: LiveEvent) => one.start - other.start;

/**
 * Returns the events that start in the period, sorted by start. Short matches start every ten minutes
 * and would fill the list, so those after `shortUntil` are left out. By default, that is one hour after
 * `from`.
 */
export function eventsStarting(from: number, to: number, shortUntil = from + HOUR): LiveEvent[] {
  return [
    ...eventsOfTimetable(mainEvents, from, to),
    ...eventsOfTimetable(repeats, from, to),
    ...eventsOfTimetable(shortEvents, from, Math.min(to, shortUntil)),
  ].sort(byStart);
}

/** Returns the events that are live now, sorted by start, followed by the events that play channels. */
export function liveEventsAt(now: number): LiveEvent[] {
  const begun = eventsStarting(now - MAX_DURATION, now + 1, now + 1);
  return [...begun.filter(({ onAir, end }) => onAir <= now && now < end), ...channelEvents];
}

export function eventById(id: string | number): LiveEvent | undefined {
  const number = Number(id);
  const channelEvent = channelEvents.find((event) => event.id === number);
  if (channelEvent || !Number.isSafeInteger(number) || number < 0) return channelEvent;
  const timetable = timetables[number % timetables.length];
  return timetable && createEvent(timetable, Math.floor(number / timetables.length));
}
