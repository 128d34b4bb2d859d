import { Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A list in a square. */
export const SubEvents = createIcon(
  { size: [38, 38], viewBox: '115 -850 730 730', lineWidth: 60 },
  <>
    <Rect x={208} y={-757} width={544} height={544} rx={65} />
    <Path d="M335 -610h1M450 -610h175M335 -485h1M450 -485h175M335 -360h1M450 -360h175" />
  </>,
);
