import { StyleSheet, View } from 'react-native';
import { useRealmSettings } from '../../../foundation/realm/SettingsContext';
import { AvailabilityState } from '../../../foundation/realm/vocabulary';
import { Styles } from '../../../foundation/theme/metrics';
import { ConsentManager } from '../../../libraries/ConsentManager/ConsentManager';
import { $authentication } from '../../../session/authentication';
import { isProfilesEnabled } from '../../../session/isProfilesEnabled';
import { ConsentManagement } from './ConsentManagement';
import { ParentalControls } from './ParentalControls';
import { ProfilePin } from './ProfilePin';

/** What the viewer can decide for the account; a realm that offers nothing leaves it empty. */
export function Preferences() {
  const status = useRealmSettings()?.parentalControlStatus;
  const hasProfiles = isProfilesEnabled() && !$authentication.isKidsProfile;
  return (
    <View style={styles.sections}>
      {hasProfiles && <ProfilePin />}
      {!hasProfiles && status !== AvailabilityState.DISABLED && <ParentalControls />}
      {ConsentManager.hasPrivacySettingsMenuItem && <ConsentManagement />}
    </View>
  );
}

const styles = StyleSheet.create({
  sections: { gap: Styles.GUTTER_LARGE, padding: Styles.GUTTER },
});
