import { StyleSheet } from 'react-native';
import { LandingPicture } from '../../components/LandingPicture';
import { $fade } from '../../foundation/theme/colors';
import { getTheme } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';

/**
 * The background of the screens for signing in and buying plans: the realm's picture, darkened so that
 * texts are legible.
 */
export function Backdrop() {
  const { BACKGROUND_COLOR } = getTheme();
  return (
    <>
      <LandingPicture />
      <Gradient
        to="bottom"
        colors={[$fade(BACKGROUND_COLOR, 0.5), BACKGROUND_COLOR]}
        style={StyleSheet.absoluteFill}
      />
    </>
  );
}
