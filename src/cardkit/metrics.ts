import { Dimensions } from 'react-native';
import { device } from '../platform/device';

const bases = { ios: 25, web: 30, android: 16 };

// Read once, as the cards of a row are all of one size.
const base = bases[device.operatingSystem] * (Dimensions.get('screen').width <= 1440 ? 0.8 : 1);

/** The kit's own unit: it goes by the system, not by the client that draws the cards. */
export const em = (length: number): number => length * base;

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

/** In milliseconds. */
export const CARD_ANIMATION_DURATION = 250;
/** @public For cards that wait until the focus rests on them. */
export const CARD_ANIMATION_DELAY = 600;
export const CARD_ANIMATION_SCALE = 1.1;

/** A picture of a programme is as wide as a screen is, in whole units. */
export function getImageDimensions(width?: number) {
  const imageWidth = width || Styles.CARD_IMAGE_WIDTH;
  return { imageWidth: Math.floor(imageWidth), imageHeight: Math.floor((imageWidth / 16) * 9) };
}
