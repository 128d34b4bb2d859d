/*
 * Draws a check mark in a circle, with black as the default colour.
 */
import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const CheckCircle = createIcon(
  { size: [96, 96], viewBox: '0 0 96 96', fill: '#000', lineWidth: 8 },
  <>
    <Circle cx={48} cy={48} r={39} />
    <Path d="M31 49l12 12 22-24" />
  </>,
);
