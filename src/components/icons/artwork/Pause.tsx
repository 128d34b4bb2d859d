import { Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Pause = createIcon(
  { size: [40, 40], viewBox: '0 0 50 50' },
  <>
    <Rect x={11.5} y={9} width={9.5} height={32} rx={2.5} />
    <Rect x={29} y={9} width={9.5} height={32} rx={2.5} />
  </>,
);
