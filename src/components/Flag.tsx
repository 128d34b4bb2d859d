import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { Picture } from '../platform/Picture';
import { flags } from './flags';

interface Props {
  region: string;
  style?: StyleProp<ImageStyle>;
}

/** The image of a flag. It fills the space that `CountryFlag` reserves. */
export function Flag({ region, style }: Props) {
  const flag = flags.get(region.toLowerCase());
  return flag ? <Picture source={flag} style={[styles.flag, style]} /> : null;
}

const styles = StyleSheet.create({
  flag: { width: '100%', height: '100%', boxSizing: 'border-box' },
});
