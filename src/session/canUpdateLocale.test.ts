/*
 * Checks that a signed-in viewer may change the language on Home but not elsewhere, and that a
 * guest may not even there.
 */
import { expect, test, vi } from 'vitest';
import { isScreenAfterLogin } from '../navigation/navigator';
import type { SessionState } from './authentication';
import { canUpdateLocale } from './canUpdateLocale';
import { mockSession } from './testing';

// Vitest hoists this call above the imports, so `isScreenAfterLogin` is already the mock when
// imported.
vi.mock('../navigation/navigator', () => ({ isScreenAfterLogin: vi.fn() }));

test.each<[SessionState, boolean, boolean]>([
  ['LOGGED_IN', true, true],
  ['LOGGED_IN', false, false],
  ['GUEST', true, false],
])('for the session %s and on Home: %s, the language can change: %s', (state, isOnHome, may) => {
  mockSession(state);
  vi.mocked(isScreenAfterLogin).mockReturnValue(isOnHome);
  expect(canUpdateLocale()).toBe(may);
});
