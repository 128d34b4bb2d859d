import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A large plus sign, half transparent unless told otherwise. */
export const PlusIcon = createIcon(
  { size: [32, 32], viewBox: '0 0 32 32', line: 3.5 },
  ({ fillOpacity = 0.495575 }) => <Path d="M16 4.5v23M4.5 16h23" strokeOpacity={fillOpacity} />,
);
