import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A pencil. */
export const Edit = createIcon(
  { size: [30, 30], viewBox: '0 0 30 30', lineWidth: 2.5 },
  <Path d="M4.5 25.5l1.3-6L19.9 5.4a2.6 2.6 0 0 1 3.7 0l1 1a2.6 2.6 0 0 1 0 3.7L10.5 24.2zM16.8 8.5l4.7 4.7" />,
);
