import { Rect } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';
import { TextPaths } from '../TextPaths';

/** The brand's name in two lines on a blue card. */
export const Amex = createPaymentCardIcon(
  <>
    <Rect width={780} height={500} rx={40} fill="#2557d6" />
    <TextPaths box={[56, 98, 668, 132]} fill="#fff">
      AMERICAN
    </TextPaths>
    <TextPaths box={[56, 270, 668, 132]} fill="#fff">
      EXPRESS
    </TextPaths>
  </>,
);
