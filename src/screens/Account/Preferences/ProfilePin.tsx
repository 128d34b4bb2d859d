import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { useStore } from '../../../lib/store/useStore';
import { BUTTON_LABELS, TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { PinOverlayMode } from '../../../views/Account/Preferences/Overlay/pinOverlayMode';
import { PreferencesButton } from './PreferencesButton';
import { Section } from './Section';
import { usePinSwitch } from './usePinSwitch';

const { ENABLE_PROFILE_PIN_PROTECTION, DISABLE_PROFILE_PIN_PROTECTION } = BUTTON_LABELS;

/** Keeps children out of the profiles of adults. */
export function ProfilePin() {
  const isOn = useStore(UserProfileSelector.getIsPinProtected);
  const toggle = usePinSwitch(PinOverlayMode.PROFILE_LOCK_TOGGLE, isOn);
  return (
    <Section description={TRANSLATION_LABELS.PIN_PROTECTION_EXPLANATION}>
      <PreferencesButton
        label={isOn ? DISABLE_PROFILE_PIN_PROTECTION : ENABLE_PROFILE_PIN_PROTECTION}
        {...toggle}
      />
    </Section>
  );
}
