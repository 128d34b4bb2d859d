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
import { FocusFrame, type Frame } from './FocusFrame';
import { FocusView } from './FocusView';
import { elementOf, focusedElement, isFocusFromPointer } from './focusEngine';
import { createFrameScheduler } from './frameTasks';
import { type Glide, GlideView } from './GlideView';
import { createIdleScheduler } from './idleTasks';
import { extend, growTowards, type LineRange, ListState, union } from './listState';
import { textDirection } from './textDirection';

interface IndexScroll {
  index: number;
  /** Where the entry is placed in the visible part of the list: 0 at its start, 1 at its end. */
  viewPosition?: number;
  viewOffset?: number;
  /**
   * Whether to scroll immediately: without an animation, and even while the pointer moves the focus.
   * Used after an entry has changed its length.
   */
  isImmediate?: boolean;
}

/**
 * The target of a scroll: an entry, or an offset in pixels from the start of the content. The start is
 * the right edge in right-to-left languages.
 */
type Scroll = IndexScroll | { offset: number };

/**
 * Methods that scroll a list. If the pointer has moved the focus, a scroll without `isImmediate` waits
 * until a key moves the focus. Otherwise, the content would move away below the pointer.
 */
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
  /** Number of lines that are rendered at first. A line has `numColumns` entries. */
  initialNumToRender?: number;
  /** Scroll position at first, in pixels. Used to render a list again where the viewer left it. */
  initialOffset?: number;
  /** Whether the list scrolls by itself to keep the focused control visible. */
  scrollEnabled?: boolean;
  /**
   * Called when the content after the visible part is shorter than `onEndReachedThreshold` times the
   * visible length. This can happen several times for the same entries.
   */
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
  onScroll?: (offset: number) => void;
  /**
   * Called when `scrollToIndex` names an entry whose position is unknown, because it isn't rendered.
   */
  onScrollToIndexFailed?: (failure: ScrollFailure) => void;
  /** Style of the frame around the focused control. Only for horizontal lists. */
  frameStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  columnWrapperStyle?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<ListHandle>;
}

/**
 * Length of the content that is rendered before the visible part while no key is pressed, as a multiple
 * of the visible length.
 */
const RENDERED_BEFORE = 0.4;
/**
 * Length of the content that is rendered after the visible part while no key is pressed, as a multiple
 * of the visible length.
 */
const RENDERED_AFTER = 1;
const INITIAL_LINES = { horizontal: 6, vertical: 3 };

/**
 * The scroll position and the measurements of a list inside another list. The outer list keeps them, so
 * that the inner list is at the same position when it is rendered again.
 */
const NestedState = createContext<ListState | undefined>(undefined);

function claimState(offered: ListState | undefined): ListState {
  if (!offered || offered.isInUse) return new ListState();
  offered.isInUse = true;
  return offered;
}

interface LineProps {
  index: number;
  isInRow: boolean;
  nestedState: ListState;
  children: ReactNode;
}

const Line = ({ index, isInRow, nestedState, children }: LineProps) => (
  <NestedState value={nestedState}>
    <View {...{ dataSet: { line: index, ...(isInRow && { inRow: true }) } }}>{children}</View>
  </NestedState>
);

function groupIntoLines<Item>({ data, numColumns = 1, keyExtractor }: ListProps<Item>) {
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

/** Position and length of an element along the list, in pixels from the start of the list's content. */
export interface Span {
  start: number;
  length: number;
}

/** The layout of a list when it was last measured, in pixels. */
interface Measurements {
  viewportLength: number;
  contentLength: number;
  /**
   * Padding at the start of the content. A focused entry keeps at least this distance from the edges of
   * the visible part.
   */
  inset: number;
  linesStart: number;
  lines: (Span & { element: HTMLElement })[];
}

export function measureSpan(content: Element, child: Element, horizontal: boolean): Span {
  const [contentBox, childBox] = [content.getBoundingClientRect(), child.getBoundingClientRect()];
  if (!horizontal) return { start: childBox.top - contentBox.top, length: childBox.height };
  const start = textDirection.isRightToLeft
    ? contentBox.right - childBox.right
    : childBox.left - contentBox.left;
  return { start, length: childBox.width };
}

/**
 * A list of any length that scrolls with the focus. Only the entries near the visible part are
 * rendered. A key press first moves the content, and new entries are rendered after that frame, so that
 * the list reacts without delay.
 */
export function List<Item>(props: ListProps<Item>) {
  const { horizontal = false, scrollEnabled = true, numColumns = 1, renderItem } = props;
  const offered = useContext(NestedState);
  const [state] = useState(() => {
    const state = claimState(offered);
    state.offset = props.initialOffset ?? state.offset;
    return state;
  });
  useEffect(
    () => () => {
      state.isInUse = false;
    },
    [state],
  );

  const lines = groupIntoLines(props);
  const keys = lines.map(({ key }) => key);
  const [range, setRange] = useState<LineRange>(() => {
    const { first } = state.findRange(keys, state.offset, state.offset);
    const count = props.initialNumToRender ?? INITIAL_LINES[horizontal ? 'horizontal' : 'vertical'];
    return { first, end: first + count };
  });
  const lastFocusedIndex = keys.indexOf(state.lastFocusedKey);
  // If the last focused entry is outside `range`, extend the range to it. This happens, for example,
  // when the entries have changed their order.
  const renderedRange =
    lastFocusedIndex >= 0
      ? union(range, { first: lastFocusedIndex, end: lastFocusedIndex + 1 })
      : range;
  const first = Math.min(renderedRange.first, Math.max(lines.length - 1, 0));
  const renderedLines = lines.slice(first, renderedRange.end);

  const viewport = useRef<View>(null);
  const glide = useRef<Glide>(null);
  const focusFrame = useRef<Frame>(null);
  const [runAfterFrame] = useState(createFrameScheduler);
  const [setIdleTask] = useState(createIdleScheduler);
  useEffect(() => () => setIdleTask(), [setIdleTask]);

  const measured = useRef<Measurements>(undefined);
  /**
   * The latest measurements. They are kept when the entries change, to compare the old positions with
   * the new ones.
   */
  const lastMeasured = useRef<Measurements>(undefined);

  function measure(): Measurements | undefined {
    const element = elementOf(viewport.current);
    const content = element?.firstElementChild;
    const spacer = content?.querySelector(':scope > [data-before]');
    const viewportLength = horizontal ? element?.clientWidth : element?.clientHeight;
    // Measure nothing while the screen is hidden: it has no layout then.
    if (!viewportLength || !content?.firstElementChild || !spacer) return undefined;
    const spanOf = (child: Element) => measureSpan(content, child, horizontal);
    const lines = [...content.querySelectorAll<HTMLElement>(':scope > [data-line]')];
    lastMeasured.current = {
      viewportLength,
      contentLength: spanOf(content).length,
      inset: spanOf(content.firstElementChild).start,
      linesStart: spanOf(spacer).start,
      lines: lines.map((element) => ({ element, ...spanOf(element) })),
    };
    return lastMeasured.current;
  }

  /**
   * Returns the measurements of a rendered line, which is an entry or, in a grid, a row of entries.
   * Measures the list again if the last measurement doesn't contain this line.
   */
  function findLine(isWanted: (line: Measurements['lines'][number]) => boolean) {
    const known = measured.current?.lines.find(isWanted);
    if (known) return known;
    measured.current = measure();
    return measured.current?.lines.find(isWanted);
  }

  /**
   * Measures the list if necessary, renders the lines that are missing, and moves the focus frame to
   * the focused control.
   */
  function update() {
    measured.current ??= measure();
    if (!measured.current) return;
    const { viewportLength, linesStart, lines } = measured.current;
    for (const [index, { key }] of renderedLines.entries()) {
      const [line, next] = [lines[index], lines[index + 1]];
      if (line) state.setLength(key, next ? next.start - line.start : line.length);
    }
    // Do nothing until the entries have content: their lengths are 0 before.
    if (state.averageLength === 0) return;
    const offset = state.offset - linesStart;
    /**
     * Returns the range of the visible lines of the list and of lines near them. With a `factor` of 0,
     * returns only the visible lines.
     */
    const rangeAround = (factor: number) =>
      state.findRange(
        keys,
        offset - factor * RENDERED_BEFORE * viewportLength,
        offset + (1 + factor * RENDERED_AFTER) * viewportLength,
      );
    const focused = focusedElement();
    const focusedLine = lines.find(({ element }) => element.contains(focused ?? null));
    const focusedIndex = Number(focusedLine?.element.dataset.line);
    // If the focus has left a vertical list, forget which entry had the focus last. A row still
    // remembers it, since the focus returns there.
    if (!horizontal) state.lastFocusedKey = keys[focusedIndex] ?? '';
    const isMissing = ({ first, end }: LineRange) => first < range.first || end > range.end;
    const changeRange = (choose: (previous: LineRange) => LineRange) =>
      // Add the lines of a vertical list one by one: each can be a whole row of cards, which takes time
      // to render.
      setRange((previous) => growTowards(previous, choose(previous), horizontal ? keys.length : 1));

    const needed = rangeAround(focusedLine ? 0.25 : 0);
    // Render the lines in and near the visible part of the list. Keep the lines that the viewer has
    // just passed, in case the viewer goes back.
    const renderNeeded = () => changeRange((previous) => extend(previous, needed, rangeAround(3)));
    // Render more lines than are visible, and remove lines that are far away. Only called while no key
    // is pressed.
    const renderAhead = () =>
      changeRange((previous) => extend(previous, rangeAround(1), rangeAround(4)));
    setIdleTask();
    // If the first or last rendered line has the focus, render the line beyond it immediately: the
    // arrow keys only reach rendered controls.
    const isAtEdge =
      (focusedIndex === range.first && focusedIndex > 0) ||
      (focusedIndex === range.end - 1 && focusedIndex < keys.length - 1);
    if (isAtEdge)
      changeRange((previous) =>
        union(previous, { first: Math.max(0, focusedIndex - 1), end: focusedIndex + 2 }),
      );
    else if (isMissing(needed)) startTransition(renderNeeded);
    else if (focusedLine) setIdleTask(() => startTransition(renderAhead));
    const framedLine = focusedLine ?? lines[0];
    const control = framedLine?.element.querySelector<HTMLElement>('[data-focus-key]');
    if (framedLine && control) {
      focusFrame.current?.fit(control);
      focusFrame.current?.moveTo(framedLine.start - state.offset);
    }
    const remaining = state.lengthOf(keys) - offset - viewportLength;
    if (remaining < (props.onEndReachedThreshold ?? 0.5) * viewportLength) props.onEndReached?.();
  }

  // Measure the list only after the next frame. Otherwise, the browser would have to calculate the
  // layout twice for the frame of a key press.
  const updateLater = useEffectEvent(() => {
    measured.current = undefined;
    runAfterFrame(update);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: measure again when other lines are rendered
  useEffect(updateLater, [props.data, range]);
  // Measure again when the size changes, for example because an entry has loaded its content.
  useEffect(() => {
    const element = elementOf(viewport.current);
    const observer = new ResizeObserver(updateLater);
    for (const view of [element, element?.firstElementChild]) if (view) observer.observe(view);
    return () => observer.disconnect();
  }, []);

  function scrollToOffset(
    target: number,
    { lines: measuredLines, contentLength, viewportLength }: Measurements,
    // Skip the animation of the first scroll: the list hasn't been visible yet.
    isImmediate = state.averageLength === 0,
  ) {
    // Limit the offset only when the last line is rendered. Until then, the length of the content is an
    // estimate.
    const isEndRendered = measuredLines.at(-1)?.element.dataset.line === String(lines.length - 1);
    const maxOffset = isEndRendered ? contentLength - viewportLength : Number.POSITIVE_INFINITY;
    const offset = Math.max(0, Math.min(target, maxOffset));
    if (offset !== state.offset) {
      state.offset = offset;
      glide.current?.moveTo({ ...(horizontal ? { x: -offset } : { y: -offset }), isImmediate });
      props.onScroll?.(offset);
    }
    runAfterFrame(update);
  }

  /** Returns the first control of the list entry that had the focus last, or of the first entry. */
  const getReturnTarget = () =>
    elementOf(viewport.current)?.querySelector<HTMLElement>(
      `:scope > * > [data-line="${Math.max(0, keys.indexOf(state.lastFocusedKey))}"] [data-focus-key]`,
    ) ?? undefined;

  /**
   * Scrolls to the focused control, unless it got the focus from the pointer. In a row, the focused
   * entry moves to the start. A vertical list scrolls only as far as necessary to show the whole entry.
   */
  function scrollToFocused(control: HTMLElement) {
    const line = findLine(({ element }) => element.contains(control));
    if (!measured.current || !line) return;
    state.lastFocusedKey = keys[Number(line.element.dataset.line)] ?? state.lastFocusedKey;
    const { inset, viewportLength } = measured.current;
    const { start, length } = line;
    const minOffset = start + length - viewportLength + inset;
    const isFirst = line.element.dataset.line === '0';
    // Scroll to the very start for the first entry, so that the header before it is visible.
    const startOffset = isFirst ? 0 : start - inset;
    const target = horizontal
      ? startOffset
      : Math.max(minOffset, Math.min(state.offset, startOffset));
    if (isFocusFromPointer()) runAfterFrame(update);
    else scrollToOffset(target, measured.current);
    focusFrame.current?.moveTo(start - state.offset);
  }

  // If an entry already has the focus when the list mounts, scroll to that entry: `handleFocus` wasn't
  // called for it.
  const scrollToFocusedOnMount = useEffectEvent(() => {
    const control = focusedElement();
    if (scrollEnabled && control && elementOf(viewport.current)?.contains(control))
      scrollToFocused(control);
  });
  useLayoutEffect(scrollToFocusedOnMount, []);

  function scroll(to: Scroll) {
    if ('offset' in to) {
      measured.current ??= measure();
      if (measured.current) scrollToOffset(to.offset, measured.current);
      return;
    }
    const { index, viewPosition = 0, viewOffset = 0, isImmediate } = to;
    const line = findLine(({ element }) => element.dataset.line === String(index));
    if (!measured.current || !line) {
      props.onScrollToIndexFailed?.({ index, averageItemLength: state.averageLength });
      return;
    }
    const space = measured.current.viewportLength - line.length;
    scrollToOffset(line.start - viewPosition * space - viewOffset, measured.current, isImmediate);
  }

  /**
   * A scroll that was requested while the pointer moved the focus. It starts when a key moves the
   * focus.
   */
  const postponedScroll = useRef<Scroll>(undefined);
  function scrollUnlessPointed(to: Scroll) {
    // While the pointer moves the focus, postpone the scroll: the content must stay below the pointer.
    // `isImmediate` overrides this.
    if (isFocusFromPointer() && !('index' in to && to.isImmediate)) postponedScroll.current = to;
    else scroll(to);
  }

  function handleFocus(control: HTMLElement) {
    if (postponedScroll.current && !isFocusFromPointer()) {
      scroll(postponedScroll.current);
      postponedScroll.current = undefined;
    }
    if (scrollEnabled) scrollToFocused(control);
  }

  /** Keeps the focused entry at its place on the screen when entries before it are added or removed. */
  const keepFocusedInPlace = useEffectEvent(() => {
    // Discard the old measurements: the entries have moved.
    measured.current = undefined;
    const control = focusedElement();
    const lines = control ? (lastMeasured.current?.lines ?? []) : [];
    const previousLine = lines.find(({ element }) => element.contains(control ?? null));
    // Do nothing if no entry has the focus, for example because the focused one was removed. The list
    // scrolls when another entry gets the focus.
    if (!previousLine) return;
    measured.current = measure();
    const currentLine = measured.current?.lines.find(
      ({ element }) => element === previousLine.element,
    );
    if (measured.current && currentLine && currentLine.start !== previousLine.start) {
      scrollToOffset(state.offset + currentLine.start - previousLine.start, measured.current, true);
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: run when the entries change
  useLayoutEffect(keepFocusedInPlace, [props.data]);

  useImperativeHandle(props.ref, () => ({
    scrollToIndex: scrollUnlessPointed,
    scrollToOffset: scrollUnlessPointed,
  }));

  /** Returns an empty view that fills the space of these lines, which aren't rendered. */
  const spacer = (keys: string[], dataSet?: object) => (
    <View
      {...{ dataSet: { ...dataSet, ...(keys.length > 0 && { undrawn: true }) } }}
      style={{ [horizontal ? 'width' : 'height']: state.lengthOf(keys) }}
    />
  );
  return (
    <FocusView
      ref={viewport}
      isColumn={!horizontal}
      testID={props.testID}
      style={[styles.viewport, props.style]}
      onFocus={handleFocus}
      getReturnTarget={horizontal ? getReturnTarget : undefined}
    >
      <GlideView
        glide={glide}
        {...(horizontal ? { x: -state.offset } : { y: -state.offset })}
        style={[horizontal ? styles.row : styles.column, props.contentContainerStyle]}
      >
        {props.ListHeaderComponent}
        {spacer(keys.slice(0, first), { before: true })}
        {renderedLines.map(({ key, first: item, items, index }, ahead) => (
          <Line
            key={key}
            index={first + ahead}
            isInRow={horizontal}
            nestedState={state.getNested(key)}
          >
            {numColumns === 1 ? (
              renderItem({ item, index })
            ) : (
              <View style={[styles.items, props.columnWrapperStyle]}>
                {items.map((item, column) => renderItem({ item, index: index + column }))}
              </View>
            )}
          </Line>
        ))}
        {spacer(keys.slice(renderedRange.end))}
        {props.ListFooterComponent}
      </GlideView>
      {props.frameStyle && <FocusFrame frame={focusFrame} style={props.frameStyle} />}
    </FocusView>
  );
}

const styles = StyleSheet.create({
  viewport: { flexShrink: 1 },
  row: { flexDirection: 'row', width: 'max-content', minWidth: '100%' } as object,
  column: { minHeight: '100%' },
  items: { flexDirection: 'row' },
});
