import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationState,
  type PartialState,
  type Route,
  StackActions,
} from '@react-navigation/native';
import { closeOverlays } from '../foundation/backKey';
import { isWebBased } from '../platform/detection';
import { dismissDialogs } from '../platform/dialog';
import type { LinkTarget } from '../platform/integrations';
import {
  ROUTE_NAMES,
  type RouteName,
  STACK_NAMES,
  type StackName,
  VIRTUALISED_ROUTES,
} from './routes';

type State = NavigationState | PartialState<NavigationState>;

/** The root navigator. Until it's rendered, the functions of this module can't navigate. */
export const navigatorRef = createNavigationContainerRef<Record<string, object | undefined>>();

/**
 * Opens a route. If the route is open already, the client returns to it and closes the routes above.
 */
export function navigate(name: RouteName, params?: object) {
  if (!navigatorRef.isReady()) return;
  navigatorRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
}

/** Opens the screen that a link from the device leads to. */
export const navigateToTarget = ({ stackName, params }: LinkTarget) =>
  navigate(stackName as RouteName, params);

export function goBack() {
  if (navigatorRef.isReady() && navigatorRef.canGoBack()) navigatorRef.goBack();
}

/** Navigates back to a route if it is open. Otherwise, the route replaces the current one. */
export function popTo(name: StackName, params?: object) {
  if (navigatorRef.isReady()) navigatorRef.dispatch(StackActions.popTo(name, params));
}

/** Replaces all open routes with these and displays the last one. Closes overlays and dialogs first. */
const reset = (...routes: { name: StackName; params?: object }[]) =>
  new Promise<void>((done) =>
    closeOverlays(() => {
      dismissDialogs();
      if (navigatorRef.isReady()) {
        navigatorRef.dispatch(CommonActions.reset({ index: routes.length - 1, routes }));
      }
      done();
    }),
  );

/** Replaces all open routes with this one, so that the viewer can't go back. */
export const resetTo = (name: StackName, params?: object) => reset({ name, params });

/** Replaces all open routes with two: `name` is displayed, and the back key leads to `below`. */
export const showAbove = (below: StackName, name: StackName, params?: object) =>
  reset({ name: below }, { name, params });

export const navigateToHome = () => navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.Home });

export const navigateToLogin = () =>
  navigate(STACK_NAMES.Authentication, { screen: ROUTE_NAMES.Login });

/** Returns the route of the current screen, also if it belongs to a nested navigator. */
export const getActiveRoute = (): Route<string> | undefined =>
  navigatorRef.isReady() ? navigatorRef.getCurrentRoute() : undefined;
export const getActiveSceneName = () => getActiveRoute()?.name;
export const getActiveSceneId = () => getActiveRoute()?.key;

/**
 * Whether the lists of the current screen render only nearby items. Some screens do this where the
 * client runs in a device's browser, which may be slow.
 * @public For lists that can also render all items at once.
 */
export const isVirtualisedListRoute = () =>
  isWebBased && VIRTUALISED_ROUTES.includes(getActiveSceneName() ?? '');

/** Whether a route of the root navigator is displayed or can be reached with the back key. */
export const isOpen = (name: StackName) =>
  navigatorRef.isReady() &&
  Boolean(navigatorRef.getRootState()?.routes.some((route) => route.name === name));

/** Returns the screen that the viewer wanted to open before they had to choose a profile. */
export function getWantedTarget(): LinkTarget | undefined {
  const { routes = [] } = (navigatorRef.isReady() && navigatorRef.getRootState()) || {};
  const question = routes.find(({ name }) => name === STACK_NAMES.Profile);
  return (question?.params as { wanted?: LinkTarget } | undefined)?.wanted;
}

/** Changes parameters of the current screen without leaving it. */
export function setSceneParams(params: object) {
  const source = getActiveSceneId();
  if (source) navigatorRef.dispatch({ ...CommonActions.setParams(params), source });
}

/**
 * Whether Home is displayed and no other route of the root navigator is open, except the splash screen.
 */
export function isScreenAfterLogin(): boolean {
  if (!navigatorRef.isReady()) return false;
  const { routes: open } = navigatorRef.getRootState() ?? { routes: [] };
  const routes = open.filter(({ name }) => name !== STACK_NAMES.Splash);
  return (
    routes.length === 1 &&
    routes[0]?.name === STACK_NAMES.Main &&
    getActiveSceneName() === ROUTE_NAMES.Home
  );
}

/** Returns the current route of a navigator's state, without looking into nested navigators. */
export function getCurrentRoute(state: State | undefined) {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return { name: route?.name, params: route?.params };
}
