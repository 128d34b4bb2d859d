import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { Text } from '../platform/Text';
import { Touchable } from '../platform/Touchable';

interface Props {
  focusKey: string;
  text: string;
  /** Takes the focus when it is shown. */
  forceFocus?: boolean;
  onPress(): void;
}

const FOCUSED_SCALE = 1.05;

export function Button({ focusKey, text, forceFocus, onPress }: Props) {
  const [isFocused, setIsFocused] = useState(false);
  const { PRIMARY_COLOR, PRIMARY_FONT, TEXT_TRANSFORM, WHITE_COLOR, BLACK_COLOR } = getTheme();
  const [background, foreground, scale] = isFocused
    ? [WHITE_COLOR, BLACK_COLOR, FOCUSED_SCALE]
    : [PRIMARY_COLOR, WHITE_COLOR, 1];
  return (
    <Touchable
      focusKey={focusKey}
      hasPreferredFocus={forceFocus}
      accessibilityLabel={text}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      onPress={onPress}
      style={[styles.frame, { backgroundColor: background, transform: [{ scale }] }]}
    >
      <Text
        style={[
          styles.label,
          { color: foreground, fontFamily: PRIMARY_FONT, textTransform: TEXT_TRANSFORM },
        ]}
      >
        {text}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  frame: {
    minWidth: Styles.BUTTON_WIDTH,
    height: Styles.BUTTON_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Styles.PADDING,
    borderRadius: Styles.BORDER_RADIUS,
  },
  label: { fontSize: Styles.FONT_SIZE, textAlign: 'center' },
});
