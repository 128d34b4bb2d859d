import { expect, test, vi } from 'vitest';
import { timeFolds } from './benchStore.mjs';

test('the benchmark loads the content reducer without a build of the client', async () => {
  vi.stubGlobal('__BUILD__', undefined);
  expect(await timeFolds()).toContainEqual(expect.any(Number));
});
