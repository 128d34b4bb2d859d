import { Path } from 'react-native-svg';
import { cardMark } from '../cardMark';
import { Lettering } from '../Lettering';

/** The name in blue, with a gold flourish on the V. */
export const Visa = cardMark(
  <>
    <Lettering box={[60, 140, 640, 220]} slant={14} fill="#0e4595">
      VISA
    </Lettering>
    <Path fill="#f2ae14" d="M20 140h145l4 150Q146 184 20 150z" />
  </>,
);
