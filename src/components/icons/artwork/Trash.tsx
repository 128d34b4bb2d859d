import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Trash = createIcon(
  { size: [24, 24], viewBox: '0 0 40 40', lineWidth: 3.3 },
  <>
    <Path d="M5.5 10.5h29M14.5 10V7A2.5 2.5 0 0 1 17 4.5h6A2.5 2.5 0 0 1 25.5 7v3M9 10.5l1.2 21.7a3.5 3.5 0 0 0 3.5 3.3h12.6a3.5 3.5 0 0 0 3.5-3.3L31 10.5" />
    <Path d="M15.4 17.5v11M20 17.5v11M24.6 17.5v11" strokeWidth={2.2} />
  </>,
);
