import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../foundation/values';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import { getActiveSceneId } from '../navigation/navigator';
import { FocusKeys } from './focusKeys';
import { currentFocusKeyRef, screenFocusKeys } from './focusMemory';
import { setFocus } from './registry';

/** Time for which `shouldStealFocus` stays true once it is set, in milliseconds. */
const STEAL_DURATION_MS = 1000;
/**
 * Delay before the focus is restored when the viewer returns to a screen. Nothing happens if the viewer
 * leaves the screen again within this time.
 */
const RETURN_DELAY_MS = 300;

/**
 * Prefixes of the focus keys of menu tabs and of controls whose key is generated. While such a control
 * has the focus, a screen that is displayed again doesn't restore its own focus.
 */
const unrememberedPrefixes = [FocusKeys.SIDE_NAV_BAR, FocusKeys.AUTO_ASSIGNED_PREFIX];
const isViewerElsewhere = () =>
  isOverlayOpen() ||
  unrememberedPrefixes.some((start) => currentFocusKeyRef.current.startsWith(start));

/**
 * Calls `whileFocused` as soon as the screen around the component is the current one. When the viewer
 * leaves the screen, calls the function that `whileFocused` has returned. Does nothing outside of
 * screens.
 */
function useWhileScreenFocused(isEnabled: boolean, whileFocused: () => () => void) {
  const screen = useContext(NavigationContext);
  // Always call the latest `whileFocused`, which knows the current key of the control.
  const startLatest = useEffectEvent(whileFocused);
  useEffect(() => {
    if (!screen || !isEnabled) return;
    let cleanUp = screen.isFocused() ? startLatest() : undefined;
    const unsubscribers = [
      screen.addListener('focus', () => {
        cleanUp?.();
        cleanUp = startLatest();
      }),
      screen.addListener('blur', () => cleanUp?.()),
    ];
    return () => {
      cleanUp?.();
      for (const unsubscribe of unsubscribers) unsubscribe();
    };
  }, [screen, isEnabled]);
}

/**
 * Lets a control take the focus without a key press: when `forceFocus` is set, and when the viewer
 * returns to a screen that they left from this control.
 */
export function useShouldStealFocus(
  forceFocus: boolean,
  focusKey: string,
  isFocusRestorable: boolean,
) {
  const [shouldStealFocus, setShouldStealFocus] = useState(forceFocus);
  const [previousForceFocus, setPreviousForceFocus] = useState(forceFocus);
  if (previousForceFocus !== forceFocus) {
    setPreviousForceFocus(forceFocus);
    setShouldStealFocus(forceFocus);
  }

  useEffect(() => {
    if (!shouldStealFocus) return;
    const timer = setTimeout(() => setShouldStealFocus(false), STEAL_DURATION_MS);
    return () => clearTimeout(timer);
  }, [shouldStealFocus]);

  useWhileScreenFocused(isFocusRestorable, () => {
    const shouldReturn = () =>
      currentFocusKeyRef.current !== focusKey &&
      screenFocusKeys[getActiveSceneId() ?? ''] === focusKey;
    if (!shouldReturn()) return noop;
    const timer = setTimeout(() => {
      // Check again: the viewer may have moved the focus in the meantime. Call `setFocus`, since
      // `setShouldStealFocus` would only move the focus at the next render.
      if (shouldReturn() && !isViewerElsewhere()) setFocus(focusKey);
    }, RETURN_DELAY_MS);
    return () => clearTimeout(timer);
  });

  return { shouldStealFocus, setShouldStealFocus };
}
