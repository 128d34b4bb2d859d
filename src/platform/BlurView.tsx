import { type StyleProp, View, type ViewStyle } from 'react-native';

interface Props {
  /** How dark it is behind the glass. */
  blurType: 'dark' | 'extraDark';
  style?: StyleProp<ViewStyle>;
}

const shades = { dark: 'rgba(10, 12, 16, 0.7)', extraDark: 'rgba(0, 0, 0, 0.85)' };

/** Dark glass over what lies behind. */
export function BlurView({ blurType, style }: Props) {
  const glass = { backdropFilter: 'blur(24px)', backgroundColor: shades[blurType] } as ViewStyle;
  return <View style={[glass, style]} />;
}
