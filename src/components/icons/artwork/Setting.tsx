import { Path } from 'react-native-svg';
import { gear } from '../../../foundation/theme/gear';
import { drawing } from '../drawing';

/** A gear. */
export const Setting = drawing({ size: [30, 30], viewBox: '0 0 30 30', line: 1.5 }, ({ fill }) => (
  <Path d={gear} fill={fill} fillRule="evenodd" />
));
