import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { FocusView } from './FocusView';
import { elementOf, isFocusFromPointer } from './focusEngine';
import { type Glide, GlideView } from './GlideView';
import { measureSpan, type Span } from './List';

interface Props {
  /** Where the focused entry is placed in the visible part of the row: 0 at its start, 1 at its end. */
  position: number;
  /** Index of the entry that is placed at `position` until an entry gets the focus. */
  first: number;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** The entries. Each is as wide as its content. */
  children: readonly ReactNode[];
}

interface Measurements {
  viewportLength: number;
  contentLength: number;
  entries: Map<Element, Span>;
}

/**
 * A row of a few entries, which are all rendered. When entries are added or removed, the last focused
 * entry stays at its place on the screen.
 */
export function SlidingRow({ position, first, contentContainerStyle, children }: Props) {
  const viewport = useRef<View>(null);
  const glide = useRef<Glide>(null);
  const offset = useRef(0);
  const lastFocused = useRef<Element>(undefined);
  // Sizes of the row and its entries. They are measured when the row changes its size, so that a key
  // press needn't wait for the layout.
  const measured = useRef<Measurements>(undefined);

  function scrollTo(target: number, isImmediate: boolean) {
    const { viewportLength = 0, contentLength = 0 } = measured.current ?? {};
    offset.current = Math.max(0, Math.min(target, contentLength - viewportLength));
    glide.current?.moveTo({ x: -offset.current, isImmediate });
  }

  function showEntry(entry: Element | undefined, isImmediate: boolean) {
    const span = entry && measured.current?.entries.get(entry);
    if (!span || !measured.current) return;
    scrollTo(span.start - position * (measured.current.viewportLength - span.length), isImmediate);
  }

  const update = useEffectEvent((viewport: Element, content: Element) => {
    // Measure nothing while the screen is hidden: it has no layout then.
    if (viewport.clientWidth === 0) return;
    const entries = [...content.children];
    const spanOf = (entry: Element) => measureSpan(content, entry, true);
    const previousSpan = lastFocused.current && measured.current?.entries.get(lastFocused.current);
    measured.current = {
      viewportLength: viewport.clientWidth,
      contentLength: content.clientWidth,
      entries: new Map(entries.map((entry) => [entry, spanOf(entry)])),
    };
    const currentSpan = lastFocused.current && measured.current.entries.get(lastFocused.current);
    if (previousSpan && currentSpan)
      scrollTo(offset.current + currentSpan.start - previousSpan.start, true);
    else showEntry(entries[first], true);
  });
  useLayoutEffect(() => {
    const element = elementOf(viewport.current);
    const content = element?.firstElementChild;
    if (!element || !content) return;
    const observer = new ResizeObserver(() => update(element, content));
    observer.observe(content);
    return () => observer.disconnect();
  }, []);

  const handleFocus = (control: HTMLElement) => {
    lastFocused.current = [...(measured.current?.entries.keys() ?? [])].find((child) =>
      child.contains(control),
    );
    if (!isFocusFromPointer()) showEntry(lastFocused.current, false);
  };
  return (
    <FocusView ref={viewport} trapFocusLeft trapFocusRight onFocus={handleFocus}>
      <GlideView glide={glide} style={[styles.content, contentContainerStyle]}>
        {children}
      </GlideView>
    </FocusView>
  );
}

const styles = StyleSheet.create({
  content: { flexDirection: 'row', width: 'max-content' } as object,
});
