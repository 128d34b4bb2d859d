import { Path } from 'react-native-svg';
import { createIcon, type SvgIconProps } from '../createIcon';

const viewBox = '0 0 86 61';

const Bars = createIcon(
  { size: [85, 83], viewBox, fill: '#6c6c6c', lineWidth: 7 },
  <Path d="M4 5h50M4 22h50M4 39h31M4 56h31M68 29v28M54 43h28" />,
);

/** A list with a plus sign. It ignores `viewBox` and always displays the whole drawing. */
export const WatchlistAdd = (props: SvgIconProps) => <Bars {...props} viewBox={viewBox} />;
