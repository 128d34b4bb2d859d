import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const RewindIcon = createIcon(
  { size: [35, 35], viewBox: '0 0 35 35', lineWidth: 2.9 },
  <Path d="M30.5 8.5v18L20 17.5zM15.5 8.5v18L5 17.5z" />,
);
