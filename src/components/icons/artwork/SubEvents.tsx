import { Path, Rect } from 'react-native-svg';
import { drawing } from '../drawing';

/** A list in a square. */
export const SubEvents = drawing(
  { size: [38, 38], viewBox: '115 -850 730 730', line: 60 },
  <>
    <Rect x={187} y={-778} width={586} height={586} rx={70} />
    <Path d="M327 -625h1M447 -625h186M327 -485h1M447 -485h186M327 -345h1M447 -345h186" />
  </>,
);
