import {
  createContext,
  type ReactNode,
  type Ref,
  startTransition,
  useContext,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { afterFrame } from './afterFrame';
import { atRest } from './atRest';
import { FocusFrame, type Frame } from './FocusFrame';
import { FocusView } from './FocusView';
import { elementOf, focusedElement, isFocusFromPointer } from './focusEngine';
import { type Glide, GlideView } from './GlideView';
import { approach, keep, ListPlace, union, type Window } from './listPlace';
import { textDirection } from './textDirection';

interface IndexScroll {
  index: number;
  /** Where in the frame the entry comes to stand: 0 at the start, 1 at the end. */
  viewPosition?: number;
  viewOffset?: number;
  /** For entries that have just become longer or shorter: gliding would show the leap. */
  isImmediate?: boolean;
}

/** The offset is measured from where the reading begins. */
type Scroll = IndexScroll | { offset: number };

/** While a control has the focus from the pointer, both wait until something else moves the focus. */
export interface ListHandle {
  scrollToIndex(to: IndexScroll): void;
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
  const lines: { key: string; first: Item; items: Item[]; index: number }[] = [];
  for (let index = 0; index < data.length; index += numColumns) {
    const items = data.slice(index, index + numColumns);
    const [first] = items;
    if (first !== undefined) {
      lines.push({ key: keyExtractor(first, index), first, items, index });
    }
  }
  return lines;
}

/** Where something lies along the list: its start, and its length. */
export interface Span {
  start: number;
  length: number;
}

/** How a list was laid out when it was last looked at. */
interface Seen {
  frameLength: number;
  stripLength: number;
  /** What the strip keeps free at its start stays free before the entry with the focus. */
  inset: number;
  linesStart: number;
  lines: (Span & { element: HTMLElement })[];
}

export function spanIn(strip: Element, child: Element, horizontal: boolean): Span {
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
  const enteredAt = keys.indexOf(place.entered);
  // In another order, the entry with the focus may stand far from what is near.
  const reach = enteredAt >= 0 ? union(near, { first: enteredAt, end: enteredAt + 1 }) : near;
  const first = Math.min(reach.first, Math.max(lines.length - 1, 0));
  const drawn = lines.slice(first, reach.end);

  const frame = useRef<View>(null);
  const glide = useRef<Glide>(null);
  const focusFrame = useRef<Frame>(null);
  const [later] = useState(afterFrame);
  const [resting] = useState(atRest);
  useEffect(() => () => resting(), [resting]);

  const seen = useRef<Seen>(undefined);
  /** Kept while the list changes. */
  const lastSeen = useRef<Seen>(undefined);

  function look(): Seen | undefined {
    const element = elementOf(frame.current);
    const strip = element?.firstElementChild;
    const spacer = strip?.querySelector(':scope > [data-before]');
    const frameLength = horizontal ? element?.clientWidth : element?.clientHeight;
    // While its screen is hidden, nothing of a list can be seen.
    if (!frameLength || !strip?.firstElementChild || !spacer) return undefined;
    const spanOf = (child: Element) => spanIn(strip, child, horizontal);
    const lines = [...strip.querySelectorAll<HTMLElement>(':scope > [data-line]')];
    lastSeen.current = {
      frameLength,
      stripLength: spanOf(strip).length,
      inset: spanOf(strip.firstElementChild).start,
      linesStart: spanOf(spacer).start,
      lines: lines.map((element) => ({ element, ...spanOf(element) })),
    };
    return lastSeen.current;
  }

  /** A line that is drawn, also when that was only now. */
  function find(isWanted: (line: Seen['lines'][number]) => boolean) {
    const known = seen.current?.lines.find(isWanted);
    if (known) return known;
    seen.current = look();
    return seen.current?.lines.find(isWanted);
  }

  /** Sees where everything is, and draws what has come near. */
  function settle() {
    seen.current ??= look();
    if (!seen.current) return;
    const { frameLength, linesStart, lines } = seen.current;
    for (const [index, { key }] of drawn.entries()) {
      const [line, next] = [lines[index], lines[index + 1]];
      if (line) place.note(key, next ? next.start - line.start : line.length);
    }
    // The content of the entries is still on its way.
    if (place.averageLength === 0) return;
    const offset = place.offset - linesStart;
    /** What lies in the frame, and beside it as far as this part of what is drawn at rest. */
    const within = (part: number) =>
      place.between(
        keys,
        offset - part * BEHIND * frameLength,
        offset + (1 + part * AHEAD) * frameLength,
      );
    const focused = focusedElement();
    const entered = lines.find(({ element }) => element.contains(focused ?? null));
    const at = Number(entered?.element.dataset.line);
    // A row is entered again where it was left; a column, where the viewer is looking.
    if (!horizontal) place.entered = keys[at] ?? '';
    const isMissing = ({ first, end }: Window) => first < near.first || end > near.end;
    const draw = (choose: (held: Window) => Window) =>
      // Each line of a column is a whole row: drawn together, they would hold up a key press.
      setNear((held) => approach(held, choose(held), horizontal ? keys.length : 1));

    // The viewer may come back at once, so nothing is taken away until there is a pause.
    const needed = within(entered ? 0.25 : 0);
    const drawNeeded = () => draw((held) => keep(held, needed, within(3)));
    // Nor is it then, as far as a few steps back lead: they would build it again.
    const drawAtRest = () => draw((held) => keep(held, within(1), within(4)));
    resting();
    // An arrow finds only what is drawn.
    const isAtEdge = (at === near.first && at > 0) || (at === near.end - 1 && at < keys.length - 1);
    if (isAtEdge) draw((held) => union(held, { first: Math.max(0, at - 1), end: at + 2 }));
    else if (isMissing(needed)) startTransition(drawNeeded);
    else if (entered) resting(() => startTransition(drawAtRest));
    const framed = entered ?? lines[0];
    const control = framed?.element.querySelector<HTMLElement>('[data-focus-key]');
    if (framed && control) {
      focusFrame.current?.fit(control);
      focusFrame.current?.moveTo(framed.start - place.offset);
    }
    const left = place.lengthOf(keys) - offset - frameLength;
    if (left < (props.onEndReachedThreshold ?? 0.5) * frameLength) props.onEndReached?.();
  }

  // The page is read after the frame. A key press only writes: to read what was just written, the
  // browser would have to lay everything out twice in one frame.
  const settleLater = useEffectEvent(() => {
    seen.current = undefined;
    later(settle);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is drawn has changed
  useEffect(settleLater, [props.data, near]);
  // An entry may have its content later than its place.
  useEffect(() => {
    const element = elementOf(frame.current);
    const observer = new ResizeObserver(settleLater);
    for (const view of [element, element?.firstElementChild]) if (view) observer.observe(view);
    return () => observer.disconnect();
  }, []);

  function moveTo(
    wanted: number,
    { lines: seenLines, stripLength, frameLength }: Seen,
    // Nobody has seen it elsewhere yet.
    isImmediate = place.averageLength === 0,
  ) {
    // How long the rest is, is only a guess until the last line is drawn.
    const isEndSeen = seenLines.at(-1)?.element.dataset.line === String(lines.length - 1);
    const last = isEndSeen ? stripLength - frameLength : Number.POSITIVE_INFINITY;
    const offset = Math.max(0, Math.min(wanted, last));
    if (offset !== place.offset) {
      place.offset = offset;
      glide.current?.moveTo({ ...(horizontal ? { x: -offset } : { y: -offset }), isImmediate });
      props.onScroll?.(offset);
    }
    later(settle);
  }

  /** The entry that a row was left at, also when it was not drawn meanwhile. */
  const placeOfReturn = () =>
    elementOf(frame.current)?.querySelector<HTMLElement>(
      `:scope > * > [data-line="${Math.max(0, keys.indexOf(place.entered))}"] [data-focus-key]`,
    ) ?? undefined;

  /** A row keeps the focus where its first entry stood; a column moves no more than it must. */
  function follow(control: HTMLElement) {
    const line = find(({ element }) => element.contains(control));
    if (!seen.current || !line) return;
    place.entered = keys[Number(line.element.dataset.line)] ?? place.entered;
    const { inset, frameLength } = seen.current;
    const { start, length } = line;
    const last = start + length - frameLength + inset;
    const isFirst = line.element.dataset.line === '0';
    // With the first entry, what stands before it is seen.
    const begin = isFirst ? 0 : start - inset;
    const wanted = horizontal ? begin : Math.max(last, Math.min(place.offset, begin));
    if (isFocusFromPointer()) later(settle);
    else moveTo(wanted, seen.current);
    focusFrame.current?.moveTo(start - place.offset);
  }

  // An entry that takes the focus while the list mounts does so before the list can follow.
  const followMounted = useEffectEvent(() => {
    const control = focusedElement();
    if (scrollEnabled && control && elementOf(frame.current)?.contains(control)) follow(control);
  });
  useLayoutEffect(followMounted, []);

  function scroll(to: Scroll) {
    if ('offset' in to) {
      seen.current ??= look();
      if (seen.current) moveTo(to.offset, seen.current);
      return;
    }
    const { index, viewPosition = 0, viewOffset = 0, isImmediate } = to;
    const line = find(({ element }) => element.dataset.line === String(index));
    if (!seen.current || !line) {
      props.onScrollToIndexFailed?.({ index, averageItemLength: place.averageLength });
      return;
    }
    const free = seen.current.frameLength - line.length;
    moveTo(line.start - viewPosition * free - viewOffset, seen.current, isImmediate);
  }

  /** The latest scroll that waits until something other than the pointer focuses a control in the list. */
  const postponed = useRef<Scroll>(undefined);
  function scrollUnlessPointed(to: Scroll) {
    // An entry that has just opened under the pointer has to be visible as a whole.
    if (isFocusFromPointer() && !('index' in to && to.isImmediate)) postponed.current = to;
    else scroll(to);
  }

  function handleFocus(control: HTMLElement) {
    if (postponed.current && !isFocusFromPointer()) {
      scroll(postponed.current);
      postponed.current = undefined;
    }
    if (scrollEnabled) follow(control);
  }

  /** Whatever comes or goes before it, the entry with the focus stays where the viewer sees it. */
  const stay = useEffectEvent(() => {
    // Where an entry is gone with the focus, the next one has it before the frame.
    seen.current = undefined;
    const control = focusedElement();
    const lines = control ? (lastSeen.current?.lines ?? []) : [];
    const before = lines.find(({ element }) => element.contains(control ?? null));
    if (!before) return;
    seen.current = look();
    const now = seen.current?.lines.find(({ element }) => element === before.element);
    if (seen.current && now && now.start !== before.start) {
      moveTo(place.offset + now.start - before.start, seen.current, true);
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: other entries may have come
  useLayoutEffect(stay, [props.data]);

  useImperativeHandle(props.ref, () => ({
    scrollToIndex: scrollUnlessPointed,
    scrollToOffset: scrollUnlessPointed,
  }));

  /** Takes the place of lines that are not drawn. */
  const spacer = (keys: string[], dataSet?: object) => (
    <View
      {...{ dataSet: { ...dataSet, ...(keys.length > 0 && { undrawn: true }) } }}
      style={{ [horizontal ? 'width' : 'height']: place.lengthOf(keys) }}
    />
  );
  return (
    <FocusView
      ref={frame}
      isColumn={!horizontal}
      testID={props.testID}
      style={[styles.frame, props.style]}
      onFocus={handleFocus}
      placeOfReturn={horizontal ? placeOfReturn : undefined}
    >
      <GlideView
        glide={glide}
        {...(horizontal ? { x: -place.offset } : { y: -place.offset })}
        style={[horizontal ? styles.row : styles.column, props.contentContainerStyle]}
      >
        {props.ListHeaderComponent}
        {spacer(keys.slice(0, first), { before: true })}
        {drawn.map(({ key, first: item, items, index }, ahead) => (
          <Line key={key} index={first + ahead} isInRow={horizontal} inside={place.inside(key)}>
            {numColumns === 1 ? (
              renderItem({ item, index })
            ) : (
              <View style={[styles.items, props.columnWrapperStyle]}>
                {items.map((item, column) => renderItem({ item, index: index + column }))}
              </View>
            )}
          </Line>
        ))}
        {spacer(keys.slice(reach.end))}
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
