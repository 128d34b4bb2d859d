import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A book with a bookmark, and a play button. */
export const Annotations = createIcon({ viewBox: '0 0 50 50', lineWidth: 4.2 }, ({ fill }) => (
  <>
    <Path d="M20 43.5h-8a5 5 0 0 1-5-5V10.5a5 5 0 0 1 5-5h23a3 3 0 0 1 3 3V18M7 38.5a5 5 0 0 1 5-5h6.5" />
    <Path d="M17 5.5h10.5v14l-5.25-4L17 19.5z" fill={fill} strokeWidth={1.5} />
    <Path
      d="M36 24.5a11.5 11.5 0 1 0 0 23 11.5 11.5 0 0 0 0-23zm-3.5 6v11l8.5-5.5z"
      fill={fill}
      fillRule="evenodd"
      stroke="none"
    />
  </>
));
