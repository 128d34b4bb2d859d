import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

const STANDARD_PIN_LENGTH = 6;

interface Props {
  pin: string;
  /** The length by which everything on the page is measured. */
  unit: number;
}

/** The code, large enough to be read from the sofa; its places stand there before it comes. */
export const PinDigits = ({ pin, unit }: Props) => (
  <View style={[styles.row, { gap: 0.8 * unit }]} testID="pin">
    {Array.from(pin || ' '.repeat(STANDARD_PIN_LENGTH), (digit, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a digit is known by its place
      <View key={place} style={[styles.place, { width: 6 * unit, height: 8.5 * unit }]}>
        <Text style={[styles.digit, { fontSize: 6.2 * unit }]}>{digit}</Text>
      </View>
    ))}
  </View>
);

const { WHITE_COLOR, WHITE_TRANSLUCENT } = getTheme();
const styles = StyleSheet.create({
  // Digits read from left to right in every language.
  row: { flexDirection: 'row', writingDirection: 'ltr' } as ViewStyle,
  place: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: WHITE_TRANSLUCENT,
  },
  digit: { color: WHITE_COLOR, fontWeight: 'bold' },
});
