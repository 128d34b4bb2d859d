import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** The characters 4K, cut out of a rectangle. */
export const FourK = createIcon(
  { size: [24, 24], viewBox: '0 0 24 24' },
  <Path
    d="M4 4.5h16a3 3 0 0 1 3 3v9a3 3 0 0 1-3 3H4a3 3 0 0 1-3-3v-9a3 3 0 0 1 3-3zM4.5 8v5.5h4V16h2V8h-2v3.5h-2V8zM13 8v8h2v-2.6l.8-1 2 3.6h2.4l-3-5.3L20 8h-2.4L15 11.2V8z"
    fillRule="evenodd"
  />,
);
