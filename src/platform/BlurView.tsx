import { type StyleProp, View, type ViewStyle } from 'react-native';

interface Props {
  /** How strongly the content behind the view is darkened. */
  blurType: 'dark' | 'extraDark';
  style?: StyleProp<ViewStyle>;
}

const shades = { dark: 'rgba(10, 12, 16, 0.7)', extraDark: 'rgba(0, 0, 0, 0.85)' };

/** Blurs and darkens the content behind the view. */
export function BlurView({ blurType, style }: Props) {
  const glass = { backdropFilter: 'blur(24px)', backgroundColor: shades[blurType] } as ViewStyle;
  return <View style={[glass, style]} />;
}
