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

/** Where whoever is here begins after this start. */
export function stackAtStart(): StackName {
  const { profileState, isViewerUnasked } = $authentication;
  // Who has just chosen a profile in a language of the other direction is not asked again. A start that
  // has only turned the layout round was on no screen yet.
  const isWatching = restartedAt && profileState && !isViewerUnasked;
  return isWatching ? STACK_NAMES.Main : $authentication.firstStack;
}

/** Where the client begins: by the stored session, and by what the realm lets guests do. */
export function firstRoute(): FirstRoute | undefined {
  // A session that ended during the start has led to a screen already.
  if (getActiveSceneName() !== STACK_NAMES.Splash) return undefined;

  // Who has just chosen a language on the page to sign in need not look for it again.
  const isSigningIn = restartedAt === ROUTE_NAMES.Login && !$authentication.isLoggedIn;
  return { target: stackAtStart(), isAtOnce: $authentication.isLoggedOut, isSigningIn };
}
