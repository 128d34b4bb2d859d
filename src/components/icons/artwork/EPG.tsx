import { Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A television that displays a list of programmes. */
export const EPG = createIcon(
  { size: [40, 40], viewBox: '0 0 40 40', lineWidth: 3.3 },
  <>
    <Rect x={4} y={5} width={32} height={23} rx={3.5} />
    <Path d="M13 35h14M11.5 12.75h.01M18 12.75h10.5M11.5 20.25h.01M18 20.25h10.5" />
  </>,
);
