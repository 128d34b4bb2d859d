import { StyleSheet, type TextProps, type TextStyle, Text as ToolkitText } from 'react-native';
import { textDirection } from './textDirection';

/**
 * Text as a set shows it: each line reads in its own direction, but all of them begin where the
 * layout begins. The browser would put an English title on the left of an Arabic screen.
 */
export function Text({ style, ...props }: TextProps) {
  const isCut = (props.numberOfLines ?? 1) > 1;
  const mirrored = [styles.mirrored, isCut && styles.cut, style];
  return <ToolkitText style={textDirection.isRightToLeft ? mirrored : style} {...props} />;
}

const styles = StyleSheet.create({
  mirrored: { textAlign: 'right' },
  // The dots of an English text that is cut hang over the edge at which its lines are aligned.
  cut: { overflowX: 'visible', overflowY: 'clip' } as TextStyle,
});
