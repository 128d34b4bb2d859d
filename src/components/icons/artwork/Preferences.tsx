import { Circle, Path } from 'react-native-svg';
import { gear } from '../../../foundation/theme/gear';
import { createIcon } from '../createIcon';

/** A person and a gear. */
export const Preferences = createIcon(
  { size: [38, 32], viewBox: '0 0 38 32', lineWidth: 2.7 },
  ({ fill }) => (
    <>
      <Circle cx={14} cy={9} r={5.75} />
      <Path d="M15.5 28H4.7A1.7 1.7 0 0 1 3 26.3C3 22 7.5 19 14 19" />
      <Path
        d={gear}
        transform="translate(17.5 12) scale(.68)"
        fill={fill}
        fillRule="evenodd"
        strokeWidth={1.5}
      />
    </>
  ),
);
