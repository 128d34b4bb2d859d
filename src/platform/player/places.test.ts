import { expect, test } from 'vitest';
import type { PlaceKeeper } from './contract';
import { keepPlaceOf, limitsFor } from './places';

test('the viewer can go back in his programme until he comes to the one that has begun meanwhile', () => {
  const keeper: PlaceKeeper = {};
  const startAt = (start: number | undefined, seenAt: number) => {
    const source = { id: 'channel', limitedSeekableRange: { start } };
    keeper.seenAt = new Date(seenAt);
    keepPlaceOf(source, keeper);
    return limitsFor(source, keeper).start;
  };
  expect(startAt(1000, 1500)).toBe(1000);
  expect(startAt(2000, 1800)).toBe(1000);
  expect(startAt(2000, 2000)).toBe(2000);
  expect(startAt(undefined, 2000)).toBeUndefined();
});
