import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { OverPicture } from '../../../platform/player/OverPicture';
import { useVCID } from './useVCID';
import { type Content, VCIDPosition } from './vcidMessage';

interface Props extends Content {
  /** Something lies over the video where the reading ends. */
  isCovered: boolean;
}

/** Whose screen this is, written over the picture while the platform asks for it. */
export function VCIDOverlay({ isCovered, ...content }: Props) {
  const shown = useVCID(content);
  if (!shown) return null;
  const { exid, position = VCIDPosition.TOP_RIGHT } = shown;
  return (
    <OverPicture>
      <View style={[styles.layer, fullscreenStyles[position], isCovered && styles.beside]}>
        <Text style={[styles.id, { fontFamily: getTheme().SECONDARY_FONT }]}>{exid}</Text>
      </View>
    </OverPicture>
  );
}

const styles = StyleSheet.create({
  // At the top end, unless the place is another one.
  layer: { flex: 1, alignItems: 'flex-end', padding: Styles.GUTTER_LARGER },
  beside: { maxWidth: '50%' },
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
