import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';
import { starPath } from '../star';

/** The outline of a star. */
export const Favourite = createIcon(
  { size: [34, 34], viewBox: '0 0 34 34', lineWidth: 1 },
  <Path d={starPath} transform="scale(2.83)" />,
);
