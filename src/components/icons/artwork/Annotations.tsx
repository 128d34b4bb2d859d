import { Circle, Path } from 'react-native-svg';
import { drawing } from '../drawing';

/** A book with a bookmark, and a play button. */
export const Annotations = drawing({ viewBox: '0 0 50 50', line: 4.2 }, ({ fill }) => (
  <>
    <Path d="M22 44H12a5 5 0 0 1-5-5V11a5 5 0 0 1 5-5h24a3 3 0 0 1 3 3v12M7 39a5 5 0 0 1 5-5h9" />
    <Path d="M19 6v12l5-4 5 4V6" fill={fill} />
    <Circle cx={36} cy={36} r={10} />
    <Path d="M34.5 33v6l4-3z" fill={fill} strokeWidth={2} />
  </>
));
