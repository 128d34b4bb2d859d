import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A clock. */
export const History = createIcon(
  { size: [31, 31], viewBox: '0 0 31 31', lineWidth: 2.6 },
  <>
    <Circle cx={15.5} cy={15.5} r={12.5} />
    <Path d="M15.5 8.5v7l4.5 3" />
  </>,
);
