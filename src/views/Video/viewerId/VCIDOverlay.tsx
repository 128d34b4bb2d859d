import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useVCID } from './useVCID';
import { type Content, VCIDPosition } from './vcidMessage';

/**
 * Displays the viewer's id over the video when the service requests it. The id can't be focused or
 * clicked.
 */
export function VCIDOverlay(content: Content) {
  const shown = useVCID(content);
  if (!shown) return null;
  const { exid, position = VCIDPosition.TOP_RIGHT } = shown;
  return (
    <View
      pointerEvents="none"
      testID="viewer-id"
      style={[styles.layer, fullscreenStyles[position]]}
    >
      <Text style={[styles.id, { fontFamily: getTheme().SECONDARY_FONT }]}>{exid}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // Place the id in the upper right corner, or in the left one in right-to-left layouts. The styles of
  // other positions override this.
  layer: {
    position: 'absolute',
    inset: 0,
    alignItems: 'flex-end',
    padding: Styles.GUTTER_LARGER,
  },
  id: { color: getTheme().WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIG, ...Styles.TEXT_SHADOW },
});

const fullscreenStyles = StyleSheet.create({
  [VCIDPosition.DYNAMIC]: {},
  [VCIDPosition.TOP_RIGHT]: {},
  [VCIDPosition.TOP_LEFT]: { alignItems: 'flex-start' },
  [VCIDPosition.BOTTOM_RIGHT]: { justifyContent: 'flex-end' },
  [VCIDPosition.BOTTOM_LEFT]: { justifyContent: 'flex-end', alignItems: 'flex-start' },
  [VCIDPosition.CENTRE]: { justifyContent: 'center', alignItems: 'center' },
});
