import { Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A calendar page. */
export const Schedule = createIcon(
  { size: [30, 30], viewBox: '0 0 24 24', lineWidth: 2 },
  <>
    <Rect x={3} y={4.5} width={18} height={16.5} rx={2.5} />
    <Path d="M8 2.5v3.5M16 2.5v3.5" />
    <Path
      d="M7.75 11h.01M12 11h.01M16.25 11h.01M7.75 15.5h.01M12 15.5h.01M16.25 15.5h.01"
      strokeWidth={2.25}
      strokeLinecap="square"
    />
  </>,
);
