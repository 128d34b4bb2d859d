import { Circle } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A dot. To fill the icon with it, set a `viewBox` of the same size as the icon. */
export const LiveDot = createIcon(
  { size: [24, 24], viewBox: '0 0 24 24', fill: '#cd2020' },
  ({ width = 0, height = 0 }) => <Circle cx={width / 2} cy={height / 2} r={height / 2} />,
);
