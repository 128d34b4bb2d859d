import { G, Path, Rect } from 'react-native-svg';
import { drawing } from '../drawing';

/** The letters CC in a frame, whose inside is black. */
export const CC = drawing({ size: [26, 26], viewBox: '0 0 75 58' }, ({ fill }) => (
  <G stroke={fill}>
    <Rect x={3} y={3} width={69} height={52} rx={9} fill="#000" strokeWidth={6} />
    <Path d="M34.5 23.2a11 11 0 1 0 0 11.6l-5-3.1a5 5 0 1 1 0-5.4zm26 0a11 11 0 1 0 0 11.6l-5-3.1a5 5 0 1 1 0-5.4z" />
  </G>
));
