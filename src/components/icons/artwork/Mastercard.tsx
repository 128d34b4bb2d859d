import { Circle } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';
import { TextPaths } from '../TextPaths';

/** The brand's name across two circles. `fill` sets the colour of the name's shadow. */
export const Mastercard = createPaymentCardIcon(
  <>
    <Circle cx={250} cy={250} r={236} fill="#d9222a" />
    <Circle cx={530} cy={250} r={236} fill="#ee9f2d" />
    <TextPaths box={[60, 208, 664, 104]} slant={10}>
      MasterCard
    </TextPaths>
    <TextPaths box={[52, 200, 664, 104]} slant={10} fill="#fff">
      MasterCard
    </TextPaths>
  </>,
);
