/*
 * Renders the preference sections that `getPreferences` names for the current realm settings, in
 * the order in which it names them. Missing settings are replaced by an empty object.
 */
import { StyleSheet, View } from 'react-native';
import { useRealmSettings } from '../../../foundation/realm/SettingsContext';
import { Styles } from '../../../foundation/theme/metrics';
import { getPreferences } from '../accountPages';
import { ConsentManagement } from './ConsentManagement';
import { ParentalControls } from './ParentalControls';
import { ProfilePin } from './ProfilePin';

/**
 * The keys have to cover the names that `getPreferences` can return: React throws when it is asked
 * to render an undefined component.
 */
const sections = {
  profilePin: ProfilePin,
  parentalControls: ParentalControls,
  consent: ConsentManagement,
};

export function Preferences() {
  const settings = useRealmSettings() ?? {};
  return (
    <View style={styles.sections}>
      {getPreferences(settings).map((name) => {
        // The capital letter matters: JSX would take a lower-case name for a built-in element.
        const Section = sections[name];
        return <Section key={name} />;
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  sections: { gap: Styles.GUTTER_LARGE, padding: Styles.GUTTER },
});
