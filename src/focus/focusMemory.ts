import { getActiveSceneId, getActiveSceneName } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { FocusKeys } from './focusKeys';

/** The key that last had the focus. Who opens an overlay may say here where the focus returns to. */
export const currentFocusKeyRef = { current: '' };

const isMenuKey = (key: string) => key.startsWith(FocusKeys.SIDE_NAV_BAR);

/** Whether the viewer is in a side menu, or in what has opened beside it. */
export const isInMenu = () => isMenuKey(currentFocusKeyRef.current);

/** For each visit of a screen the key that last had the focus there. */
export const screenFocusKeys: Record<string, string> = {};

/** What passes by is no place to return to: unnamed controls, side menus and loading signs. */
export const screenFocusKeysIgnoreList = [
  FocusKeys.AUTO_ASSIGNED_PREFIX,
  FocusKeys.SIDE_NAV_BAR,
  FocusKeys.LOADING_INDICATOR,
] as const;

/** The screen that was in front when the focus last moved. */
let screenBefore = '';

export function rememberFocus(key: string) {
  const screen = getActiveSceneId() ?? '';
  // A question that was asked in the menu beside the screen leads back there.
  const isAsked = screen !== screenBefore && getActiveSceneName() === STACK_NAMES.Alert;
  if (isAsked && isInMenu()) {
    screenFocusKeys[screenBefore] = currentFocusKeyRef.current;
  }
  currentFocusKeyRef.current = key;
  // When an alert follows an overlay, the overlay first returns the focus to the menu below the alert. Leave
  // `screenBefore` as it is, so that the menu is remembered when the alert takes the focus.
  if (isAsked && isMenuKey(key)) return;
  screenBefore = screen;
  const isPassing = screenFocusKeysIgnoreList.some((part) => key.includes(part));
  if (screen && !isPassing) screenFocusKeys[screen] = key;
}

/**
 * The screen in front is entered anew the next time.
 * @public For screens that will have other controls by then.
 */
export function removeCurrentScreenFocusKey() {
  delete screenFocusKeys[getActiveSceneId() ?? ''];
}

/** Forgets the screens that the viewer left from the menu, so that the screens themselves get the focus. */
export function forgetPlacesInMenu() {
  for (const [screen, key] of Object.entries(screenFocusKeys)) {
    if (isMenuKey(key)) delete screenFocusKeys[screen];
  }
}

/** Outlines controls and guides, to see where the focus can go. */
export const visualDebug = false;
