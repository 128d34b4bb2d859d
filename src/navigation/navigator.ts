import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationState,
  type PartialState,
  type Route,
  StackActions,
} from '@react-navigation/native';
import { releaseScreens } from '../foundation/backKey';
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

/** The root navigator, once it is on the screen. Until then everything here does nothing. */
export const navigatorRef = createNavigationContainerRef<Record<string, object | undefined>>();

/** Goes to a route; one that is open already comes back to the front. */
export function navigate(name: RouteName, params?: object) {
  if (!navigatorRef.isReady()) return;
  navigatorRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
}

/** Goes where the set's own links lead. */
export const navigateToTarget = ({ stackName, params }: LinkTarget) =>
  navigate(stackName as RouteName, params);

export function goBack() {
  if (navigatorRef.isReady() && navigatorRef.canGoBack()) navigatorRef.goBack();
}

/** Goes to a route that takes the place of the one in front, unless it is open already. */
export function leaveFor(name: StackName, params?: object) {
  if (navigatorRef.isReady()) navigatorRef.dispatch(StackActions.popTo(name, params));
}

/** Leaves these routes alone, the last one on the screen, and no panel or question open over them. */
const reset = (...routes: { name: StackName; params?: object }[]) =>
  new Promise<void>((done) =>
    releaseScreens(() => {
      dismissDialogs();
      if (navigatorRef.isReady()) {
        navigatorRef.dispatch(CommonActions.reset({ index: routes.length - 1, routes }));
      }
      done();
    }),
  );

/** Leaves this one route on the screen and nothing to go back to. */
export const resetTo = (name: StackName, params?: object) => reset({ name, params });

/** Shows a route from which Back leads to the one below, wherever the viewer was before. */
export const showAbove = (below: StackName, name: StackName, params?: object) =>
  reset({ name: below }, { name, params });

export const navigateToHome = () => navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.Home });

export const navigateToLogin = () =>
  navigate(STACK_NAMES.Authentication, { screen: ROUTE_NAMES.Login });

/** The screen that the viewer sees, however deep it stands. */
export const getActiveRoute = (): Route<string> | undefined =>
  navigatorRef.isReady() ? navigatorRef.getCurrentRoute() : undefined;
export const getActiveSceneName = () => getActiveRoute()?.name;
export const getActiveSceneId = () => getActiveRoute()?.key;

/**
 * Whether the screen in front draws only what is near, as the browser of a set needs.
 * @public For lists that can also draw everything at once.
 */
export const isVirtualisedListRoute = () =>
  isWebBased && VIRTUALISED_ROUTES.includes(getActiveSceneName() ?? '');

/** Whether the viewer sees this route or comes to it on the way back. */
export const isOpen = (name: StackName) =>
  navigatorRef.isReady() &&
  Boolean(navigatorRef.getRootState()?.routes.some((route) => route.name === name));

/** Returns the screen that the viewer tried to open before they answered "Who's watching?". */
export function getWantedTarget(): LinkTarget | undefined {
  const { routes = [] } = (navigatorRef.isReady() && navigatorRef.getRootState()) || {};
  const question = routes.find(({ name }) => name === STACK_NAMES.Profile);
  return (question?.params as { wanted?: LinkTarget } | undefined)?.wanted;
}

/** Gives the screen in front other parameters, without leaving it. */
export function setSceneParams(params: object) {
  const source = getActiveSceneId();
  if (source) navigatorRef.dispatch({ ...CommonActions.setParams(params), source });
}

/** True on Home while nothing lies below it but the splash, which nobody goes back to. */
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

/** The route in front on the state's own level. */
export function getCurrentRoute(state: State | undefined) {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return { name: route?.name, params: route?.params };
}
