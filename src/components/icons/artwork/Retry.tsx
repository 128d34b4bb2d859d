import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A clockwise arrow. */
export const Retry = createIcon(
  { size: [25.88, 31.5], viewBox: '0 0 25.88 31.5', lineWidth: 2.4 },
  ({ fill }) => (
    <>
      <Path d="M23 17.7A10.5 10.5 0 1 1 19.2 7.6" />
      <Path d="M21.6 5.7l-4.9 3.9 5.7 2.2z" fill={fill} />
    </>
  ),
);
