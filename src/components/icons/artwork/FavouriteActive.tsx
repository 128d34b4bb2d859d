import { Path } from 'react-native-svg';
import { getTheme } from '../../../foundation/theme/theme';
import { drawing } from '../drawing';
import { star } from '../star';

/** A filled star. */
export const FavouriteActive = drawing(
  { size: [34, 34], viewBox: '0 0 34 34', fill: () => getTheme().PRIMARY_COLOR, line: 1 },
  ({ fill }) => <Path d={star} transform="scale(2.83)" fill={fill} />,
);
