import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A plus sign in a circle. It has the same size as the icon `AddedToWatchlist`. */
export const AddToWatchlist = createIcon(
  { size: [24, 24], viewBox: '0 0 36 36', lineWidth: 3 },
  <>
    <Circle cx={18} cy={18} r={14.5} />
    <Path d="M18 11.5v13M11.5 18h13" />
  </>,
);
