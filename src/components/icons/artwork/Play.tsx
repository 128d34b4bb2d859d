import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Play = createIcon(
  { size: [40, 40], viewBox: '0 0 40 40' },
  <Path d="M12 8.6c0-1.5 1.6-2.4 2.9-1.6l18.6 11.4c1.1.8 1.1 2.4 0 3.2L14.9 33c-1.3.8-2.9-.1-2.9-1.6z" />,
);
