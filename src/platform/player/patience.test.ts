import { expect, test, vi } from 'vitest';
import { patienceWith } from './patience';

test('a video that has stopped is loaded again once at each place, then given up', () => {
  vi.useFakeTimers();
  const told: string[] = [];
  let place = 100;
  const patience = patienceWith({
    place: () => place,
    loadAgain: () => told.push(`again at ${place}`),
    giveUp: () => told.push(`given up at ${place}`),
  });
  const stopAt = (seconds: number) => {
    place = seconds;
    patience.begin();
    vi.runAllTimers();
  };
  for (const seconds of [100, 200, 200.5]) stopAt(seconds);
  expect(told).toEqual(['again at 100', 'again at 200', 'given up at 200.5']);

  patience.begin();
  patience.end();
  vi.runAllTimers();
  expect(told).toHaveLength(3);
  vi.useRealTimers();
});
