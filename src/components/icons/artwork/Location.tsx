/*
 * Draws a map pin; the even-odd rule keeps the circle in its head empty, so the background shows
 * through.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

export const Location = createIcon(
  { size: [512, 512], viewBox: '0 0 512 512' },
  <Path
    d="M256 40A164 164 0 0 0 92 204c0 104 122 232 151 262a18 18 0 0 0 26 0c29-30 151-158 151-262A164 164 0 0 0 256 40zm0 100a64 64 0 1 1 0 128 64 64 0 0 1 0-128z"
    fillRule="evenodd"
  />,
);
