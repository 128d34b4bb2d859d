import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/**
 * A person in a ring. `fill` colours the person and the ring. The inside of the ring is always black.
 */
export const Account = createIcon(
  { size: [40, 40], viewBox: '0 0 38 38', fill: '#000' },
  ({ fill }) => (
    <>
      <Circle cx={19} cy={19} r={18} fill="#000" stroke={fill} strokeWidth={2} />
      <Circle cx={19} cy={14} r={5} />
      <Path
        d="M10.5 27.5a8.5 6.5 0 0 1 17 0z"
        stroke={fill}
        strokeWidth={1.5}
        strokeLinejoin="round"
      />
    </>
  ),
);
