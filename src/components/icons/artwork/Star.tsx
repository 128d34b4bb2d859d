import { Path } from 'react-native-svg';
import { drawing } from '../drawing';
import { star } from '../star';

/** A filled star, as large as its outline. */
export const Star = drawing({ size: [24, 24], viewBox: '0 0 12 12', line: 1 }, ({ fill }) => (
  <Path d={star} fill={fill} />
));
