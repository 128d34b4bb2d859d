import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

const STANDARD_PIN_LENGTH = 6;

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
  row: { flexDirection: 'row', gap: Styles.GUTTER_SMALL, marginTop: Styles.GUTTER_SMALL },
  place: {
    width: em(3),
    height: em(4.2),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: BLACK_TRANSLUCENT,
  },
  digit: { color: WHITE_COLOR, fontSize: em(3), fontWeight: 'bold' },
});
