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
  /**
   * The side where the text is displayed. Its gradient covers more of the image, so that the text is
   * readable.
   */
  textSide?: 'left' | 'right';
  /** Whether the gradient on the left side covers more of the image than usual. Requires `left`. */
  hasDeepGradient?: boolean;
  /**
   * Whether the gradient at the bottom covers more of the image than usual. It is then displayed even
   * without `bottom`.
   */
  overlay?: boolean;
  /** Size of the gradients, if it differs from the size of the parent view. */
  layerStyle?: StyleProp<ViewStyle>;
}

/** Opacities of the background colour, from the inside of the image to its edge. */
const opacities = {
  standard: [0, 0, 0, 1],
  text: [0, 0, 0, 0.1, 0.35, 0.65, 0.9, 1],
  deep: [0, 0, 0.8, 1],
  overlay: [0, 0.6, 1],
};

// The sides of a gradient are named `start` and `end`. In right-to-left layouts, `end` is on the left.
const [left, right] = textDirection.isRightToLeft
  ? (['end', 'start'] as const)
  : (['start', 'end'] as const);

/** Gradients that fade an image into the background colour towards its edges. */
export function HeroGradient(props: Props) {
  const { textSide, hasDeepGradient, overlay, layerStyle } = props;
  const { BACKGROUND_COLOR } = getTheme();
  const getSideOpacities = (side: 'left' | 'right') => {
    if (textSide === side) return opacities.text;
    return props[side] && opacities.standard;
  };
  const layers = [
    {
      to: left,
      layerOpacities: props.left && hasDeepGradient ? opacities.deep : getSideOpacities('left'),
    },
    { to: 'top', layerOpacities: props.top && opacities.standard },
    { to: right, layerOpacities: getSideOpacities('right') },
    {
      to: 'bottom',
      layerOpacities: overlay ? opacities.overlay : props.bottom && opacities.standard,
    },
  ] as const;
  return (
    <View testID="heroGradient" style={[StyleSheet.absoluteFill, layerStyle]}>
      {layers.map(
        ({ to, layerOpacities }) =>
          layerOpacities && (
            <Gradient
              key={to}
              to={to}
              colors={layerOpacities.map((opacity) => $fade(BACKGROUND_COLOR, 1 - opacity))}
              style={StyleSheet.absoluteFill}
            />
          ),
      )}
    </View>
  );
}
