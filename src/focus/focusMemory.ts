import { getActiveSceneId, getActiveSceneName } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { FocusKeys } from './focusKeys';

/**
 * Key of the control that has the focus, or had it last. An overlay stores this key when it opens, and
 * returns the focus to that control when it closes. Components can change the key to return the focus
 * elsewhere.
 */
export const currentFocusKeyRef = { current: '' };

const isMenuKey = (key: string) => key.startsWith(FocusKeys.SIDE_NAV_BAR);

/** Whether the focus is in a side menu or in the panel that opens beside it. */
export const isInMenu = () => isMenuKey(currentFocusKeyRef.current);

/**
 * For each route key, the key of the control that gets the focus when the viewer returns to that
 * screen: the last focused control there, or the menu tab from which the viewer left.
 */
export const screenFocusKeys: Record<string, string> = {};

/**
 * Parts of the keys of controls that aren't remembered when they get the focus. The focus doesn't
 * return to these controls.
 */
export const screenFocusKeysIgnoreList = [
  FocusKeys.AUTO_ASSIGNED_PREFIX,
  FocusKeys.SIDE_NAV_BAR,
  FocusKeys.LOADING_INDICATOR,
] as const;

/** Key of the route that was current when the focus last moved. */
let previousScreen = '';

export function rememberFocus(key: string) {
  const screen = getActiveSceneId() ?? '';
  // If an alert opens while the viewer is in a side menu, remember the menu tab for the screen below:
  // the focus returns there when the alert closes.
  const isNewAlert = screen !== previousScreen && getActiveSceneName() === STACK_NAMES.Alert;
  if (isNewAlert && isInMenu()) {
    screenFocusKeys[previousScreen] = currentFocusKeyRef.current;
  }
  currentFocusKeyRef.current = key;
  // When an alert follows an overlay, the overlay first returns the focus to the menu below the alert.
  // Keep `previousScreen`, so that the menu is remembered when the alert takes the focus.
  if (isNewAlert && isMenuKey(key)) return;
  previousScreen = screen;
  const isIgnored = screenFocusKeysIgnoreList.some((part) => key.includes(part));
  if (screen && !isIgnored) screenFocusKeys[screen] = key;
}

/**
 * Forgets which control on the current screen had the focus last, so that the screen chooses one again.
 * @public For screens that replace their controls.
 */
export function removeCurrentScreenFocusKey() {
  delete screenFocusKeys[getActiveSceneId() ?? ''];
}

/**
 * Forgets where to return the focus on screens that the viewer left from the menu. Otherwise, the focus
 * would return to the menu when such a screen is displayed again.
 */
export function forgetScreensLeftFromMenu() {
  for (const [screen, key] of Object.entries(screenFocusKeys)) {
    if (isMenuKey(key)) delete screenFocusKeys[screen];
  }
}

/** Whether controls and focus guides are outlined, for debugging. */
export const visualDebug = false;
