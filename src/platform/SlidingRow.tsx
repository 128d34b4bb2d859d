import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { FocusView } from './FocusView';
import { elementOf, isFocusFromPointer } from './focusEngine';
import { type Glide, GlideView } from './GlideView';
import { measureSpan, type Span } from './List';

interface Props {
  /** Where in the frame the entry with the focus comes to stand: 0 at the start, 1 at the end. */
  position: number;
  /** Which entry stands there until one gets the focus. */
  first: number;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** The entries, each with the width that it needs. */
  children: readonly ReactNode[];
}

interface Seen {
  frameLength: number;
  stripLength: number;
  entries: Map<Element, Span>;
}

/**
 * A few small entries side by side, all of them drawn. New ones may come at both ends: the entry that
 * had the focus last keeps its place on the screen.
 */
export function SlidingRow({ position, first, contentContainerStyle, children }: Props) {
  const frame = useRef<View>(null);
  const glide = useRef<Glide>(null);
  const offset = useRef(0);
  /** The one that had the focus last. */
  const held = useRef<Element>(undefined);
  // Read when something has changed, since a key press must not wait for the layout.
  const seen = useRef<Seen>(undefined);

  function moveTo(wanted: number, isImmediate: boolean) {
    const { frameLength = 0, stripLength = 0 } = seen.current ?? {};
    offset.current = Math.max(0, Math.min(wanted, stripLength - frameLength));
    glide.current?.moveTo({ x: -offset.current, isImmediate });
  }

  function show(entry: Element | undefined, isImmediate: boolean) {
    const span = entry && seen.current?.entries.get(entry);
    if (!span || !seen.current) return;
    moveTo(span.start - position * (seen.current.frameLength - span.length), isImmediate);
  }

  const settle = useEffectEvent((frame: Element, strip: Element) => {
    // While its screen is hidden, nothing of it can be seen.
    if (frame.clientWidth === 0) return;
    const entries = [...strip.children];
    const spanOf = (entry: Element) => measureSpan(strip, entry, true);
    const before = held.current && seen.current?.entries.get(held.current);
    seen.current = {
      frameLength: frame.clientWidth,
      stripLength: strip.clientWidth,
      entries: new Map(entries.map((entry) => [entry, spanOf(entry)])),
    };
    const now = held.current && seen.current.entries.get(held.current);
    if (before && now) moveTo(offset.current + now.start - before.start, true);
    else show(entries[first], true);
  });
  useLayoutEffect(() => {
    const element = elementOf(frame.current);
    const strip = element?.firstElementChild;
    if (!element || !strip) return;
    const observer = new ResizeObserver(() => settle(element, strip));
    observer.observe(strip);
    return () => observer.disconnect();
  }, []);

  const follow = (control: HTMLElement) => {
    held.current = [...(seen.current?.entries.keys() ?? [])].find((one) => one.contains(control));
    if (!isFocusFromPointer()) show(held.current, false);
  };
  return (
    <FocusView ref={frame} trapFocusLeft trapFocusRight onFocus={follow}>
      <GlideView glide={glide} style={[styles.strip, contentContainerStyle]}>
        {children}
      </GlideView>
    </FocusView>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', width: 'max-content' } as object,
});
