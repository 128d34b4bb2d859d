import { Circle, G, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A thin plus sign in a thin circle, always grey. */
export const PlusCircle = createIcon(
  { size: [32, 32], viewBox: '0 0 32 32', lineWidth: 1.75 },
  <G stroke="#b6b6b6">
    <Circle cx={16} cy={16} r={13.5} />
    <Path d="M16 10v12M10 16h12" />
  </G>,
);
