import { screenKeyOf, tabKeyOf } from '../../focus/focusKeys';
import { screenFocusKeys } from '../../focus/focusMemory';
import { reopenGroup, setFocus } from '../../focus/registry';
import { loadSection, refreshSection } from '../../lib/store/content/refresh';
import { ContentSection } from '../../lib/store/content/vocabulary';
import { type MenuItem, MenuItemType } from '../../lib/store/menu/actions';
import {
  getActiveSceneId,
  getActiveSceneName,
  navigate,
  navigateToLogin,
  setSceneParams,
} from '../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { $authentication } from '../../session/authentication';
import { isLiveTab } from './useShouldHideTab';

/** Returns the name of the section or the view that a tab of the main menu opens. */
export const getTabId = ({ type, data }: MenuItem): string =>
  (type === MenuItemType.SECTION ? data?.section : data?.view) ?? '';

const has = <Names extends object>(names: Names, name: PropertyKey): name is keyof Names =>
  Object.hasOwn(names, name);
const sections: Record<string, string> = ContentSection;
/**
 * The screens next to the menu that tabs refer to by name. `ROUTE_NAMES` has more names, but those can
 * also belong to sections of the service, such as "history".
 */
const mainScreens: readonly string[] = [
  ROUTE_NAMES.Home,
  ROUTE_NAMES.Browse,
  ROUTE_NAMES.Schedule,
  ROUTE_NAMES.Search,
  ROUTE_NAMES.LicenceTerms,
];
/**
 * Routes that can't be opened from the menu: the root navigator already displays `Main`, never returns
 * to `Splash`, and doesn't have the others.
 */
const closedRoutes: readonly string[] = [
  STACK_NAMES.Main,
  STACK_NAMES.Splash,
  STACK_NAMES.Stuff,
  STACK_NAMES.Video,
  STACK_NAMES.VideoWithOverlay,
  STACK_NAMES.Watchlists,
];

function forgetFocusOn(name: string) {
  for (const route of Object.keys(screenFocusKeys)) {
    if (route.startsWith(`${name}-`)) delete screenFocusKeys[route];
  }
}

/**
 * Moves the focus from the menu to the start of a screen, not to the control that had the focus there
 * before.
 */
export function enterScreen(name: string) {
  forgetFocusOn(name);
  reopenGroup(screenKeyOf(name));
  // Wait until the screen displays its new content.
  queueMicrotask(() => setFocus(screenKeyOf(name)));
}

function openScreen(id: string, name: string) {
  // Reload the rows of the screen. The Search screen has no rows to reload.
  if (name !== ROUTE_NAMES.Search) refreshSection(sections[id.toUpperCase()]);
  navigate(STACK_NAMES.Main, { screen: name });
  enterScreen(name);
}

function openSection(section: string) {
  if (getActiveSceneName() === ROUTE_NAMES.CustomSection) {
    loadSection(section);
    setSceneParams({ section });
    return;
  }
  refreshSection(section);
  // Forget which control had the focus on this screen. If it was a tab of the menu, the focus would
  // return to the menu.
  forgetFocusOn(ROUTE_NAMES.CustomSection);
  navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.CustomSection, params: { section } });
}

function openStack(id: string, name: string) {
  if (!has(STACK_NAMES, name) || closedRoutes.includes(name)) {
    console.warn(
      `The menu has an entry for a view that this client doesn't know: "${id}". Correct the menu's settings.`,
    );
    return setFocus(screenKeyOf(getActiveSceneName() ?? ''));
  }
  // Remember the tab, so that it gets the focus when the viewer returns to this screen.
  const scene = getActiveSceneId();
  if (scene) screenFocusKeys[scene] = tabKeyOf(id);
  if (name === STACK_NAMES.Account && !$authentication.isLoggedIn) navigateToLogin();
  else navigate(name);
}

/** Opens the screen or the panel of a tab in the main menu. */
export function pressTab(item: MenuItem, openLiveNow: () => void) {
  const id = getTabId(item);
  const name = id.charAt(0).toUpperCase() + id.slice(1);
  if (isPlatformTvos && name === ROUTE_NAMES.Search) navigate(ROUTE_NAMES.Search);
  else if (mainScreens.includes(name)) openScreen(id, name);
  else if (isLiveTab(id)) openLiveNow();
  else if (item.type === MenuItemType.SECTION) openSection(id);
  else openStack(id, name);
}
