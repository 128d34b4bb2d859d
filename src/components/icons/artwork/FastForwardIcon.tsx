import { Path } from 'react-native-svg';
import { drawing } from '../drawing';

/** Two triangles pointing right. */
export const FastForwardIcon = drawing(
  { size: [35, 35], viewBox: '0 0 35 35', line: 2.9 },
  <Path d="M4.5 9v17l12-8.5zM18.5 9v17l12-8.5z" />,
);
