import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

const backKey = vi.hoisted(() => ({ listeners: new Set<() => boolean>() }));
vi.mock('../platform/remote', () => ({
  onBackKey(listener: () => boolean) {
    backKey.listeners.add(listener);
    return () => backKey.listeners.delete(listener);
  },
}));

beforeEach(() => vi.resetModules());

/**
 * Mocks a screen. Its `isKept()` returns whether the client prevents the navigator from removing it.
 */
function screen() {
  const listeners = new Set<(event: { preventDefault(): void }) => void>();
  return {
    addListener(_: 'beforeRemove', listener: (event: { preventDefault(): void }) => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    isKept() {
      const preventDefault = vi.fn();
      for (const listener of listeners) listener({ preventDefault });
      return preventDefault.mock.calls.length > 0;
    },
  };
}

test.each([
  ['androidtv', true, true],
  ['androidtv', false, false],
  ['tizen', false, true],
])(
  'on %s, if the handler returns %s, the press is handled: %s',
  async (PLATFORM, answer, isTaken) => {
    vi.doMock('../../config/build', () => environmentOf({ PLATFORM }));
    const { handleBackButton } = await import('./backKey');
    const overlaid = screen();
    const release = handleBackButton(overlaid, () => answer);
    expect([...backKey.listeners].map((listener) => listener())).toEqual([isTaken]);
    expect(overlaid.isKept()).toBe(true);

    release();
    expect(backKey.listeners.size).toBe(0);
    expect(overlaid.isKept()).toBe(false);
  },
);
