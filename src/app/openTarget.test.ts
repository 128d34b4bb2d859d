/*
 * Checks that `openTarget` holds a link back while the store has no current route, and then
 * navigates to it exactly once.
 */
import { expect, test, vi } from 'vitest';
import { createClientStore } from '../../test/clientStore';
import { CurrentRouteActions } from '../lib/store/currentRoute';
import { navigateToTarget } from '../navigation/navigator';
import { openTarget } from './openTarget';

vi.mock('../navigation/navigator');

test('a screen that the device requests during the splash opens after the first screen', async () => {
  const store = createClientStore();
  const opened = openTarget({ stackName: 'Account' });
  // Give a premature navigation the chance to happen, so that the next check can catch it.
  await Promise.resolve();
  expect(navigateToTarget).not.toHaveBeenCalled();
  store.dispatch(CurrentRouteActions.setCurrentRoute({ name: 'Profile' }));
  await opened;
  expect(navigateToTarget).toHaveBeenCalledExactlyOnceWith({ stackName: 'Account' });
});
