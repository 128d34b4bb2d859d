import { expect, test, vi } from 'vitest';
import { $authentication } from '../../../session/authentication';
import { firstView } from './useLoginViews';

test.each<[string, ...Parameters<typeof firstView>]>([
  ['code', true, undefined],
  ['code', true, { showPinLogin: true }],
  ['form', true, { showPinLogin: false }],
  ['both', true, { isBackFromForgotPassword: false }],
  ['form', false, { showPinLogin: true }],
  ['both', undefined, { showPinLogin: true }],
])('the viewer begins with the %s where codes are %s and the route says %o', (view, ...given) => {
  const isPinLoginOnly = vi.spyOn($authentication, 'isPinLoginOnly').mockReturnValue(false);
  expect(firstView(...given)).toBe(view);
  isPinLoginOnly.mockReturnValue(true);
  expect(firstView(...given)).toBe('code');
});
