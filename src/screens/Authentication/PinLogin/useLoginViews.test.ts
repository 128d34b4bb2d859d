import { expect, test, vi } from 'vitest';
import { $authentication } from '../../../session/authentication';
import { getInitialView } from './useLoginViews';

test.each<[string, ...Parameters<typeof getInitialView>]>([
  ['code', true, undefined],
  ['code', true, { showPinLogin: true }],
  ['form', true, { showPinLogin: false }],
  ['both', true, { isBackFromForgotPassword: false }],
  ['form', false, { showPinLogin: true }],
  ['both', undefined, { showPinLogin: true }],
])(
  'the first view is "%s" if `pinLoginEnabled` is %s and the route has the parameters %o',
  (view, ...given) => {
    const isPinLoginOnly = vi.spyOn($authentication, 'isPinLoginOnly').mockReturnValue(false);
    expect(getInitialView(...given)).toBe(view);
    isPinLoginOnly.mockReturnValue(true);
    expect(getInitialView(...given)).toBe('code');
  },
);
