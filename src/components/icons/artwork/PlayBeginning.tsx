import { Path } from 'react-native-svg';
import { drawing } from '../drawing';

/** An anticlockwise arrow around a play triangle. */
export const PlayBeginning = drawing(
  { size: [19, 20], viewBox: '0 0 19 20', line: 1.6 },
  ({ fill }) => (
    <>
      <Path d="M2 12A7.75 7.75 0 1 0 4 4.5L1.75 6.8M1.75 3.3v3.5h3.5" />
      <Path d="M8 7.6v4.8l4-2.4z" fill={fill} />
    </>
  ),
);
