import { fixedColors } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { type KitTheme, Viewport } from './theme';

/**
 * How long one unit of the kit's own lengths is. They are those of a television 1920 wide, and
 * shrink with a smaller one.
 */
export const unitOf = ({ viewport }: KitTheme): number =>
  viewport === Viewport.TV ? Math.min(1, Styles.DEVICE_WIDTH / Styles.WIDTH_1080P) : 1;

/** The theme's gap is that of a wide television, too. */
export const gapOf = (theme: KitTheme): number => theme.gap * unitOf(theme);

/** Keeps a text apart from a picture behind it. */
export const textShadow = {
  textShadowColor: fixedColors.BLACK_COLOR,
  textShadowOffset: { width: 1, height: 1 },
} as const;
