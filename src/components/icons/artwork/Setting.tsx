import { Path } from 'react-native-svg';
import { gear } from '../../../foundation/theme/gear';
import { createIcon } from '../createIcon';

/** A gear. */
export const Setting = createIcon(
  { size: [30, 30], viewBox: '0 0 30 30', lineWidth: 1.5 },
  ({ fill }) => <Path d={gear} fill={fill} fillRule="evenodd" />,
);
