import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { $fade } from '../../foundation/theme/colors';
import { getTheme } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';
import { textDirection } from '../../platform/textDirection';

interface Props {
  left?: boolean;
  top?: boolean;
  right?: boolean;
  bottom?: boolean;
  /** Where a text stands, which must be read on any picture. */
  textSide?: 'left' | 'right';
  /** Leaves less of the picture on the left. */
  hasDeepGradient?: boolean;
  /** Leaves less of it below. */
  overlay?: boolean;
  /** The size of the area, where that is not the view around it. */
  layerStyle?: StyleProp<ViewStyle>;
}

/** Opacities on the way to a side. */
const ramps = {
  standard: [0, 0, 0, 1],
  text: [0, 0, 0, 0.1, 0.35, 0.65, 0.9, 1],
  deep: [0, 0, 0.8, 1],
  overlay: [0, 0.6, 1],
};

// The sides are those of the picture, which is not mirrored.
const [left, right] = textDirection.isRightToLeft
  ? (['end', 'start'] as const)
  : (['start', 'end'] as const);

/** Lets a picture pass into the background towards its sides. */
export function HeroGradient(props: Props) {
  const { textSide, hasDeepGradient, overlay, layerStyle } = props;
  const { BACKGROUND_COLOR } = getTheme();
  const sideRamp = (side: 'left' | 'right') => {
    if (textSide === side) return ramps.text;
    return props[side] && ramps.standard;
  };
  const layers = [
    { to: left, ramp: props.left && hasDeepGradient ? ramps.deep : sideRamp('left') },
    { to: 'top', ramp: props.top && ramps.standard },
    { to: right, ramp: sideRamp('right') },
    { to: 'bottom', ramp: overlay ? ramps.overlay : props.bottom && ramps.standard },
  ] as const;
  return (
    <View testID="heroGradient" style={[StyleSheet.absoluteFill, layerStyle]}>
      {layers.map(
        ({ to, ramp }) =>
          ramp && (
            <Gradient
              key={to}
              to={to}
              colors={ramp.map((opacity) => $fade(BACKGROUND_COLOR, 1 - opacity))}
              style={StyleSheet.absoluteFill}
            />
          ),
      )}
    </View>
  );
}
