import { fixedColors } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { type KitTheme, Viewport } from './theme';

/**
 * Returns the scale for lengths that are designed for a television with a width of 1920 pixels. It is
 * below 1 on smaller televisions.
 */
export const unitOf = ({ viewport }: KitTheme): number =>
  viewport === Viewport.TV ? Math.min(1, Styles.DEVICE_WIDTH / Styles.WIDTH_1080P) : 1;

/**
 * Returns the gap between elements in pixels. On televisions, it is scaled to the size of the screen.
 */
export const gapOf = (theme: KitTheme): number => theme.gap * unitOf(theme);

/** Shadow that keeps a text legible on an image. */
export const textShadow = {
  textShadowColor: fixedColors.BLACK_COLOR,
  textShadowOffset: { width: 1, height: 1 },
} as const;
