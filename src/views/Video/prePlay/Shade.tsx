import { StyleSheet, View } from 'react-native';
import { $fade } from '../../../foundation/theme/colors';
import { getTheme } from '../../../foundation/theme/theme';
import { Gradient } from '../../../platform/Gradient';

/** From the far corner to the one where the texts stand, and from the middle down. */
const layers = [
  { to: 'bottomStart', opacities: [0, 0, 0.1, 0.5, 0.85, 0.95] },
  { to: 'bottom', opacities: [0, 0, 0, 0.3, 0.8] },
] as const;

/** Lets texts be read on any picture, and leaves as much of it as it can. */
export function Shade() {
  const { BACKGROUND_COLOR } = getTheme();
  return (
    <View style={StyleSheet.absoluteFill}>
      {layers.map(({ to, opacities }) => (
        <Gradient
          key={to}
          to={to}
          colors={opacities.map((opacity) => $fade(BACKGROUND_COLOR, 1 - opacity))}
          style={StyleSheet.absoluteFill}
        />
      ))}
    </View>
  );
}
