import { Path } from 'react-native-svg';
import { drawing } from '../drawing';

/** Two triangles pointing left. */
export const RewindIcon = drawing(
  { size: [35, 35], viewBox: '0 0 35 35', line: 2.9 },
  <Path d="M30.5 9v17l-12-8.5zM16.5 9v17l-12-8.5z" />,
);
