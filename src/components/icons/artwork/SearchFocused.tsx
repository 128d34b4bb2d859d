import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** Like the icon `Search`, but with thicker lines. */
export const SearchFocused = createIcon(
  { size: [50, 50], viewBox: '0 0 50 50', lineWidth: 6 },
  <>
    <Circle cx={21.7} cy={21.7} r={15.8} />
    <Path d="M33.3 33.3L45 45" />
  </>,
);
