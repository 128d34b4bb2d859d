/*
 * Shows the parental-control switch and, while it is on, a second button for a forgotten PIN. The
 * state comes from the session user in the store, and `usePinSwitch` turns it into the props of
 * the first button. A press doesn't change the state here: it opens an overlay, and the section
 * renders again once the store has changed.
 */
import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { AuthenticationSelectors } from '../../../lib/store/authentication/selectors';
import { Overlays } from '../../../lib/store/overlay/overlays';
import { useStore } from '../../../lib/store/useStore';
import { BUTTON_LABELS, TTS_LABELS } from '../../../localisation/labelKeys';
import { forgetPin } from '../../../views/Account/Preferences/Overlay/forgetPin';
import { PinOverlayMode } from '../../../views/Account/Preferences/Overlay/pinOverlayMode';
import { useOverlay } from '../../../views/Overlay/OverlayContext';
import { PreferencesButton } from './PreferencesButton';
import { Section } from './Section';
import { usePinSwitch } from './usePinSwitch';

/**
 * The section of the Preferences screen with the switch for parental control, which applies to the
 * whole account.
 */
export function ParentalControls() {
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  // `Boolean` turns a missing user or a missing `par` into false. `PreferencesButton` takes
  // undefined to mean a button without a switch, so without the conversion the indicator would
  // vanish instead of showing "off".
  const isOn = Boolean(useStore(AuthenticationSelectors.getSessionUser)?.par);
  const toggle = usePinSwitch(PinOverlayMode.PARENTAL_CONTROL, isOn);
  return (
    <Section
      heading={TTS_LABELS.PARENTAL_CONTROL}
      description={TTS_LABELS.PARENTAL_CONTROLS_DESCRIPTION}
    >
      <PreferencesButton label={BUTTON_LABELS.TOGGLE_PARENTAL_CONTROLS} {...toggle} />
      {isOn && (
        <PreferencesButton
          label={TTS_LABELS.FORGOT_PIN}
          focusKey={FocusKeys.FORGOT_PIN}
          onPress={() =>
            openOverlay(Overlays.ForgotPin, {
              navigation,
              requestEmail: forgetPin.ofParentalControl,
            })
          }
        />
      )}
    </Section>
  );
}
