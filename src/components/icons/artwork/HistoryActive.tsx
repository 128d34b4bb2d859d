import { Path } from 'react-native-svg';
import { getTheme } from '../../../foundation/theme/theme';
import { createIcon } from '../createIcon';

/** A clock face with the hands cut out of it. */
export const HistoryActive = createIcon(
  { size: [31, 31], viewBox: '0 0 31 31', fill: () => getTheme().PRIMARY_COLOR },
  <Path
    d="M15.5 1.7a13.8 13.8 0 1 0 0 27.6 13.8 13.8 0 0 0 0-27.6zM14.2 8.5a1.3 1.3 0 0 1 2.6 0v6.3l3.9 2.6a1.3 1.3 0 0 1-1.4 2.2l-5.1-3.4z"
    fillRule="evenodd"
  />,
);
