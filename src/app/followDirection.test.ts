/*
 * Checks that `followDirection` holds a restart back while the plans are displayed, and drops it
 * if the language has changed back by the time it is stored. Each row starts in Arabic on a
 * left-to-right layout, switches the language during the wait, then leaves the screen and notifies
 * the collected listeners by hand.
 */
import { expect, test, vi } from 'vitest';
import { $translation, whenLocaleIsSettled } from '../localisation/service';
import { getActiveSceneName } from '../navigation/navigator';
import { restart } from '../platform/application';
import { followDirection } from './followDirection';

const { listeners } = vi.hoisted(() => ({ listeners: new Set<() => void>() }));
vi.mock('../lib/store/core/holder', () => ({
  getStore: () => ({
    getState: vi.fn(),
    // `add` returns the set, which is truthy, so the caller receives the mock function as its
    // means to unsubscribe.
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
  whenLocaleIsSettled: vi.fn(),
}));

test.each([
  ['whose viewer has left meanwhile', 'en_US', 0],
  ['of the viewer', 'ar_AE', 1],
])(
  'texts from right to left %s, now in %s, restart the client %i times once the plans are closed',
  async (_, next, times) => {
    Object.assign($translation, { selectedLocale: 'ar_AE' });
    vi.mocked(whenLocaleIsSettled).mockImplementation(async () => {
      Object.assign($translation, { selectedLocale: next });
    });
    vi.mocked(getActiveSceneName).mockReturnValue('LicenceSelection');
    const followed = followDirection();
    await vi.waitFor(() => expect(listeners.size).toBe(1));
    expect(restart).not.toHaveBeenCalled();
    vi.mocked(getActiveSceneName).mockReturnValue('Home');
    for (const listener of listeners) listener();
    // That mock function removes nothing. Without clearing the set, the next row would find an old
    // listener and stop waiting too early.
    listeners.clear();
    await followed;
    expect(restart).toHaveBeenCalledTimes(times);
  },
);
