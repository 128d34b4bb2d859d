import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A check mark in the upper left of its box. */
export const Tick = createIcon(
  { size: [30, 30], viewBox: '0 0 24 24', line: 2.5 },
  <Path d="M1.25 6.75l5 5 9.5-10.5" />,
);
