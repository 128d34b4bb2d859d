import { Path } from 'react-native-svg';
import { drawing } from '../drawing';

/** A thick anticlockwise arrow. */
export const Restart = drawing(
  { size: [20, 20], viewBox: '0 0 20 20', line: 2.4 },
  <Path d="M3 11.9A7.25 7.25 0 1 0 4.9 4.9L2.75 7M2.75 3v4h4" />,
);
