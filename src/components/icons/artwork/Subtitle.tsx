import { Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** Two rows of dashes on a screen. */
export const Subtitle = createIcon(
  { size: [40, 40], viewBox: '0 0 40 40', lineWidth: 3.3 },
  <>
    <Rect x={4} y={7} width={32} height={26} rx={3.5} />
    <Path d="M11 18.5h4.5M22.5 18.5h6.5M11 26h9M27 26h2" />
  </>,
);
