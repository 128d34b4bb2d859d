import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A large plus sign. It is half transparent unless `fillOpacity` is set. */
export const PlusIcon = createIcon(
  { size: [32, 32], viewBox: '0 0 32 32', lineWidth: 3.5 },
  ({ fillOpacity = 0.495575 }) => <Path d="M16 4.5v23M4.5 16h23" strokeOpacity={fillOpacity} />,
);
