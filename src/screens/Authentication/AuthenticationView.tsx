import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../components/Text';
import { TextToSpeech } from '../../focus/textToSpeech';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';

interface Props {
  /** A ready text. */
  heading: string;
  accessibilityLabel?: string;
  children: ReactNode;
}

/** A form in the middle of the screen, under its heading. */
export function AuthenticationView({ heading, accessibilityLabel, children }: Props) {
  useEffect(() => {
    // Before the field, which has the focus already.
    TextToSpeech.speak(heading, undefined, { readFirst: true });
  }, [heading]);
  const { BLACK_GRADIENT, TEXT_TRANSFORM } = getTheme();
  return (
    <Gradient to="bottom" colors={BLACK_GRADIENT} style={styles.page}>
      <Text
        heading
        accessibilityLabel={accessibilityLabel}
        style={[styles.heading, { textTransform: TEXT_TRANSFORM }]}
      >
        {heading}
      </Text>
      <View style={styles.form}>{children}</View>
    </Gradient>
  );
}

const styles = StyleSheet.create({
  page: {
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
    // Below the logo.
    paddingTop: Styles.GUTTER_LARGER,
    alignItems: 'center',
    justifyContent: 'center',
  },
  heading: { textAlign: 'center' },
  form: { width: Styles.INPUT_FIELD_WIDTH, alignItems: 'center', marginTop: Styles.GUTTER },
});
