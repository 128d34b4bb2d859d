import { Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** Four squares. */
export const Browse = createIcon(
  { size: [30, 30], viewBox: '0 0 15 15', lineWidth: 1.25 },
  <>
    <Rect x={1.625} y={1.625} width={4.5} height={4.5} rx={1} />
    <Rect x={8.875} y={1.625} width={4.5} height={4.5} rx={1} />
    <Rect x={1.625} y={8.875} width={4.5} height={4.5} rx={1} />
    <Rect x={8.875} y={8.875} width={4.5} height={4.5} rx={1} />
  </>,
);
