import { Dimensions } from 'react-native';
import { device } from '../platform/device';

const unitSizes = { ios: 25, web: 30, android: 16 };

// Read the width of the screen only once, so that all cards have the same scale.
const unitSize =
  unitSizes[device.operatingSystem] * (Dimensions.get('screen').width <= 1440 ? 0.8 : 1);

/**
 * Converts a length to pixels. The unit depends on the operating system, and differs from `em` in the
 * client's theme.
 */
export const em = (length: number): number => length * unitSize;

export const Styles = {
  em,
  BORDER: em(0.1),
  BORDER_RADIUS_BIG: em(0.16),
  CARD_IMAGE_WIDTH: em(8.8),
  FONT_SIZE_X_SMALLEST: em(0.5),
  FONT_SIZE_XS_SMALLEST: em(0.4),
  GUTTER_SMALL: em(0.5),
  GUTTER_SMALLER: em(0.2),
  GUTTER_SMALLEST: em(0.15),
  ICON_SIZE: em(1.2),
  LOGO_SIZE: em(6),
};

/** Duration of the animation when a card gets or loses the focus, in milliseconds. */
export const CARD_ANIMATION_DURATION = 250;
/**
 * Delay before a focused card starts its animation, in milliseconds.
 * @public For cards that need a delay.
 */
export const CARD_ANIMATION_DELAY = 600;
export const CARD_ANIMATION_SCALE = 1.1;

/** Returns the size of a programme's image in whole pixels. All images have the format 16:9. */
export function getImageDimensions(width?: number) {
  const imageWidth = width || Styles.CARD_IMAGE_WIDTH;
  return { imageWidth: Math.floor(imageWidth), imageHeight: Math.floor((imageWidth / 16) * 9) };
}
