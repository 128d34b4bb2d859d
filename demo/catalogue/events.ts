import { MINUTE } from '../core/clock';
import type { LiveEvent } from './model';
import { channels } from './titles';

const SLOT = 10 * MINUTE;

type Fixture = Pick<LiveEvent, 'title' | 'description' | 'sport' | 'art'> & { minutes: number };

const fixtures: Fixture[] = [
  {
    title: 'Harbour Sprint: Heats',
    description: 'Eight boats, one kilometre, no second chance.',
    sport: 'Rowing',
    art: { scene: 'sea', light: 'day', lettering: 'condensed' },
    minutes: 45,
  },
];

const channelEvents: LiveEvent[] = channels.map((channel) => ({
  ...channel,
  kind: 'event',
  id: channel.eventId,
  sport: '',
  start: 0,
  end: Number.MAX_SAFE_INTEGER,
  channelId: channel.id,
}));

function eventOf(slot: number): LiveEvent | undefined {
  const fixture = fixtures[slot % fixtures.length];
  if (!fixture) return undefined;
  const { minutes, ...event } = fixture;
  const start = slot * SLOT;
  return { ...event, kind: 'event', id: slot, start, end: start + minutes * MINUTE };
}

/** The events that begin in the window; one begins every ten minutes, for ever. */
export function eventsStarting(from: number, to: number): LiveEvent[] {
  const events: LiveEvent[] = [];
  for (let slot = Math.ceil(from / SLOT); slot * SLOT < to; slot++) {
    const event = eventOf(slot);
    if (event) events.push(event);
  }
  return events;
}

export function liveEventsAt(now: number): LiveEvent[] {
  const longest = Math.max(...fixtures.map(({ minutes }) => minutes)) * MINUTE;
  const current = eventsStarting(now - longest, now + 1).filter(({ end }) => now < end);
  return [...channelEvents, ...current];
}

export function eventById(id: string | number): LiveEvent | undefined {
  const number = Number(id);
  const channelEvent = channelEvents.find((event) => event.id === number);
  return channelEvent ?? (Number.isInteger(number) && number > 0 ? eventOf(number) : undefined);
}
