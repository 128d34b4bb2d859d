import { getActiveSceneName } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES, type StackName } from '../navigation/routes';
import { restartedAt } from '../platform/application';
import { $authentication } from '../session/authentication';

export interface FirstRoute {
  target: StackName;
  /** Whether the screen opens at once. Otherwise, the splash screen is displayed a little longer. */
  isImmediate: boolean;
  /** Whether the sign-in screen is opened as well, above the `target` screen. */
  isSigningIn?: boolean;
}

/**
 * Determines the first screen after the splash screen. It depends on the stored session, and on what
 * the tenant allows guests to do.
 */
export function getFirstRoute(): FirstRoute | undefined {
  // Return nothing if another screen is open already. This happens when the session ends during the
  // start.
  if (getActiveSceneName() !== STACK_NAMES.Splash) return undefined;

  // Open the sign-in screen again if the client restarted itself there, for example to apply a new
  // language.
  const isSigningIn = restartedAt === ROUTE_NAMES.Login && !$authentication.isLoggedIn;
  return {
    target: $authentication.firstStack,
    isImmediate: $authentication.isLoggedOut,
    isSigningIn,
  };
}
