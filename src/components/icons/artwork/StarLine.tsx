import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';
import { starPath } from '../star';

/** The outline of a star. It is invisible unless `fill` is set. */
export const StarLine = createIcon(
  { size: [24, 24], viewBox: '0 0 12 12', fill: 'none', lineWidth: 1 },
  <Path d={starPath} />,
);
