/*
 * Checks that `timeReducer` returns times even while `__BUILD__` is undefined.
 */
import { expect, test, vi } from 'vitest';
import { timeReducer } from './benchStore.mjs';

test('the benchmark loads the content reducer without a build of the client', async () => {
  vi.stubGlobal('__BUILD__', undefined);
  expect(await timeReducer()).toContainEqual(expect.any(Number));
});
