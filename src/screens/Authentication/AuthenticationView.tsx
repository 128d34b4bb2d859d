import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../components/Text';
import { TextToSpeech } from '../../focus/textToSpeech';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

interface Props {
  /** A translated text, not a label key. */
  heading: string;
  accessibilityLabel?: string;
  children: ReactNode;
}

/** A form with a heading, for screens on which the viewer isn't signed in. */
export function AuthenticationView({ heading, accessibilityLabel, children }: Props) {
  useEffect(() => {
    // Announce the heading before the label of the focused field.
    TextToSpeech.speak(heading, undefined, { readFirst: true });
  }, [heading]);
  return (
    <View style={styles.page}>
      <Text
        heading
        accessibilityLabel={accessibilityLabel}
        style={[styles.heading, { textTransform: getTheme().TEXT_TRANSFORM }]}
      >
        {heading}
      </Text>
      <View style={styles.form}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignSelf: 'stretch',
    alignItems: 'center',
    // Place the heading below the logo, and the fields above the device's on-screen keyboard.
    paddingTop: 0.28 * Styles.DEVICE_HEIGHT,
    paddingHorizontal: Styles.GUTTER_BIGGER,
  },
  heading: { textAlign: 'center' },
  form: { width: '100%', maxWidth: Styles.INPUT_FIELD_WIDTH, marginTop: Styles.GUTTER },
});
