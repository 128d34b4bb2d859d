import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CARD_ANIMATION_SCALE, Styles } from './metrics';

export interface FocusHighlightProps {
  isFocused?: boolean;
  /** Styles that are added while the card has the focus, such as a border. */
  focusStyles?: ViewStyle;
  cardAnimationScale?: number;
}

interface Props extends FocusHighlightProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A view that is enlarged and gets a border while the card has the focus. */
export function FocusHighlight({
  isFocused,
  focusStyles = styles.whiteBorder,
  cardAnimationScale = CARD_ANIMATION_SCALE,
  style,
  children,
}: Props) {
  const frame = {
    borderWidth: focusStyles.borderWidth ?? Styles.BORDER,
    borderRadius: focusStyles.borderRadius ?? Styles.BORDER_RADIUS_BIG,
    transform: [{ scale: isFocused ? cardAnimationScale : 1 }],
  };
  return <View style={[styles.resting, frame, style, isFocused && focusStyles]}>{children}</View>;
}

const styles = StyleSheet.create({
  resting: { borderColor: 'transparent' },
  whiteBorder: { borderWidth: Styles.BORDER, borderColor: 'white' },
});
