import { Path } from 'react-native-svg';
import { type DrawingProps, drawing } from '../drawing';

const viewBox = '0 0 86 61';

const Bars = drawing(
  { size: [85, 83], viewBox, fill: '#6c6c6c', line: 7 },
  <Path d="M4 5h54M4 22h54M4 39h32M4 56h32M67 28v29M52.5 42.5h29" />,
);

/** A list with a plus sign, drawn whole whatever part is asked for. */
export const WatchlistAdd = (props: DrawingProps) => <Bars {...props} viewBox={viewBox} />;
