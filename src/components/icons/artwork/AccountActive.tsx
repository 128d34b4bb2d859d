import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A person's head and shoulders. */
export const AccountActive = createIcon({ size: [24, 24], viewBox: '0 0 24 24' }, ({ fill }) => (
  <>
    <Circle cx={12} cy={7} r={4.5} />
    <Path d="M4 20a8 6.5 0 0 1 16 0z" stroke={fill} strokeWidth={2} strokeLinejoin="round" />
  </>
));
