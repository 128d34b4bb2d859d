import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, type TextProps, Text as ToolkitText } from 'react-native';
import { textDirection } from './textDirection';

/**
 * The module that shortens texts which are too long. Only loaded for right-to-left layouts, where the
 * browser's own ellipsis is misplaced. If loading fails, the browser's ellipsis remains.
 */
const ellipsis = textDirection.isRightToLeft
  ? import('./ellipsis').catch(() => undefined)
  : undefined;

function MirroredText({ style, ...props }: TextProps) {
  const text = useRef<ToolkitText>(null);
  const { numberOfLines = 1, children } = props;
  const isParagraph = numberOfLines > 1;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new text may be too long as well
  useLayoutEffect(() => {
    const element = text.current as unknown as HTMLElement | null;
    if (!element || !isParagraph) return;
    const shortening = ellipsis?.then((module) => module?.shortenWithEllipsis(element));
    return () => void shortening?.then((stop) => stop?.());
  }, [isParagraph, children]);
  return <ToolkitText ref={text} style={[styles.mirrored, style]} {...props} />;
}

/**
 * A text that is aligned by the direction of the layout, not by its own language. In an Arabic layout,
 * an English title is aligned to the right as well.
 */
export const Text = textDirection.isRightToLeft ? MirroredText : ToolkitText;

const styles = StyleSheet.create({ mirrored: { textAlign: 'right' } });
