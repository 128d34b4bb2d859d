import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { Overlays } from '../../../lib/store/overlay/overlays';
import type {
  PinOverlayMode,
  PinOverlayPayload,
} from '../../../views/Account/Preferences/Overlay/pinOverlayMode';
import { rejectChildProfile } from '../../../views/Account/rejectChildProfile';
import { useOverlay } from '../../../views/Overlay/OverlayContext';

/**
 * Returns the props of a switch that asks for a PIN when it is pressed. While a child's profile is
 * active, a press shows a message instead.
 */
export function usePinSwitch(pinType: PinOverlayMode, isPinLocked?: boolean) {
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  const focusKey = FocusKeys.TOGGLE_LOCK;
  const payload: PinOverlayPayload = {
    navigation,
    pinType,
    isPinLocked,
    focusKeyOnClose: focusKey,
  };
  return {
    focusKey,
    isToggled: isPinLocked,
    onPress() {
      if (!rejectChildProfile()) openOverlay(Overlays.PinOverlay, payload);
    },
  };
}
