import { Circle } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';
import { TextPaths } from '../TextPaths';

/** The brand's name with an orange disc as its O. `fill` sets the colour of the other letters. */
export const Discover = createPaymentCardIcon(
  <>
    <TextPaths box={[30, 190, 297, 120]}>DISC</TextPaths>
    <Circle cx={410} cy={250} r={69} fill="#f47216" />
    <TextPaths box={[493, 190, 257, 120]}>VER</TextPaths>
  </>,
);
