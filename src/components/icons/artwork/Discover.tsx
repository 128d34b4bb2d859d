import { Circle } from 'react-native-svg';
import { cardMark } from '../cardMark';
import { Lettering } from '../Lettering';

/** The name with an orange disc as its O; the letters take the caller's colour. */
export const Discover = cardMark(
  <>
    <Lettering box={[30, 190, 297, 120]}>DISC</Lettering>
    <Circle cx={410} cy={250} r={69} fill="#f47216" />
    <Lettering box={[493, 190, 257, 120]}>VER</Lettering>
  </>,
);
