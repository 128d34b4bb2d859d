import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { useRealmSettings } from '../foundation/realm/SettingsContext';
import {
  DEFAULT_IMAGE_DIMENSIONS,
  generateImageUrlWithDimension,
  type ImageLength,
} from '../foundation/theme/imageUrls';
import { Styles } from '../foundation/theme/metrics';
import { Picture } from '../platform/Picture';

interface Props {
  style?: StyleProp<ImageStyle>;
  /** Size of the image to request from the image service. The displayed size is set by `style`. */
  width?: ImageLength;
  height?: ImageLength;
}

const { LOGO } = DEFAULT_IMAGE_DIMENSIONS;

/** The realm's logo, scaled to fit into its box without being cropped. */
export function Logo({ style, width = LOGO.width, height = LOGO.height }: Props) {
  const address = useRealmSettings()?.settings.LOGO;
  if (!address) return null;
  return (
    <Picture
      source={generateImageUrlWithDimension(address, width, height)}
      style={[{ objectFit: 'contain' }, style]}
      testID="main-logo"
    />
  );
}

/**
 * Returns the width at which to display the realm's logo. Realms can enlarge a logo whose image has
 * wide margins, or hide the logo with a scale of 0.
 */
export function useLogoWidth(width: number): number {
  return width * Number.parseFloat(useRealmSettings()?.settings.LOGO_SCALE || '1');
}

/** The logo at the top of pages such as sign-in and the selection of a plan or profile. */
export function HeaderLogo() {
  const width = useLogoWidth(Styles.LOGO_WIDTH_SMALL);
  return width > 0 ? <Logo style={[styles.header, { width }]} /> : null;
}

const styles = StyleSheet.create({
  header: { maxWidth: '100%', maxHeight: '100%', height: Styles.LOGO_WIDTH / 2 },
});
