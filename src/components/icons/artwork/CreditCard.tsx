import { Circle, Path } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';

/** A payment card without a brand. */
export const CreditCard = createPaymentCardIcon(
  <>
    <Path
      fill="#374957"
      d="M4 3h16a4 4 0 0 1 4 4v10a4 4 0 0 1-4 4H4a4 4 0 0 1-4-4V7a4 4 0 0 1 4-4zM4 5a2 2 0 0 0-2 2v1h20V7a2 2 0 0 0-2-2zM2 10v7a2 2 0 0 0 2 2h16a2 2 0 0 0 2-2v-7z"
    />
    <Circle cx={6} cy={15.5} r={1.5} fill="#374957" />
  </>,
  '0 0 24 24',
);
