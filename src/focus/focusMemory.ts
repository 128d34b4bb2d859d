import { getActiveSceneId, getActiveSceneName } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { FocusKeys } from './focusKeys';

/**
 * Key of the latest focused control. An overlay reads this key when it opens, and returns the focus to
 * that control when it closes.
 */
export const currentFocusKeyRef = { current: '' };

const isMenuKey = (key: string) => key.startsWith(FocusKeys.SIDE_NAV_BAR);

/** Whether the focus is in a side menu or in the panel that opens beside it. */
export const isInMenu = () => isMenuKey(currentFocusKeyRef.current);

/**
 * Where the focus returns on each screen: the focus keys of controls, by the route key of the screen.
 */
export const screenFocusKeys: Record<string, string> = {};

/**
 * Parts of focus keys. A control whose key contains one of them isn't stored in `screenFocusKeys`,
 * except for a menu tab that has the focus when an alert opens.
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
  // If an alert opens while a menu tab has the focus, remember the tab: the focus returns there when
  // the alert closes.
  const isNewAlert = screen !== previousScreen && getActiveSceneName() === STACK_NAMES.Alert;
  if (isNewAlert && isInMenu()) {
    screenFocusKeys[previousScreen] = currentFocusKeyRef.current;
  }
  currentFocusKeyRef.current = key;
  // If the menu gets the focus while an alert opens, don't update `previousScreen` yet: an overlay that
  // closes at the same time returns the focus to the menu, and the alert takes it afterwards.
  if (isNewAlert && isMenuKey(key)) return;
  previousScreen = screen;
  const isIgnored = screenFocusKeysIgnoreList.some((part) => key.includes(part));
  if (screen && !isIgnored) screenFocusKeys[screen] = key;
}

/**
 * Forgets the last focused control of the current screen, so that the focus doesn't return to it.
 * @public Screens that replace their controls while they are displayed need this function.
 */
export function removeCurrentScreenFocusKey() {
  delete screenFocusKeys[getActiveSceneId() ?? ''];
}

/**
 * Deletes menu tabs from `screenFocusKeys`, so that the focus doesn't return to the menu when a screen
 * is displayed again.
 */
export function forgetScreensLeftFromMenu() {
  for (const [screen, key] of Object.entries(screenFocusKeys)) {
    if (isMenuKey(key)) delete screenFocusKeys[screen];
  }
}

/** Set this to true to outline controls and focus guides while debugging. */
export const visualDebug = false;
