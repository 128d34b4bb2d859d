import { Circle, Path } from 'react-native-svg';
import { drawing } from '../drawing';

/** A person and a gear. */
export const Preferences = drawing(
  { size: [38, 32], viewBox: '0 0 38 32', line: 2.7 },
  <>
    <Circle cx={14} cy={9} r={5.75} />
    <Path d="M15.5 28H4.5a1.5 1.5 0 0 1-1.5-1.5 9 7.5 0 0 1 11-6.5" />
    <Circle cx={27.5} cy={21.5} r={4.75} />
    <Path d="M27.5 14.25v1M27.5 27.75v1M21.2 17.9l.9.5M32.9 24.6l.9.5M21.2 25.1l.9-.5M32.9 18.4l.9-.5" />
  </>,
);
