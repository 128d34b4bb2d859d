import { Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** Two squares, one behind the other. */
export const Clone = createIcon(
  { size: [32, 32], viewBox: '0 0 32 32', lineWidth: 2.7 },
  <>
    <Rect x={11.5} y={11.5} width={16.5} height={16.5} rx={3} />
    <Path d="M11.5 20.5H7a3 3 0 0 1-3-3V7a3 3 0 0 1 3-3h10.5a3 3 0 0 1 3 3v4.5" />
  </>,
);
