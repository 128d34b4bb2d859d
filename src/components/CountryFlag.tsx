import type { ImageStyle, StyleProp } from 'react-native';
import { View } from 'react-native';
import { LazyComponent } from './LazyComponent';

/** Load the flags when the first one is displayed: most viewers never see any. */
const Flag = LazyComponent(async () => ({ default: (await import('./Flag')).Flag }));

interface Props {
  /** Two-letter code of the region. */
  region: string;
  /** Height of the flag. Its width is a third larger. */
  size?: number;
  style?: StyleProp<ImageStyle>;
}

/**
 * The flag of a region. Its space is reserved while the image loads, so that the content beside it
 * doesn't move.
 */
export function CountryFlag({ region, size = 25, style }: Props) {
  return (
    <View style={{ width: (size * 4) / 3, height: size }}>
      <Flag region={region} style={style} />
    </View>
  );
}
