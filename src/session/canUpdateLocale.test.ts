import { expect, test, vi } from 'vitest';
import { isScreenAfterLogin } from '../navigation/navigator';
import type { SessionState } from './authentication';
import { canUpdateLocale } from './canUpdateLocale';
import { pretendSession } from './testing';

vi.mock('../navigation/navigator', () => ({ isScreenAfterLogin: vi.fn() }));

test.each<[SessionState, boolean, boolean]>([
  ['LOGGED_IN', true, true],
  ['LOGGED_IN', false, false],
  ['GUEST', true, false],
])('%s, on the first screen %s: the language may change %s', (state, isOnHome, may) => {
  pretendSession(state);
  vi.mocked(isScreenAfterLogin).mockReturnValue(isOnHome);
  expect(canUpdateLocale()).toBe(may);
});
