import { expect, test, vi } from 'vitest';
import { openLink } from './links';

test('opening a link fails if the device does not open it', async () => {
  vi.stubGlobal('open', () => null);
  await expect(openLink('https://store.test/1')).rejects.toThrow('https://store.test/1');
  vi.stubGlobal('open', () => ({ opener: 'the client' }));
  await expect(openLink('https://store.test/1')).resolves.toBeUndefined();
});

test.each(['javascript:alert(1)', ' java\nscript:alert(1)', 'DATA:text/html,<script></script>'])(
  'the address %j is never opened',
  async (address) => {
    const open = vi.fn(() => ({}));
    vi.stubGlobal('open', open);
    await expect(openLink(address)).rejects.toThrow();
    expect(open).not.toHaveBeenCalled();
  },
);
