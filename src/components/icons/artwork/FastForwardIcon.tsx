/*
 * Draws two equal triangles side by side, both pointing to the right.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const FastForwardIcon = createIcon(
  { size: [35, 35], viewBox: '0 0 35 35', lineWidth: 2.9 },
  <Path d="M4.5 8.5v18l10.5-9zM19.5 8.5v18l10.5-9z" />,
);
