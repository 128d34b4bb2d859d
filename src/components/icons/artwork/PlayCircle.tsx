import { Path } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** A disc with a play triangle cut out of it. */
export const PlayCircle = createIcon(
  { size: [18, 24], viewBox: '0 0 24 24' },
  <Path
    d="M12 1.5a10.5 10.5 0 1 0 0 21 10.5 10.5 0 0 0 0-21zM9.5 7.9a1 1 0 0 1 1.5-.9l6.6 4.1a1 1 0 0 1 0 1.8L11 17a1 1 0 0 1-1.5-.9z"
    fillRule="evenodd"
  />,
);
