import { BUTTON_LABELS, TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { PreferencesButton } from './PreferencesButton';
import { Section } from './Section';
import { useProfilePinSwitch } from './useProfilePinSwitch';

const { ENABLE_PROFILE_PIN_PROTECTION, DISABLE_PROFILE_PIN_PROTECTION, PIN_PROTECTION } =
  BUTTON_LABELS;

function getLabel(isOn?: boolean) {
  if (isOn === undefined) return PIN_PROTECTION;
  return isOn ? DISABLE_PROFILE_PIN_PROTECTION : ENABLE_PROFILE_PIN_PROTECTION;
}

/**
 * The section of the Preferences screen with the switch for the profile PIN, which keeps children out
 * of the profiles of adults.
 */
export function ProfilePin() {
  const toggle = useProfilePinSwitch();
  return (
    <Section description={TRANSLATION_LABELS.PIN_PROTECTION_EXPLANATION}>
      <PreferencesButton label={getLabel(toggle.isToggled)} {...toggle} />
    </Section>
  );
}
