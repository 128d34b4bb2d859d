import { expect, test, vi } from 'vitest';
import { openLink } from './links';

test('an address that the set refuses to open is a failure', async () => {
  vi.stubGlobal('open', () => null);
  await expect(openLink('https://store.test/1')).rejects.toThrow('https://store.test/1');
  vi.stubGlobal('open', () => ({ opener: 'the client' }));
  await expect(openLink('https://store.test/1')).resolves.toBeUndefined();
});
