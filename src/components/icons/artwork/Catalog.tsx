import { G, Rect } from 'react-native-svg';
import { createIcon } from '../createIcon';

/** Three panels side by side. They are always black. */
export const CatalogIcon = createIcon(
  { size: [36, 47], viewBox: '0 0 18 24' },
  <G fill="#000">
    <Rect x={0.5} y={7} width={3.5} height={10} rx={1} />
    <Rect x={5.25} y={4} width={7.5} height={16} rx={1} />
    <Rect x={14} y={7} width={3.5} height={10} rx={1} />
  </G>,
);
