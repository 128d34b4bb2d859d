import { G, Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** An anticlockwise arrow around the number 10. It is always black. */
export const ReplayTenIcon = createIcon(
  { size: [35, 35], viewBox: '0 0 35 35', lineWidth: 2.9 },
  <G stroke="#000">
    <Path d="M4.4 20.2A13.5 13.5 0 1 0 9.4 7.3" />
    <Path d="M6.2 4.8l6.4 5-7.4 2.8z" fill="#000" />
    <Path d="M11.7 15.9l2.6-1.6v8.9" />
    <Rect x={18.3} y={14.3} width={4.8} height={8.9} rx={2.4} />
  </G>,
);
