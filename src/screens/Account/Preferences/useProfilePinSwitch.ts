import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { showNotice } from '../../../alerts/showNotice';
import { currentFocusKeyRef } from '../../../focus/focusMemory';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { getState } from '../../../lib/store/core/holder';
import type { AppState } from '../../../lib/store/slices';
import { fetchProfiles } from '../../../lib/store/userProfile/fetchProfiles';
import { UserProfilePinProtection } from '../../../lib/store/userProfile/model';
import { useStore } from '../../../lib/store/useStore';
import { PinOverlayMode } from '../../../views/Account/Preferences/Overlay/pinOverlayMode';
import { usePinSwitch } from './usePinSwitch';

/**
 * Returns whether profiles are protected by a PIN, or undefined while this isn't loaded. Some services
 * send no `pinProtection` with the profiles if there is no PIN.
 */
const selectIsOn = ({ userProfile: { pinProtection, ids } }: AppState) =>
  pinProtection || ids.length > 0
    ? pinProtection === UserProfilePinProtection.PROTECTED
    : undefined;

/**
 * Returns the props of the switch for the profile PIN. A press first reloads the state of the switch.
 * Otherwise, a new PIN could replace one that was set on another device.
 */
export function useProfilePinSwitch() {
  const isOn = useStore(selectIsOn);
  const { onPress: openPinOverlay, ...toggle } = usePinSwitch(
    PinOverlayMode.PROFILE_LOCK_TOGGLE,
    isOn,
  );
  const screen = useContext(NavigationContext);
  const isFocused = useIsScreenFocused();
  const [isLoading, setIsLoading] = useState(false);

  function reload(callback?: (isDone: boolean) => void) {
    setIsLoading(true);
    fetchProfiles((isDone) => {
      setIsLoading(false);
      callback?.(isDone);
    });
  }
  const loadInitialState = useEffectEvent(() => {
    if (isOn === undefined) reload();
  });
  useEffect(() => {
    if (isFocused) loadInitialState();
  }, [isFocused]);

  return {
    ...toggle,
    isLoading,
    onPress() {
      if (isLoading) return;
      reload((isDone) => {
        // Do nothing if the viewer has moved on to another control or screen.
        if (!screen?.isFocused() || currentFocusKeyRef.current !== toggle.focusKey) return;
        const state = getState();
        const isOnNow = selectIsOn(state);
        if (!isDone || isOnNow === undefined) showNotice(getErrorLabel(state.userProfile.error));
        // Ask for the PIN only if the displayed state was correct. Otherwise, this press has only
        // updated the switch, and the viewer can press it again.
        else if (isOnNow === isOn) openPinOverlay();
      });
    },
  };
}
