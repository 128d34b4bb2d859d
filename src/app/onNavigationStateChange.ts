import type { NavigationState, PartialState } from '@react-navigation/native';
import { FocusKeys, screenKeyOf } from '../focus/focusKeys';
import { isInMenu, screenFocusKeys } from '../focus/focusMemory';
import { setFocus } from '../focus/registry';
import { getStore } from '../lib/store/core/holder';
import { SearchActions } from '../lib/store/search/actions';
import { getActiveSceneId, getCurrentRoute, getWantedTarget } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { restartNote } from '../platform/application';

type State = NavigationState | PartialState<NavigationState>;

const childOf = (state: State | undefined): State | undefined =>
  state?.routes[state.index ?? state.routes.length - 1]?.state;

/**
 * Returns the name of the current screen, which may belong to a nested navigator up to two levels below
 * the root.
 */
function getScreenName(state: State): string {
  const child = childOf(state);
  const names = [state, child, childOf(child)].map((level) => getCurrentRoute(level).name);
  return names.filter(Boolean).at(-1) ?? '';
}

const routeKeysOf = ({ routes }: State): (string | undefined)[] =>
  routes.flatMap(({ key, state }) => [key, ...(state ? routeKeysOf(state) : [])]);

function forgetClosedScreens(state: State) {
  const routes = routeKeysOf(state);
  for (const route of Object.keys(screenFocusKeys)) {
    if (!routes.includes(route)) delete screenFocusKeys[route];
  }
}

/**
 * Whether the focus is in the account's menu. This menu itself decides when the focus moves to a screen
 * that the viewer has opened there.
 */
const isInAccountMenu = (state: State) =>
  getCurrentRoute(state).name === STACK_NAMES.Account && isInMenu();

/**
 * Called when the navigation state has changed. Moves the focus to the current screen. Also removes
 * data that is no longer needed, such as the results of a search that the viewer has left.
 */
export function onNavigationStateChange(state: State | undefined) {
  if (!state) return;
  const screenName = getScreenName(state);
  Object.assign(restartNote, { screen: screenName, wanted: getWantedTarget() });
  const isOnMain = getCurrentRoute(state).name === STACK_NAMES.Main;
  if (isOnMain && screenName !== ROUTE_NAMES.Search && getStore()?.getState().search?.query) {
    getStore()?.dispatch(SearchActions.empty());
  }
  forgetClosedScreens(state);
  if (isInAccountMenu(state)) return;
  const rememberedKey = screenFocusKeys[getActiveSceneId() ?? ''];
  setFocus(
    rememberedKey?.startsWith(FocusKeys.SIDE_NAV_BAR) ? rememberedKey : screenKeyOf(screenName),
  );
}
