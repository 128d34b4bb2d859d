import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { STANDARD_PIN_LENGTH } from './requestPin';

interface Props {
  pin: string;
  /** Length from which all sizes are calculated. It is proportional to the width of the screen. */
  unit: number;
}

/** The digits of the sign-in code. The boxes are empty until the code is loaded. */
export function PinDigits({ pin, unit: normalUnit }: Props) {
  // Display longer codes in smaller boxes. Otherwise the last ones would be below the QR code.
  const unit = normalUnit * Math.min(1, STANDARD_PIN_LENGTH / pin.length);
  return (
    <View style={styles.row} testID="pin">
      {Array.from(pin || ' '.repeat(STANDARD_PIN_LENGTH), (digit, index) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: digits are identified by their position
          key={index}
          style={[
            styles.box,
            { width: 6 * unit, height: 8.5 * unit },
            // Don't use `gap`: outside a `StyleSheet`, older browsers ignore it. Don't use `marginStart`: in
            // right-to-left languages, it would be on the wrong side of the digits.
            index > 0 && { marginLeft: 0.8 * unit },
          ]}
        >
          <Text style={[styles.digit, { fontSize: 6.2 * unit }]}>{digit}</Text>
        </View>
      ))}
    </View>
  );
}

const { WHITE_COLOR, WHITE_TRANSLUCENT } = getTheme();
const styles = StyleSheet.create({
  // Display the digits from left to right in every language.
  row: { flexDirection: 'row', writingDirection: 'ltr' } as ViewStyle,
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: WHITE_TRANSLUCENT,
  },
  digit: { color: WHITE_COLOR, fontWeight: 'bold' },
});
