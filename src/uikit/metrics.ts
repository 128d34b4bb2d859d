import { Styles } from '../foundation/theme/metrics';
import { type KitTheme, Viewport } from './theme';

/**
 * How long one unit of the kit's own lengths is. They are those of a television 1920 wide, and
 * shrink with a smaller one.
 */
export const unitOf = ({ viewport }: KitTheme): number =>
  viewport === Viewport.TV ? Math.min(1, Styles.DEVICE_WIDTH / Styles.WIDTH_1080P) : 1;
