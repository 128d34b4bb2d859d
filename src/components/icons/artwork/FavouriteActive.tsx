import { Path } from 'react-native-svg';
import { getTheme } from '../../../foundation/theme/theme';
import { createIcon } from '../createIcon';
import { starPath } from '../star';

/** A filled star. */
export const FavouriteActive = createIcon(
  { size: [34, 34], viewBox: '0 0 34 34', fill: () => getTheme().PRIMARY_COLOR, lineWidth: 1 },
  ({ fill }) => <Path d={starPath} transform="scale(2.83)" fill={fill} />,
);
