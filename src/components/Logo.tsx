import type { ImageStyle, StyleProp } from 'react-native';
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

/** Realms whose logo is small in its picture enlarge it. */
export function useLogoWidth(width: number = Styles.LOGO_WIDTH_SMALL): number {
  const scale = Number(useRealmSettings()?.settings.LOGO_SCALE);
  return width * (scale > 0 ? scale : 1);
}
