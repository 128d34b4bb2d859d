import { getActiveSceneName } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES, type StackName } from '../navigation/routes';
import { restartedAt } from '../platform/application';
import { $authentication } from '../session/authentication';

export interface FirstRoute {
  target: StackName;
  /** Otherwise the splash stands a little longer. */
  isAtOnce: boolean;
  /** The viewer goes on to sign in, above it. */
  isSigningIn?: boolean;
}

/** Where the client begins: by the stored session, and by what the realm lets guests do. */
export function firstRoute(): FirstRoute | undefined {
  // A session that ended during the start has led to a screen already.
  if (getActiveSceneName() !== STACK_NAMES.Splash) return undefined;

  // Who has just chosen a language on the page to sign in need not look for it again.
  const isSigningIn = restartedAt === ROUTE_NAMES.Login && !$authentication.isLoggedIn;
  return { target: $authentication.firstStack, isAtOnce: $authentication.isLoggedOut, isSigningIn };
}
