import { Path } from 'react-native-svg';
import { drawing } from '../drawing';
import { star } from '../star';

/** The outline of a star. */
export const Favourite = drawing(
  { size: [34, 34], viewBox: '0 0 34 34', line: 1 },
  <Path d={star} transform="scale(2.83)" />,
);
