import { Circle, Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A broadcast symbol. `fill` adds a background of that colour. */
export const LiveNow = createIcon(
  { size: [44, 30], viewBox: '0 0 44 30', fill: 'none' },
  <>
    <Rect width={44} height={30} rx={5} />
    <Path
      d="M17.4 10.4a6.5 6.5 0 0 0 0 9.2M26.6 10.4a6.5 6.5 0 0 1 0 9.2M13.5 6.5a12 12 0 0 0 0 17M30.5 6.5a12 12 0 0 1 0 17"
      fill="none"
      stroke="#fff"
      strokeWidth={2.5}
      strokeLinecap="round"
    />
    <Circle cx={22} cy={15} r={2.5} fill="#fff" />
  </>,
);
