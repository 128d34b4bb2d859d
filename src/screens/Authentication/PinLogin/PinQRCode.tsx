import { StyleSheet, View } from 'react-native';
import QRCode from 'react-qr-code';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props {
  url: string;
  pin: string;
  size: number;
}

/** Telephones take a text for an address only when it begins like one. */
const addressOf = (url: string) => (url.includes('://') ? url : `https://${url}`);

/** Leads a telephone to where the code is entered, and enters it there. */
export const PinQRCode = ({ url, pin, size }: Props) => (
  <View style={[styles.square, { width: size, height: size }, !pin && styles.empty]}>
    {pin !== '' && (
      // Telephones need a margin of four of its dots.
      <QRCode value={`${addressOf(url)}?pin=${pin}`} size={0.76 * size} />
    )}
  </View>
);

const { WHITE_COLOR, WHITE_TRANSLUCENT } = getTheme();
const styles = StyleSheet.create({
  square: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: WHITE_COLOR,
  },
  empty: { backgroundColor: WHITE_TRANSLUCENT },
});
