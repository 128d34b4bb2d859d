import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A thick anticlockwise arrow. */
export const Restart = createIcon(
  { size: [20, 20], viewBox: '0 0 20 20', lineWidth: 2.4 },
  ({ fill }) => (
    <>
      <Path d="M3.1 11.4A7.1 7.1 0 1 0 5.7 4.6" />
      <Path d="M4.1 3.3l3.3 2.6-3.9 1.5z" fill={fill} />
    </>
  ),
);
