/*
 * Draws a text on a translucent box that lies over its parent, at the end of the top edge: on the
 * right in left-to-right layouts and on the left in right-to-left ones.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { Text } from '../../platform/Text';

/** A short text in an upper corner of a card, such as the duration of a video. */
export const TextBadge = memo(function TextBadge({ text }: { text?: string }) {
  // An empty string counts as no text too, so callers can pass an optional value without drawing
  // an empty box.
  if (!text) return null;
  return (
    <View style={styles.box}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
});

const { BLACK_TRANSLUCENT, WHITE_COLOR, SECONDARY_FONT_BOLD } = getTheme();
const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: Styles.GUTTER_SMALL,
    insetInlineEnd: Styles.GUTTER_SMALL,
    paddingVertical: Styles.PADDING_SMALLER,
    paddingHorizontal: Styles.PADDING_SMALL,
    borderRadius: Styles.BORDER_RADIUS,
    backgroundColor: BLACK_TRANSLUCENT,
  },
  text: { color: WHITE_COLOR, fontFamily: SECONDARY_FONT_BOLD, fontSize: Styles.FONT_SIZE_SMALLER },
});
