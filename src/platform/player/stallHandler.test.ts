import { expect, test } from 'vitest';
import { createStallHandler } from './stallHandler';

test('a stalled video is loaded again once at each position, then given up', () => {
  const calls: string[] = [];
  let position = 100;
  let isLoading = false;
  const handleStall = createStallHandler({
    getPosition: () => position,
    isLoading: () => isLoading,
    canGiveUp: () => position < 400,
    reload: () => calls.push(`reloaded at ${position}`),
    giveUp: () => calls.push(`given up at ${position}`),
  });
  for (const [seconds, duration] of [
    [100, 5],
    [100, 6],
    [200, 6],
    [200.5, 6],
    [200.5, 20],
  ] as const) {
    position = seconds;
    handleStall(duration * 1000);
  }
  expect(calls).toEqual(['reloaded at 100', 'reloaded at 200', 'given up at 200.5']);

  isLoading = true;
  position = 300;
  for (const duration of [6000, 20_000]) handleStall(duration);
  expect(calls.slice(3)).toEqual(['given up at 300']);

  position = 400;
  for (const duration of [6000, 20_000]) handleStall(duration);
  expect(calls.slice(4)).toEqual(['reloaded at 400']);
});
