import { FocusKeys } from '../../../focus/focusKeys';
import { ConsentManager } from '../../../libraries/ConsentManager/ConsentManager';
import { BUTTON_LABELS, TTS_LABELS } from '../../../localisation/labelKeys';
import { PreferencesButton } from './PreferencesButton';
import { Section } from './Section';

/** The section of the Preferences screen that leads to the privacy settings. */
export const ConsentManagement = () => (
  <Section
    heading={TTS_LABELS.CONSENT_MANAGEMENT}
    description={TTS_LABELS.CONSENT_MANAGEMENT_DESCRIPTION}
  >
    <PreferencesButton
      label={BUTTON_LABELS.CONSENT_MANAGEMENT}
      focusKey={FocusKeys.CONSENT_MANAGEMENT_BUTTON}
      onPress={ConsentManager.showPrivacySettings}
    />
  </Section>
);
