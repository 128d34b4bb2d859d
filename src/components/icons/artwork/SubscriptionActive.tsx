import { Path } from 'react-native-svg';
import { getTheme } from '../../../foundation/theme/theme';
import { createIcon } from '../createIcon';

/** A door key. */
export const SubscriptionActive = createIcon(
  { size: [32, 32], viewBox: '0 0 32 32', fill: () => getTheme().PRIMARY_COLOR },
  ({ fill }) => (
    <>
      <Path
        d="M20.5 3a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17zm2 4a2.5 2.5 0 1 1 0 5 2.5 2.5 0 0 1 0-5z"
        fillRule="evenodd"
      />
      <Path
        d="M15.5 16.5L5 27l2.5 2M10 22l3.5 3.5"
        fill="none"
        stroke={fill}
        strokeWidth={4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </>
  ),
);
