/*
 * Checks that a right-to-left language restarts the client only after the viewer has left a screen
 * that must not be interrupted, and only if that language is still selected by then. The mocked
 * store collects listeners in a set, so the test itself decides when the waiting code looks at the
 * screen again.
 */
import { expect, test, vi } from 'vitest';
import { $translation, waitForLocaleChanges } from '../localisation/service';
import { getActiveSceneName } from '../navigation/navigator';
import { restart } from '../platform/application';
import { applyDirection } from './applyDirection';

/**
 * Mock factories run before ordinary declarations of the module, so the set they share with the
 * test has to be hoisted too.
 */
const { listeners } = vi.hoisted(() => ({ listeners: new Set<() => void>() }));
vi.mock('../lib/store/core/holder', () => ({
  getStore: () => ({
    getState: vi.fn(),
    subscribe: (listener: () => void) => listeners.add(listener) && vi.fn(),
  }),
}));
vi.mock('../navigation/navigator', () => ({ getActiveSceneName: vi.fn() }));
vi.mock('../platform/application', () => ({ restart: vi.fn() }));
vi.mock('../platform/textDirection', () => ({
  textDirection: { isRightToLeft: false, force: () => true },
}));
vi.mock('../localisation/service', () => ({
  $translation: { selectedLocale: '' },
  waitForLocaleChanges: vi.fn(),
}));

// The order of the rows matters: the first ends without a restart and resets `isRestarting`, while
// the second leaves it true, so any later call would return at once.
test.each([
  ['of a viewer who has signed out meanwhile', 'en_US', 0, 'AvatarSelection'],
  ['of the current viewer', 'ar_AE', 1, 'LicenceSelection'],
])(
  'right-to-left texts %s, whose language is now %s, restart the client %i times after %s',
  async (_, next, times, screen) => {
    Object.assign($translation, { selectedLocale: 'ar_AE' });
    vi.mocked(waitForLocaleChanges).mockImplementation(async () => {
      Object.assign($translation, { selectedLocale: next });
    });
    vi.mocked(getActiveSceneName).mockReturnValue(screen);
    const result = applyDirection();
    await vi.waitFor(() => expect(listeners.size).toBe(1));
    expect(restart).not.toHaveBeenCalled();
    vi.mocked(getActiveSceneName).mockReturnValue('Home');
    for (const listener of listeners) listener();
    listeners.clear();
    await result;
    expect(restart).toHaveBeenCalledTimes(times);
  },
);
