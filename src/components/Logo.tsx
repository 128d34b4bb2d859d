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
  /** The size to ask the image service for; the style says how large the logo is drawn. */
  width?: ImageLength;
  height?: ImageLength;
}

const { LOGO } = DEFAULT_IMAGE_DIMENSIONS;

/** The realm's logo, whole, in the middle of its box. */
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

/** Realms whose logo is small in its picture enlarge it. Not above 0 for those that want none. */
export function useLogoWidth(width: number): number {
  return width * Number.parseFloat(useRealmSettings()?.settings.LOGO_SCALE || '1');
}

/** The logo on the pages for those who are not signed in. */
export function HeaderLogo() {
  const width = useLogoWidth(Styles.LOGO_WIDTH_SMALL);
  return width > 0 ? <Logo style={[styles.header, { width }]} /> : null;
}

const styles = StyleSheet.create({
  header: { maxWidth: '100%', maxHeight: '100%', height: Styles.LOGO_WIDTH / 2 },
});
