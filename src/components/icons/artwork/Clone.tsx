import { Path, Rect } from 'react-native-svg';
import { drawing } from '../drawing';

/** Two squares, one behind the other. */
export const Clone = drawing(
  { size: [32, 32], viewBox: '0 0 32 32', line: 2.7 },
  <>
    <Rect x={11.5} y={11.5} width={16.5} height={16.5} rx={3} />
    <Path d="M6.5 20.5A2.5 2.5 0 0 1 4 18V7a3 3 0 0 1 3-3h11a2.5 2.5 0 0 1 2.5 2.5" />
  </>,
);
