/*
 * Draws a closed padlock. The body covers the ends of the stroked shackle, and the even-odd rule
 * cuts the keyhole out of it.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Lock = createIcon({ size: [36, 44], viewBox: '0 0 36 44' }, ({ fill }) => (
  <>
    <Path d="M10 20v-8.5a8 8 0 0 1 16 0V20" fill="none" stroke={fill} strokeWidth={4} />
    <Path
      d="M6 18h24a4 4 0 0 1 4 4v16a4 4 0 0 1-4 4H6a4 4 0 0 1-4-4V22a4 4 0 0 1 4-4zm12 6.5a3.5 3.5 0 0 0-2 6.4V35a2 2 0 0 0 4 0v-4.1a3.5 3.5 0 0 0-2-6.4z"
      fillRule="evenodd"
    />
  </>
));
