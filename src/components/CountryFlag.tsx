import type { ImageStyle, StyleProp } from 'react-native';
import { View } from 'react-native';
import { LazyComponent } from './LazyComponent';

/** Most viewers never see a flag, so they come when the first is shown. */
const Flag = LazyComponent(async () => ({ default: (await import('./Flag')).Flag }));

interface Props {
  /** Two letters. */
  region: string;
  /** The height; a flag is a third wider. */
  size?: number;
  style?: StyleProp<ImageStyle>;
}

/** The flag of a region. Its place is kept until it comes: what stands beside it does not move. */
export function CountryFlag({ region, size = 25, style }: Props) {
  return (
    <View style={{ width: (size * 4) / 3, height: size }}>
      <Flag region={region} style={style} />
    </View>
  );
}
