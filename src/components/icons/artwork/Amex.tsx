import { Rect } from 'react-native-svg';
import { cardMark } from '../cardMark';
import { Lettering } from '../Lettering';

/** The name on two lines of a blue card. */
export const Amex = cardMark(
  <>
    <Rect width={780} height={500} rx={40} fill="#2557d6" />
    <Lettering box={[56, 98, 668, 132]} fill="#fff">
      AMERICAN
    </Lettering>
    <Lettering box={[56, 270, 668, 132]} fill="#fff">
      EXPRESS
    </Lettering>
  </>,
);
