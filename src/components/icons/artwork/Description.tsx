import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** The letter i in a circle. */
export const Description = createIcon(
  { size: [38, 38], viewBox: '0 0 40 40', lineWidth: 3.3 },
  <>
    <Circle cx={20} cy={20} r={16} />
    <Path d="M20 19v8.5" />
    <Path d="M20 12.5h.01" strokeWidth={4.2} />
  </>,
);
