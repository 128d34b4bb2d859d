import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { $fade } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';
import { textDirection } from '../../platform/textDirection';
import { useVisibleContainerWidth } from './useVisibleContainerWidth';

interface Props {
  left?: boolean;
  top?: boolean;
  right?: boolean;
  bottom?: boolean;
  /** Darkens more of the left side. */
  hasDeepGradient?: boolean;
  /** Darkens the picture from below for what lies over it. */
  overlay?: boolean;
  layerStyle?: StyleProp<ViewStyle>;
}

/** Opacities on the way to a side. */
const ramps = { standard: [0, 0, 0, 1], deep: [0, 0, 0.8, 1], overlay: [0, 0.6, 1] };

// They belong to the picture, which is the same in every language.
const [left, right] = textDirection.isRightToLeft
  ? (['end', 'start'] as const)
  : (['start', 'end'] as const);

/** Lets a picture pass into the background towards its sides. */
export function HeroGradient(props: Props) {
  const { hasDeepGradient, overlay, layerStyle } = props;
  const { visibleWidth: width } = useVisibleContainerWidth();
  const { BACKGROUND_COLOR } = getTheme();
  const layers = [
    props.left && ([left, hasDeepGradient ? 'deep' : 'standard'] as const),
    props.top && (['top', 'standard'] as const),
    props.right && ([right, 'standard'] as const),
    (props.bottom || overlay) && (['bottom', overlay ? 'overlay' : 'standard'] as const),
  ];
  return (
    <View testID="heroGradient" style={[styles.area, { width }, layerStyle]}>
      {layers.map(
        (layer) =>
          layer && (
            <Gradient
              key={layer[0]}
              to={layer[0]}
              colors={ramps[layer[1]].map((opacity) => $fade(BACKGROUND_COLOR, 1 - opacity))}
              style={StyleSheet.absoluteFill}
            />
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { position: 'absolute', top: 0, height: Styles.DEVICE_HEIGHT },
});
