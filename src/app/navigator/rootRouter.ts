import {
  type NavigationState,
  type ParamListBase,
  type Router,
  StackRouter,
  type StackRouterOptions,
} from '@react-navigation/native';
import { STACK_NAMES } from '../../navigation/routes';
import { isUpgradeDue } from '../version';

interface Routes {
  routes: readonly { name: string; params?: object }[];
  index?: number;
}

const currentRouteName = ({ routes, index }: Routes) => routes[index ?? routes.length - 1]?.name;

/** Whether the upgrade screen is displayed, possibly behind alerts. */
const isUpgradeDisplayed = ({ routes, index = routes.length - 1 }: Routes) =>
  routes.slice(0, index + 1).findLast(({ name }) => name !== STACK_NAMES.Alert)?.name ===
  STACK_NAMES.Upgrade;

/**
 * Screens that can be opened before the viewer has answered "Who's watching?". The player can be opened
 * as well, but only for a video from a link. Any other screen opens after the answer.
 */
const ALLOWED_BEFORE_PROFILE_CHOICE: string[] = [
  STACK_NAMES.Authentication,
  STACK_NAMES.Alert,
  STACK_NAMES.Upgrade,
];

const isPlayer = ({ name }: { name: string }) => name === STACK_NAMES.VideoPlayer;

const BACK_ACTIONS = ['GO_BACK', 'POP', 'POP_TO_TOP'];

/**
 * Creates the router of the root navigator. It is a stack with three additional rules:
 * - The splash screen is only displayed at the start.
 * - If the client has to be upgraded, the upgrade screen is displayed. Only alerts can cover it.
 * - Before the viewer has answered "Who's watching?", most other screens stay closed.
 */
export function rootRouter(options: StackRouterOptions) {
  const stack = StackRouter(options);
  const router: typeof stack = {
    ...stack,
    getStateForAction(state, action, configuration) {
      const isStepBack = BACK_ACTIONS.includes(action.type);
      // Return null, so that `canGoBack()` returns false on the upgrade screen.
      if (isStepBack && currentRouteName(state) === STACK_NAMES.Upgrade) return null;
      const next = stack.getStateForAction(state, action, configuration);
      if (!next) return next;
      const upgrade = state.routes.find(({ name }) => name === STACK_NAMES.Upgrade);
      if (!isUpgradeDisplayed(next)) {
        if (upgrade) return stack.getStateForRouteFocus(state, upgrade.key);
        if (isUpgradeDue()) return { routes: [{ name: STACK_NAMES.Upgrade }] };
      }
      const profileIndex = next.routes.findIndex(({ name }) => name === STACK_NAMES.Profile);
      const routesAboveProfile = profileIndex < 0 ? [] : next.routes.slice(profileIndex + 1);
      // Allow the player if it is open already, or if a link opens it with a `RESET` action. In this
      // case, `canSkipProfileChoice` has checked that no PIN is needed.
      const isLinked = action.type === 'RESET' || state.routes.some(isPlayer);
      const blockedRoutes = routesAboveProfile.filter(
        ({ name }) => !ALLOWED_BEFORE_PROFILE_CHOICE.includes(name),
      );
      const requestedRoute = blockedRoutes.find((route) => !isLinked || !isPlayer(route));
      if (requestedRoute) {
        const params = {
          wanted: { stackName: requestedRoute.name, params: requestedRoute.params },
        };
        const profileRoute = { ...next.routes[profileIndex], params };
        const routes = [...next.routes.slice(0, profileIndex), profileRoute];
        return { ...next, routes, index: profileIndex } as typeof next;
      }
      if (currentRouteName(next) !== STACK_NAMES.Splash) return next;
      return isStepBack ? null : state;
    },
  };
  return router as Router<
    NavigationState<ParamListBase>,
    Parameters<typeof stack.getStateForAction>[1]
  >;
}
