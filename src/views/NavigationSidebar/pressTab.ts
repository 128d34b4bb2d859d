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

/** What a tab of the main menu stands for: a section of the service, or a view of the client. */
export const idOf = ({ type, data }: MenuItem): string =>
  (type === MenuItemType.SECTION ? data?.section : data?.view) ?? '';

const has = <Names extends object>(names: Names, name: PropertyKey): name is keyof Names =>
  Object.hasOwn(names, name);
const sections: Record<string, string> = ContentSection;

function forgetPlaceOn(name: string) {
  for (const route of Object.keys(screenFocusKeys)) {
    if (route.startsWith(`${name}-`)) delete screenFocusKeys[route];
  }
}

/** Gives a screen the focus as soon as it has something for it: not where it was left, but anew. */
export function enterScreen(name: string) {
  forgetPlaceOn(name);
  reopenGroup(screenKeyOf(name));
  // What it showed before still stands until the press is through.
  queueMicrotask(() => setFocus(screenKeyOf(name)));
}

function openScreen(id: string, name: string) {
  // Search has no rows of its own to load.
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
  // It may have been left from the menu beside it.
  forgetPlaceOn(ROUTE_NAMES.CustomSection);
  navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.CustomSection, params: { section } });
}

function openStack(id: string, name: string) {
  if (!has(STACK_NAMES, name)) {
    console.warn(`The menu names a view that this client doesn't have: "${id}"`);
    return setFocus(screenKeyOf(getActiveSceneName() ?? ''));
  }
  // The menu is where the viewer comes back to.
  const scene = getActiveSceneId();
  if (scene) screenFocusKeys[scene] = tabKeyOf(id);
  if (name === STACK_NAMES.Account && !$authentication.isLoggedIn) navigateToLogin();
  else navigate(name);
}

/** Goes where a tab of the main menu leads. */
export function pressTab(item: MenuItem, openLiveNow: () => void) {
  const id = idOf(item);
  const name = id.charAt(0).toUpperCase() + id.slice(1);
  if (isPlatformTvos && name === ROUTE_NAMES.Search) navigate(ROUTE_NAMES.Search);
  else if (has(ROUTE_NAMES, name)) openScreen(id, name);
  else if (isLiveTab(id)) openLiveNow();
  else if (item.type === MenuItemType.SECTION) openSection(id);
  else openStack(id, name);
}
