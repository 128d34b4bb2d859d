/*
 * Draws a plain plus sign, without the circle of `AddToWatchlist`.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Add = createIcon(
  { size: [24, 24], viewBox: '0 0 36 36', lineWidth: 3 },
  <Path d="M18 12v12M12 18h12" />,
);
