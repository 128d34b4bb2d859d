import { Path } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';
import { TextPaths } from '../TextPaths';

/** The brand's name in blue, with a golden accent on the V. */
export const Visa = createPaymentCardIcon(
  <>
    <TextPaths box={[60, 140, 640, 220]} slant={14} fill="#0e4595">
      VISA
    </TextPaths>
    <Path fill="#f2ae14" d="M20 140h145l4 150Q146 184 20 150z" />
  </>,
);
