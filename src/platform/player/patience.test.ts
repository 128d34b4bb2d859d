import { expect, test } from 'vitest';
import { createPatience } from './patience';

test('a video that has stopped is loaded again once at each place, then abandoned', () => {
  const told: string[] = [];
  let place = 100;
  let isLoading = false;
  const handleSilence = createPatience({
    getPlace: () => place,
    isLoading: () => isLoading,
    mayAbandon: () => place < 400,
    reload: () => told.push(`reloaded at ${place}`),
    abandon: () => told.push(`abandoned at ${place}`),
  });
  for (const [seconds, duration] of [
    [100, 5],
    [100, 6],
    [200, 6],
    [200.5, 6],
    [200.5, 20],
  ] as const) {
    place = seconds;
    handleSilence(duration * 1000);
  }
  expect(told).toEqual(['reloaded at 100', 'reloaded at 200', 'abandoned at 200.5']);

  isLoading = true;
  place = 300;
  for (const duration of [6000, 20_000]) handleSilence(duration);
  expect(told.slice(3)).toEqual(['abandoned at 300']);

  place = 400;
  for (const duration of [6000, 20_000]) handleSilence(duration);
  expect(told.slice(4)).toEqual(['reloaded at 400']);
});
