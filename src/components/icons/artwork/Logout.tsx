import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** An arrow that points left, out of a frame with an open left side. */
export const Logout = createIcon(
  { size: [24, 36], viewBox: '0 0 24 24', lineWidth: 2 },
  <Path d="M10 7V5a2 2 0 0 1 2-2h7a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2h-7a2 2 0 0 1-2-2v-2M15 12H3M7 8l-4 4 4 4" />,
);
