import { G, Path, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** The letters CC in a frame. The area behind the letters is always black. */
export const CC = createIcon({ size: [26, 26], viewBox: '0 0 75 58' }, ({ fill }) => (
  <G stroke={fill}>
    <Rect x={3} y={3} width={69} height={52} rx={9} fill="#000" strokeWidth={6} />
    <Path d="M34.5 26h-5.5v-1.5a3 3 0 0 0-6 0v9a3 3 0 0 0 6 0V32h5.5v1.5a8.5 8.5 0 0 1-17 0v-9a8.5 8.5 0 0 1 17 0zm23 0H52v-1.5a3 3 0 0 0-6 0v9a3 3 0 0 0 6 0V32h5.5v1.5a8.5 8.5 0 0 1-17 0v-9a8.5 8.5 0 0 1 17 0z" />
  </G>
));
