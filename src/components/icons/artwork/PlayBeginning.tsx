import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** An anticlockwise arrow around a play triangle. */
export const PlayBeginning = createIcon(
  { size: [19, 20], viewBox: '0 0 19 20', lineWidth: 1.6 },
  ({ fill }) => (
    <>
      <Path d="M2.1 11.5A7.6 7.6 0 1 0 4.9 4.2" />
      <Path d="M3.1 2.8l3.6 2.8-4.1 1.6zM8.1 7.8v4.8l4-2.4z" fill={fill} />
    </>
  ),
);
