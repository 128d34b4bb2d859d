import { Circle, Path } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';

/** The brand's logo: a ring around two half-moons. */
export const Diners = createPaymentCardIcon(
  <>
    <Circle cx={390} cy={250} r={236} fill="#0079be" />
    <Circle cx={390} cy={250} r={196} fill="#fff" />
    <Path fill="#0079be" d="M358 104v292a150 150 0 0 1 0-292zM422 104v292a150 150 0 0 0 0-292z" />
  </>,
);
