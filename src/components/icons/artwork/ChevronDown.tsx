/*
 * Draws a downward arrowhead, centred vertically because the `viewBox` starts at -1.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const ChevronDown = createIcon(
  { size: [32, 32], viewBox: '0 -1 16 16', lineWidth: 1.5 },
  <Path d="M3.6 4.8L8 9.2l4.4-4.4" />,
);
