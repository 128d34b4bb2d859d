import { BUTTON_LABELS, TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { PreferencesButton } from './PreferencesButton';
import { Section } from './Section';
import { useProtectionSwitch } from './useProtectionSwitch';

const { ENABLE_PROFILE_PIN_PROTECTION, DISABLE_PROFILE_PIN_PROTECTION, PIN_PROTECTION } =
  BUTTON_LABELS;

function labelOf(isOn?: boolean) {
  if (isOn === undefined) return PIN_PROTECTION;
  return isOn ? DISABLE_PROFILE_PIN_PROTECTION : ENABLE_PROFILE_PIN_PROTECTION;
}

/** Keeps children out of the profiles of adults. */
export function ProfilePin() {
  const toggle = useProtectionSwitch();
  return (
    <Section description={TRANSLATION_LABELS.PIN_PROTECTION_EXPLANATION}>
      <PreferencesButton label={labelOf(toggle.isToggled)} {...toggle} />
    </Section>
  );
}
