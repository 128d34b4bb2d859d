import { HOUR, MINUTE } from '../core/clock';
import { channels } from './channels';
import { mainEvents, repeats, shortEvents } from './fixtures/timetables';
import type { LiveEvent } from './model';

const timetables = [mainEvents, shortEvents, repeats];
const LONGEST = 4 * HOUR;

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

function eventIn(timetable: (typeof timetables)[number], slot: number): LiveEvent {
  const { minutes, minutesLate = 0, ...fixture } = timetable.fixtureAt(slot);
  const start = slot * timetable.every;
  const id = slot * timetables.length + timetables.indexOf(timetable);
  const onAir = start + minutesLate * MINUTE;
  return { ...fixture, kind: 'event', id, start, onAir, end: start + minutes * MINUTE };
}

function startingIn(timetable: (typeof timetables)[number], from: number, to: number) {
  const events: LiveEvent[] = [];
  for (let slot = Math.ceil(from / timetable.every); slot * timetable.every < to; slot++) {
    events.push(eventIn(timetable, slot));
  }
  return events;
}

const byStart = (one: LiveEvent, other: LiveEvent) => one.start - other.start;

/**
 * The events that begin in the window, ascending. Short matches start every ten minutes and would
 * bury a day's programme, so they are listed for the first hour only, or until `shortUntil`.
 */
export function eventsStarting(from: number, to: number, shortUntil = from + HOUR): LiveEvent[] {
  return [
    ...startingIn(mainEvents, from, to),
    ...startingIn(repeats, from, to),
    ...startingIn(shortEvents, from, Math.min(to, shortUntil)),
  ].sort(byStart);
}

/** What is on now: matches in the order in which they began, then the channels. */
export function liveEventsAt(now: number): LiveEvent[] {
  const begun = eventsStarting(now - LONGEST, now + 1, now + 1);
  return [...begun.filter(({ onAir, end }) => onAir <= now && now < end), ...channelEvents];
}

export function eventById(id: string | number): LiveEvent | undefined {
  const number = Number(id);
  const channelEvent = channelEvents.find((event) => event.id === number);
  if (channelEvent || !Number.isSafeInteger(number) || number < 0) return channelEvent;
  const timetable = timetables[number % timetables.length];
  return timetable && eventIn(timetable, Math.floor(number / timetables.length));
}
