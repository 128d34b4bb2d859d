import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, type TextProps, Text as ToolkitText } from 'react-native';
import { textDirection } from './textDirection';

/** Screens that read from the left need no script for it. Without it, the browser's own dots stay. */
const ownDots = textDirection.isRightToLeft
  ? import('./ownDots').catch(() => undefined)
  : undefined;

function MirroredText({ style, ...props }: TextProps) {
  const text = useRef<ToolkitText>(null);
  const { numberOfLines = 1, children } = props;
  const isParagraph = numberOfLines > 1;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text may be too long, too
  useLayoutEffect(() => {
    const element = text.current as unknown as HTMLElement | null;
    if (!element || !isParagraph) return;
    const drawing = ownDots?.then((dots) => dots?.drawOwnDots(element));
    return () => void drawing?.then((stop) => stop?.());
  }, [isParagraph, children]);
  return <ToolkitText ref={text} style={[styles.mirrored, style]} {...props} />;
}

/**
 * Text as a set shows it: each line reads in its own direction, but all of them begin where the
 * layout begins. The browser would put an English title on the left of an Arabic screen.
 */
export const Text = textDirection.isRightToLeft ? MirroredText : ToolkitText;

const styles = StyleSheet.create({ mirrored: { textAlign: 'right' } });
