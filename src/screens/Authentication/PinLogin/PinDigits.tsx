import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles, vw } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

const STANDARD_PIN_LENGTH = 6;
const PLACE_WIDTH = 6 * vw;
const GAP = 0.8 * vw;
export const PIN_WIDTH = STANDARD_PIN_LENGTH * (PLACE_WIDTH + GAP) - GAP;

/** The code, large enough to be read from the sofa; its places stand there before it comes. */
export const PinDigits = ({ pin }: { pin: string }) => (
  <View style={styles.row} {...{ dir: 'ltr' }} testID="pin">
    {Array.from(pin || ' '.repeat(STANDARD_PIN_LENGTH), (digit, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a digit is known by its place
      <View key={place} style={styles.place}>
        <Text style={styles.digit}>{digit}</Text>
      </View>
    ))}
  </View>
);

const { WHITE_COLOR, BLACK_TRANSLUCENT } = getTheme();
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP, marginTop: vw },
  place: {
    width: PLACE_WIDTH,
    height: 8.5 * vw,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: BLACK_TRANSLUCENT,
  },
  digit: { color: WHITE_COLOR, fontSize: 6.2 * vw, fontWeight: 'bold' },
});
