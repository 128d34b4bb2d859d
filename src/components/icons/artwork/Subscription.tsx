import { Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A payment card. */
export const Subscription = createIcon(
  { size: [34, 32], viewBox: '0 0 34 32', lineWidth: 2.7 },
  <>
    <Rect x={3} y={5} width={28} height={22} rx={3.5} />
    <Path d="M3 12h28" />
    <Path d="M8.5 20.5h5M18.5 20.5h2" />
  </>,
);
