import { Path } from 'react-native-svg';
import { drawing } from '../drawing';

/** A clockwise arrow. */
export const Retry = drawing(
  { size: [25.88, 31.5], viewBox: '0 0 25.88 31.5', line: 2.4 },
  <Path d="M23.3 18.5A10.75 10.75 0 1 1 20.5 8.2l3.2 3.1M23.7 6.1v5.2h-5.2" />,
);
