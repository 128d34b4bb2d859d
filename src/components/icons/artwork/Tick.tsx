import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A check mark. It isn't centred, but in the upper left part of its view box. */
export const Tick = createIcon(
  { size: [30, 30], viewBox: '0 0 24 24', lineWidth: 2.5 },
  <Path d="M1.25 6.75l5 5 9.5-10.5" />,
);
