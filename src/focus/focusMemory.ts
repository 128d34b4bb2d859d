import { getActiveSceneId, getActiveSceneName } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { FocusKeys } from './focusKeys';

/**
 * Key of the control that had the focus last. An overlay returns the focus there when it closes.
 * Components can change the key to return the focus elsewhere.
 */
export const currentFocusKeyRef = { current: '' };

const isMenuKey = (key: string) => key.startsWith(FocusKeys.SIDE_NAV_BAR);

/** Whether the focus is in a side menu or in the panel that opens beside it. */
export const isInMenu = () => isMenuKey(currentFocusKeyRef.current);

/** For each route key, the key of the control on that screen that had the focus last. */
export const screenFocusKeys: Record<string, string> = {};

/**
 * Controls with one of these parts in their key aren't remembered: the focus doesn't return to them.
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
 * @public For screens that will have other controls by then.
 */
export function removeCurrentScreenFocusKey() {
  delete screenFocusKeys[getActiveSceneId() ?? ''];
}

/**
 * Forgets where the focus was on the screens that the viewer left from the menu, so that the screens
 * themselves get the focus.
 */
export function forgetScreensLeftFromMenu() {
  for (const [screen, key] of Object.entries(screenFocusKeys)) {
    if (isMenuKey(key)) delete screenFocusKeys[screen];
  }
}

/** Whether controls and focus guides are outlined, for debugging. */
export const visualDebug = false;
