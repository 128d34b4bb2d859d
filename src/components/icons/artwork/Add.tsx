import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A small plus sign. */
export const Add = createIcon(
  { size: [24, 24], viewBox: '0 0 36 36', line: 3 },
  <Path d="M18 12v12M12 18h12" />,
);
