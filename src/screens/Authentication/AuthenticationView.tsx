import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../components/Text';
import { TextToSpeech } from '../../focus/textToSpeech';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

interface Props {
  /** A ready text. */
  heading: string;
  accessibilityLabel?: string;
  children: ReactNode;
}

/** A form under its heading. */
export function AuthenticationView({ heading, accessibilityLabel, children }: Props) {
  useEffect(() => {
    // Before the field, which has the focus already.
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
    // Below the logo, and the fields above the keyboard of the set.
    paddingTop: 0.28 * Styles.DEVICE_HEIGHT,
    paddingHorizontal: Styles.GUTTER_BIGGER,
  },
  heading: { textAlign: 'center' },
  form: { width: '100%', maxWidth: Styles.INPUT_FIELD_WIDTH, marginTop: Styles.GUTTER },
});
