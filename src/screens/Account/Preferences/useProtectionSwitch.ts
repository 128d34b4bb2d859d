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

/** Nothing until the service has told. */
const readIsOn = ({ userProfile: { pinProtection } }: AppState) =>
  pinProtection ? pinProtection === UserProfilePinProtection.PROTECTED : undefined;

/**
 * The switch of the PIN that protects the profiles. A new PIN takes the place of one that was set
 * elsewhere, so the service is asked before every change.
 */
export function useProtectionSwitch() {
  const isOn = useStore(readIsOn);
  const { onPress: askForPin, ...toggle } = usePinSwitch(PinOverlayMode.PROFILE_LOCK_TOGGLE, isOn);
  const screen = useContext(NavigationContext);
  const isInFront = useIsScreenFocused();
  const [isLoading, setIsLoading] = useState(false);

  function ask(callback?: (isDone: boolean) => void) {
    setIsLoading(true);
    fetchProfiles((isDone) => {
      setIsLoading(false);
      callback?.(isDone);
    });
  }
  const learn = useEffectEvent(() => {
    if (isOn === undefined) ask();
  });
  useEffect(() => {
    if (isInFront) learn();
  }, [isInFront]);

  return {
    ...toggle,
    isLoading,
    onPress() {
      if (isLoading) return;
      ask((isDone) => {
        // Who has gone on meanwhile is not called back.
        if (!screen?.isFocused() || currentFocusKeyRef.current !== toggle.focusKey) return;
        const state = getState();
        const isOnNow = readIsOn(state);
        if (!isDone || isOnNow === undefined) showNotice(getErrorLabel(state.userProfile.error));
        // Where it has changed, the viewer sees that first.
        else if (isOnNow === isOn) askForPin();
      });
    },
  };
}
