import { Circle } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A disc as high as the icon, measured in the units of its view box. */
export const LiveDot = createIcon(
  { size: [24, 24], viewBox: '0 0 24 24', fill: '#cd2020' },
  ({ width = 0, height = 0 }) => <Circle cx={width / 2} cy={height / 2} r={height / 2} />,
);
