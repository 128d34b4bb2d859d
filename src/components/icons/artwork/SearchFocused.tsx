import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A heavier magnifying glass. */
export const SearchFocused = createIcon(
  { size: [50, 50], viewBox: '0 0 50 50', line: 6 },
  <>
    <Circle cx={21.7} cy={21.7} r={15.8} />
    <Path d="M33.3 33.3L45 45" />
  </>,
);
