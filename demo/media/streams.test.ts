/*
 * Checks that the clip of a stream suits what the catalogue says is on. The tests take a week of
 * events and programmes, ask the stream of each for its clip and compare that with the sport or
 * genre.
 */
import { expect, test } from 'vitest';
import { channels } from '../catalogue/channels';
import { eventsStarting } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import { films } from '../catalogue/titles';
import { DAY, SECOND } from '../core/clock';
import { World } from '../core/world';
import { type Clip, SEGMENT_SECONDS } from './clips';
import { streamOf } from './streams';

const world = new World();
const now = Date.parse('2027-11-08T00:00:00Z');

/**
 * Converts a time in milliseconds into a segment number, as `clipAt` expects. Without a time, it
 * is the clip of segment 0.
 */
const clipOf = (kind: string, id: number, time = 0) =>
  streamOf(kind, String(id), world).clipAt(time / (SEGMENT_SECONDS * SECOND));

test('no event plays a match of another sport', () => {
  const week = eventsStarting(now, now + 7 * DAY, now + DAY);
  // The sports of all events in the week that play this clip. Comparing whole sets also reveals a
  // sport that is missing.
  const sportsIn = (clip: Clip) =>
    new Set(week.filter(({ id }) => clipOf('live', id) === clip).map(({ sport }) => sport));
  expect(sportsIn('ring')).toEqual(new Set(['Mixed martial arts']));
  expect(sportsIn('stadium')).toEqual(new Set(['Football', 'Rugby']));
});

test('fights on channels and on demand play the clip of the ring', () => {
  const boxer = films.find(({ title }) => title === 'Ninety-Nine and Nil');
  // If the film isn't found, the value is `undefined` and the test fails here.
  expect(boxer && clipOf('vod', boxer.id)).toBe('ring');
  const fights = channels.flatMap(({ id, eventId }) =>
    programmesBetween(id, now, now + 7 * DAY)
      .filter(({ genre, vodId }) => genre === 'Combat sports' || vodId === boxer?.id)
      .map(({ episode, start }) => ({ episode, clip: clipOf('dvr', eventId, start) })),
  );
  // Makes sure that the film is among the programmes found. Otherwise, the next check would also
  // pass for an empty list.
  expect(fights.map(({ episode }) => episode)).toContain(boxer?.title);
  // Comparing the exceptions with an empty list shows the wrong episodes when the test fails.
  expect(fights.filter(({ clip }) => clip !== 'ring')).toEqual([]);
});
