import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../foundation/values';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import { getActiveSceneId } from '../navigation/navigator';
import { FocusKeys } from './focusKeys';
import { currentFocusKeyRef, screenFocusKeys } from './focusMemory';
import { setFocus } from './registry';

/** How long a control goes on asking for the focus. */
const STEAL_TIME = 1000;
/** A screen that is shown again first settles, since it may be left at once. */
const RETURN_DELAY = 300;

/** These are not remembered, and a card that is drawn anew would call the viewer away from them. */
const unremembered = [FocusKeys.SIDE_NAV_BAR, FocusKeys.AUTO_ASSIGNED_PREFIX];
const isPlaceTaken = () =>
  isOverlayOpen() || unremembered.some((start) => currentFocusKeyRef.current.startsWith(start));

/** Runs while the screen that holds the component is in front; what lies outside has none. */
function useScreenFocus(isWanted: boolean, whileFocused: () => () => void) {
  const screen = useContext(NavigationContext);
  // A control may be given another key while its screen is shown.
  const begin = useEffectEvent(whileFocused);
  useEffect(() => {
    if (!screen || !isWanted) return;
    let end = screen.isFocused() ? begin() : undefined;
    const listening = [
      screen.addListener('focus', () => {
        end?.();
        end = begin();
      }),
      screen.addListener('blur', () => end?.()),
    ];
    return () => {
      end?.();
      for (const stop of listening) stop();
    };
  }, [screen, isWanted]);
}

/**
 * When a control takes the focus by itself: each time that it is told to, and when the viewer comes
 * back to a screen that was left from it.
 */
export function useShouldStealFocus(
  forceFocus: boolean,
  focusKey: string,
  isFocusRestorable: boolean,
) {
  const [shouldStealFocus, setShouldStealFocus] = useState(forceFocus);
  const [followed, setFollowed] = useState(forceFocus);
  if (followed !== forceFocus) {
    setFollowed(forceFocus);
    setShouldStealFocus(forceFocus);
  }

  useEffect(() => {
    if (!shouldStealFocus) return;
    const timer = setTimeout(() => setShouldStealFocus(false), STEAL_TIME);
    return () => clearTimeout(timer);
  }, [shouldStealFocus]);

  useScreenFocus(isFocusRestorable, () => {
    const isMissed = () =>
      currentFocusKeyRef.current !== focusKey &&
      screenFocusKeys[getActiveSceneId() ?? ''] === focusKey;
    if (!isMissed()) return noop;
    // Who has gone on meanwhile must not be called back, not even by a key press before the next
    // drawing: the control takes the focus in the moment in which it asks.
    const timer = setTimeout(() => {
      if (isMissed() && !isPlaceTaken()) setFocus(focusKey);
    }, RETURN_DELAY);
    return () => clearTimeout(timer);
  });

  return { shouldStealFocus, setShouldStealFocus };
}
