import { Circle, Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Search = createIcon(
  { size: [30, 30], viewBox: '0 0 15 15', lineWidth: 1.25 },
  <>
    <Circle cx={6.5} cy={6.5} r={4.75} />
    <Path d="M10 10l3.5 3.5" />
  </>,
);
