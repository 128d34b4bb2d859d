import { StyleSheet, View } from 'react-native';
import QRCode from 'react-qr-code';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props {
  url: string;
  pin: string;
  size: number;
}

/** Adds the protocol to a URL without one, because phones wouldn't recognise it as a URL otherwise. */
const addProtocol = (url: string) => (url.includes('://') ? url : `https://${url}`);

/** A QR code that opens the address on a phone and enters the code there. */
export const PinQRCode = ({ url, pin, size }: Props) => (
  <View style={[styles.square, { width: size, height: size }, !pin && styles.empty]}>
    {pin !== '' && (
      // Leave a margin of four modules around the QR code, so that phones recognise it.
      <QRCode value={`${addProtocol(url)}?pin=${pin}`} size={0.76 * size} />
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
