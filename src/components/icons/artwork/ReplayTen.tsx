import { G, Path, Rect } from 'react-native-svg';
import { drawing } from '../drawing';

/** An anticlockwise arrow around the number 10, in black. */
export const ReplayTenIcon = drawing(
  { size: [35, 35], viewBox: '0 0 35 35', line: 2.9 },
  <G stroke="#000">
    <Path d="M4.2 21.1A13.75 13.75 0 1 0 7.8 7.8l-4 4M3.8 6.2v5.6h5.6" />
    <Path d="M11.8 14.8l2.5-1.6v9.3" />
    <Rect x={18.3} y={13.2} width={5} height={9.3} rx={2.5} />
  </G>,
);
