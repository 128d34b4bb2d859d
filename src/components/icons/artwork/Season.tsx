import { Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A stack of layers. */
export const Season = createIcon(
  { size: [35, 35], viewBox: '0 0 35 35' },
  <>
    <Rect x={3.5} y={14} width={28} height={17.5} rx={3} />
    <Rect x={6.5} y={8.5} width={22} height={3} rx={1.5} />
    <Rect x={9.5} y={3} width={16} height={3} rx={1.5} />
  </>,
);
