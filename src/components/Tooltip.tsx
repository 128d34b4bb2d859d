import { StyleSheet, View } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { FadeView } from '../platform/FadeView';
import { focusAnimationConfig } from './focusAnimationConfig';
import { Text } from './Text';

interface Props {
  text: string;
  isFocused?: boolean;
}

/**
 * A text below a button that explains what it does. It fades in when the button gets the focus, and
 * disappears at once when the button loses it.
 */
export const Tooltip = ({ text, isFocused }: Props) => (
  <View style={styles.place}>
    <FadeView opacity={isFocused ? 1 : 0} duration={isFocused ? focusAnimationConfig.duration : 0}>
      <Text numberOfLines={1}>{text}</Text>
    </FadeView>
  </View>
);

const styles = StyleSheet.create({
  // Make the tooltip wider than the button, which may contain only an icon.
  place: {
    position: 'absolute',
    top: Styles.BUTTON_HEIGHT,
    insetInline: -Styles.BUTTON_WIDTH,
    alignItems: 'center',
    paddingTop: Styles.PADDING_SMALLER,
    pointerEvents: 'none',
  },
});
