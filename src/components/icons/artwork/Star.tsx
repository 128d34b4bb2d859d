import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';
import { starPath } from '../star';

/** A filled star. It has the same size as the outline `StarLine`. */
export const Star = createIcon(
  { size: [24, 24], viewBox: '0 0 12 12', lineWidth: 1 },
  ({ fill }) => <Path d={starPath} fill={fill} />,
);
