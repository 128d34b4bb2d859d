/*
 * Fills its parent with the background image configured for the realm, requested at the default
 * landing page dimensions.
 */
import { StyleSheet } from 'react-native';
import { useRealmSettings } from '../foundation/realm/SettingsContext';
import {
  DEFAULT_IMAGE_DIMENSIONS,
  generateImageUrlWithDimension,
} from '../foundation/theme/imageUrls';
import { Picture } from '../platform/Picture';

const { width, height } = DEFAULT_IMAGE_DIMENSIONS.LANDING_PAGE_BG;

/** The realm's background image for screens without content, such as welcome, sign-in and upgrade. */
export function LandingPicture() {
  // Settings or the address may be missing; then nothing is rendered and whatever lies behind
  // stays visible.
  const address = useRealmSettings()?.settings.LANDING_BG_WEB;
  if (!address) return null;
  return (
    <Picture source={generateImageUrlWithDimension(address, width, height)} style={styles.fill} />
  );
}

/**
 * Absolute positioning takes the picture out of the layout, so it doesn't push its siblings aside.
 */
const styles = StyleSheet.create({
  fill: { position: 'absolute', inset: 0, width: '100%', height: '100%' },
});
