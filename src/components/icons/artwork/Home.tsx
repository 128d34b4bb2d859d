/*
 * Draws a house whose door has no bottom line, because the wall closes it.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Home = createIcon(
  { size: [30, 30], viewBox: '0 0 20 20', lineWidth: 1.67 },
  <Path d="M2.75 8.75L10 2.75l7.25 6V15.5a1.75 1.75 0 0 1-1.75 1.75h-11A1.75 1.75 0 0 1 2.75 15.5zM7.75 17v-5h4.5v5" />,
);
