import { Circle } from 'react-native-svg';
import { createIcon } from '../createIcon';

/**
 * A dot that fills the icon. If `width` and `height` aren't 24, `viewBox` needs the same size as the
 * icon, for example "0 0 16 16" for a width and a height of 16.
 */
export const LiveDot = createIcon(
  { size: [24, 24], viewBox: '0 0 24 24', fill: '#cd2020' },
  ({ width = 0, height = 0 }) => <Circle cx={width / 2} cy={height / 2} r={height / 2} />,
);
