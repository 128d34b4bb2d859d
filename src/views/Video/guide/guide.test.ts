/*
 * Checks the periods that the guide requests for each day, and the conversion of a programme's
 * times for the guide.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { ExternalEPGTabs, getFromToTs } from './guideDays';
import { mapChannelEPGProgrammeToProgramme } from './sidebarProgramme';

// Restore the real clock and the time zone, which would otherwise leak into the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const { TODAY, TOMORROW, LATER } = ExternalEPGTabs;

// In Berlin, clocks change on 29 March and 25 October 2026. Adding 24 hours to a midnight would
// give 01:00 after the short day and 23:00 on the long one.
test.each([
  ['a usual day', '2026-06-10T23:30', '2026-06-11T00:00', '2026-06-12T00:00'],
  ['a day of 23 hours', '2026-03-28T23:30', '2026-03-29T00:00', '2026-03-30T00:00'],
  ['a day of 25 hours', '2026-10-24T12:00', '2026-10-25T00:00', '2026-10-26T00:00'],
])('tomorrow lasts from midnight to midnight: %s', (_, now, begin, end) => {
  // Set the time zone before any date is parsed, because strings without an offset are read as
  // local time.
  vi.stubEnv('TZ', 'Europe/Berlin');
  vi.useFakeTimers({ now: new Date(now) });
  const [from, to] = [begin, end].map((time) => new Date(time).getTime()) as [number, number];
  expect(getFromToTs(TODAY)).toEqual({ fromTs: Date.now(), toTs: from - 1 });
  expect(getFromToTs(TOMORROW)).toEqual({ fromTs: from, toTs: to - 1 });
  // "Later" ends 72 hours from now, not at a midnight.
  expect(getFromToTs(LATER)).toEqual({ fromTs: to, toTs: Date.now() + 72 * 3_600_000 });
});

test.each([
  ['its duration', { duration: 1_800_000 }],
  ['only its end', {}],
])('the duration of a programme is in seconds if the service sends %s', (_, told) => {
  const programme = { id: 1, startDate: 5000, endDate: 1_805_000, episode: 'Tea', ...told };
  expect(mapChannelEPGProgrammeToProgramme(programme)).toMatchObject({
    title: 'Tea',
    startTime: 5000,
    duration: 1800,
  });
});
