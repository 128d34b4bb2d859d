/*
 * Draws a left-pointing arrowhead, which `Icon` mirrors in right-to-left layouts.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const LeftArrow = createIcon(
  { size: [24, 24], viewBox: '0 0 512 512', lineWidth: 48 },
  <Path d="M324 116L184 256l140 140" />,
);
