import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A disc with a check mark. `fill` sets the colour of the disc; the check mark is always white. */
export const AddedToWatchlist = createIcon(
  { size: [24, 24], viewBox: '0 0 36 36' },
  <>
    <Circle cx={18} cy={18} r={16} />
    <Path
      d="M11 18.5l5 5 9-10"
      fill="none"
      stroke="#fff"
      strokeWidth={3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </>,
);
