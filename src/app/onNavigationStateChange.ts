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

/** The screen in front: the root route, or what it shows, two levels down at most. */
function sceneNameOf(state: State): string {
  const child = childOf(state);
  const names = [state, child, childOf(child)].map((level) => getCurrentRoute(level).name);
  return names.filter(Boolean).at(-1) ?? '';
}

const routeKeysOf = ({ routes }: State): (string | undefined)[] =>
  routes.flatMap(({ key, state }) => [key, ...(state ? routeKeysOf(state) : [])]);

function forgetGoneScreens(state: State) {
  const routes = routeKeysOf(state);
  for (const route of Object.keys(screenFocusKeys)) {
    if (!routes.includes(route)) delete screenFocusKeys[route];
  }
}

/** The account's menu stands beside its screens; a press there says by itself whether the focus goes over. */
const isInAccountMenu = (state: State) =>
  getCurrentRoute(state).name === STACK_NAMES.Account && isInMenu();

/** What belongs to every change of the screen in front: above all, the focus comes along. */
export function onNavigationStateChange(state: State | undefined) {
  if (!state) return;
  const scene = sceneNameOf(state);
  Object.assign(restartNote, { screen: scene, wanted: getWantedTarget() });
  const isOnMain = getCurrentRoute(state).name === STACK_NAMES.Main;
  if (isOnMain && scene !== ROUTE_NAMES.Search && getStore()?.getState().search?.query) {
    getStore()?.dispatch(SearchActions.empty());
  }
  forgetGoneScreens(state);
  if (isInAccountMenu(state)) return;
  const left = screenFocusKeys[getActiveSceneId() ?? ''];
  setFocus(left?.startsWith(FocusKeys.SIDE_NAV_BAR) ? left : screenKeyOf(scene));
}
