import { StyleSheet, type TextProps, Text as ToolkitText } from 'react-native';
import { textDirection } from './textDirection';

/**
 * Text as a set shows it: each line reads in its own direction, but all of them begin where the
 * layout begins. The browser would put an English title on the left of an Arabic screen.
 */
export function Text({ style, ...props }: TextProps) {
  return (
    <ToolkitText
      style={textDirection.isRightToLeft ? [styles.mirrored, style] : style}
      {...props}
    />
  );
}

const styles = StyleSheet.create({ mirrored: { textAlign: 'right' } });
