import type { ImageStyle, StyleProp } from 'react-native';
import { Picture } from '../platform/Picture';
import { flags } from './flags';

interface Props {
  /** Two letters. */
  region: string;
  /** The height; a flag is a third wider. */
  size?: number;
  style?: StyleProp<ImageStyle>;
}

export function Flag({ region, size = 25, style }: Props) {
  const flag = flags.get(region.toLowerCase());
  if (!flag) return null;
  return <Picture source={flag} style={[{ width: (size * 4) / 3, height: size }, style]} />;
}
