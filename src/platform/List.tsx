import {
  createContext,
  type ReactNode,
  type Ref,
  startTransition,
  useContext,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { afterFrame } from './afterFrame';
import { FocusFrame, type Frame } from './FocusFrame';
import { FocusView } from './FocusView';
import { elementOf } from './focusEngine';
import { type Glide, GlideView } from './GlideView';
import { ListPlace, type Window } from './listPlace';
import { textDirection } from './textDirection';

/** Distances are measured from where the reading begins. */
export interface ListHandle {
  /** `viewPosition` says where in the frame the entry comes to stand: 0 at the start, 1 at the end. */
  scrollToIndex(to: { index: number; viewPosition?: number; viewOffset?: number }): void;
  scrollToOffset(to: { offset: number }): void;
}

export interface ScrollFailure {
  index: number;
  averageItemLength: number;
}

export interface ListProps<Item> {
  data: readonly Item[];
  renderItem(entry: { item: Item; index: number }): ReactNode;
  keyExtractor(item: Item, index: number): string;
  horizontal?: boolean;
  numColumns?: number;
  ListHeaderComponent?: ReactNode;
  ListFooterComponent?: ReactNode;
  /** How many lines of entries are drawn at first. */
  initialNumToRender?: number;
  /** Whether the list keeps the control that has the focus in sight by itself. */
  scrollEnabled?: boolean;
  /** Called when less than this share of the frame is left. */
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
  onScroll?: (offset: number) => void;
  /** Nobody knows where an entry stands that was never near. */
  onScrollToIndexFailed?: (failure: ScrollFailure) => void;
  /** The look of a frame around the control that has the focus, for horizontal lists. */
  frameStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  columnWrapperStyle?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<ListHandle>;
}

/** What is drawn beside the frame, in lengths of the frame. */
const BEHIND = 0.4;
const AHEAD = 1;
const FIRST_LINES = { horizontal: 6, vertical: 3 };

/** The place for a list inside an entry, which is kept while the entry is not drawn. */
const PlaceInside = createContext<ListPlace | undefined>(undefined);

function takePlace(offered: ListPlace | undefined): ListPlace {
  if (!offered || offered.isTaken) return new ListPlace();
  offered.isTaken = true;
  return offered;
}

interface LineProps {
  index: number;
  isInRow: boolean;
  inside: ListPlace;
  children: ReactNode;
}

const Line = ({ index, isInRow, inside, children }: LineProps) => (
  <PlaceInside value={inside}>
    <View {...{ dataSet: { line: index, ...(isInRow && { inRow: true }) } }}>{children}</View>
  </PlaceInside>
);

function linesOf<Item>({ data, numColumns = 1, keyExtractor }: ListProps<Item>) {
  const lines: { key: string; items: Item[]; index: number }[] = [];
  for (let index = 0; index < data.length; index += numColumns) {
    const items = data.slice(index, index + numColumns);
    const [first] = items;
    if (first !== undefined) lines.push({ key: keyExtractor(first, index), items, index });
  }
  return lines;
}

/** Where something lies along the list: its start, and its length. */
interface Span {
  start: number;
  length: number;
}

function spanIn(strip: Element, child: Element, horizontal: boolean): Span {
  const [around, own] = [strip.getBoundingClientRect(), child.getBoundingClientRect()];
  if (!horizontal) return { start: own.top - around.top, length: own.height };
  const start = textDirection.isRightToLeft ? around.right - own.right : own.left - around.left;
  return { start, length: own.width };
}

/**
 * A list of any length that slides under the focus. Only what is near is drawn: the strip moves in
 * the frame of the key press, and what comes into reach is drawn after it.
 */
export function List<Item>(props: ListProps<Item>) {
  const { horizontal = false, scrollEnabled = true, numColumns = 1, renderItem } = props;
  const offered = useContext(PlaceInside);
  const [place] = useState(() => takePlace(offered));
  useEffect(
    () => () => {
      place.isTaken = false;
    },
    [place],
  );

  const lines = linesOf(props);
  const keys = lines.map(({ key }) => key);
  const [near, setNear] = useState<Window>(() => {
    const { first } = place.between(keys, place.offset, place.offset);
    const count = props.initialNumToRender ?? FIRST_LINES[horizontal ? 'horizontal' : 'vertical'];
    return { first, end: first + count };
  });
  const first = Math.min(near.first, Math.max(lines.length - 1, 0));
  const drawn = lines.slice(first, near.end);

  const frame = useRef<View>(null);
  const glide = useRef<Glide>(null);
  const focusFrame = useRef<Frame>(null);
  const [later] = useState(afterFrame);

  /** Reads the page, which is cheap as long as nothing has changed since the last frame. */
  function look() {
    const element = elementOf(frame.current);
    const strip = element?.firstElementChild;
    const spacer = strip?.querySelector(':scope > [data-before]');
    if (!element || !strip?.firstElementChild || !spacer) return undefined;
    const spanOf = (child: Element) => spanIn(strip, child, horizontal);
    return {
      spanOf,
      frameLength: horizontal ? element.clientWidth : element.clientHeight,
      stripLength: spanOf(strip).length,
      // What the strip keeps free at its start stays free before the entry with the focus.
      inset: spanOf(strip.firstElementChild).start,
      linesStart: spanOf(spacer).start,
      lineElements: [...strip.querySelectorAll<HTMLElement>(':scope > [data-line]')],
    };
  }

  function drawNear() {
    const seen = look();
    if (!seen) return;
    const spans = seen.lineElements.map(seen.spanOf);
    for (const [index, { key }] of drawn.entries()) {
      const [span, next] = [spans[index], spans[index + 1]];
      if (span) place.note(key, next ? next.start - span.start : span.length);
    }
    const [offset, length] = [place.offset - seen.linesStart, seen.frameLength];
    const next = place.between(keys, offset - BEHIND * length, offset + (1 + AHEAD) * length);
    startTransition(() =>
      setNear((held) => (held.first === next.first && held.end === next.end ? held : next)),
    );
    const control = seen.lineElements[0]?.querySelector<HTMLElement>('[data-focus-key]');
    if (control) focusFrame.current?.fit(control);
    const left = place.lengthOf(keys) - offset - length;
    if (left < (props.onEndReachedThreshold ?? 0.5) * length) props.onEndReached?.();
  }

  const drawNearLater = useEffectEvent(() => later(drawNear));
  // biome-ignore lint/correctness/useExhaustiveDependencies: more entries may have come into reach
  useEffect(drawNearLater, [keys.length]);

  function moveTo(wanted: number) {
    const seen = look();
    if (!seen) return;
    // How long the rest is, is only a guess until the last line is drawn.
    const isEndSeen = seen.lineElements.at(-1)?.dataset.line === String(lines.length - 1);
    const last = isEndSeen ? seen.stripLength - seen.frameLength : Number.POSITIVE_INFINITY;
    const offset = Math.max(0, Math.min(wanted, last));
    if (offset !== place.offset) {
      place.offset = offset;
      glide.current?.to(horizontal ? { x: -offset } : { y: -offset });
      props.onScroll?.(offset);
    }
    later(drawNear);
  }

  /** A row keeps the focus where its first entry stood; a column moves no more than it must. */
  function follow(element: HTMLElement) {
    const seen = look();
    const line = seen?.lineElements.find((line) => line.contains(element));
    if (!seen || !line) return;
    const { inset, frameLength } = seen;
    const { start, length } = seen.spanOf(line);
    const last = start + length - frameLength + inset;
    moveTo(horizontal ? start - inset : Math.max(last, Math.min(place.offset, start - inset)));
    focusFrame.current?.to(seen.spanOf(element).start - place.offset);
  }

  useImperativeHandle(props.ref, () => ({
    scrollToOffset: ({ offset }) => moveTo(offset),
    scrollToIndex({ index, viewPosition = 0, viewOffset = 0 }) {
      const seen = look();
      const line = seen?.lineElements.find(({ dataset }) => Number(dataset.line) === index);
      if (!seen || !line) {
        props.onScrollToIndexFailed?.({ index, averageItemLength: place.averageLength });
        return;
      }
      const { start, length } = seen.spanOf(line);
      moveTo(start - viewPosition * (seen.frameLength - length) - viewOffset);
    },
  }));

  const spacer = (keys: string[]) => ({ [horizontal ? 'width' : 'height']: place.lengthOf(keys) });
  return (
    <FocusView
      ref={frame}
      testID={props.testID}
      style={[styles.frame, props.style]}
      onFocus={scrollEnabled ? follow : undefined}
    >
      <GlideView
        glide={glide}
        {...(horizontal ? { x: -place.offset } : { y: -place.offset })}
        style={[horizontal ? styles.row : styles.column, props.contentContainerStyle]}
      >
        {props.ListHeaderComponent}
        <View {...{ dataSet: { before: true } }} style={spacer(keys.slice(0, first))} />
        {drawn.map(({ key, items, index }, ahead) => (
          <Line key={key} index={first + ahead} isInRow={horizontal} inside={place.inside(key)}>
            {numColumns === 1 ? (
              items.map((item) => renderItem({ item, index }))
            ) : (
              <View style={[styles.items, props.columnWrapperStyle]}>
                {items.map((item, column) => renderItem({ item, index: index + column }))}
              </View>
            )}
          </Line>
        ))}
        <View style={spacer(keys.slice(near.end))} />
        {props.ListFooterComponent}
      </GlideView>
      {props.frameStyle && <FocusFrame frame={focusFrame} style={props.frameStyle} />}
    </FocusView>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  row: { flexDirection: 'row', width: 'max-content', minWidth: '100%' } as object,
  column: { minHeight: '100%' },
  items: { flexDirection: 'row' },
});
