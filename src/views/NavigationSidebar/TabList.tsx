import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { useLatest } from '../../focus/useLatest';
import { Styles } from '../../foundation/theme/metrics';
import { isFocusFromPointer } from '../../platform/focusEngine';
import { type Glide, GlideView } from '../../platform/GlideView';
import { FADE, styles } from './styles';

interface Row<Item> {
  item: Item;
  index: number;
  /** To be told when the focus comes to the tab and when it goes. */
  onFocusChange(focused: boolean): void;
}

interface Props<Item> {
  data: readonly Item[];
  keyExtractor(item: Item): string;
  /** The key of the tab that is in sight while the focus is elsewhere. */
  shownKey: string | undefined;
  /** To be called when the focus has left the menu. */
  rest?: Ref<() => void>;
  renderItem(row: Row<Item>): ReactNode;
}

const { SIDEBAR_TAB_HEIGHT: tabHeight, VERTICAL_SCROLL_VIEW_OFFSET: viewPosition } = Styles;

/**
 * The tabs of a menu, which slide when there are more than fit. All of them are drawn all the time:
 * a key that is held down would outrun a list that draws what is near.
 */
export function TabList<Item>(props: Props<Item>) {
  const { data, keyExtractor, shownKey, rest, renderItem } = props;
  const glide = useRef<Glide>(null);
  const frameHeight = useRef(0);
  const offset = useRef(0);
  const focusedKey = useRef<string>(undefined);
  // A tab keeps the handler that it was first drawn with.
  const latest = useLatest({ keys: data.map(keyExtractor), shownKey });

  function slide(isImmediate: boolean) {
    const { keys, shownKey } = latest.current;
    const index = keys.indexOf(focusedKey.current ?? shownKey ?? '');
    if (index < 0) return;
    const frame = frameHeight.current;
    const wanted = FADE + index * tabHeight - viewPosition * (frame - tabHeight);
    // Scroll by whole tabs: half an icon at the top of the closed menu would look like a fault. Keep the tab
    // above visible, since the pointer has no other way to it.
    const whole = Math.min(Math.round(wanted / tabHeight), index - 1) * tabHeight;
    // Move a tab below the pointer only as far as it is hidden.
    const [min, max] = [2 * FADE + (index + 1) * tabHeight - frame, index * tabHeight];
    const isPointed = focusedKey.current !== undefined && isFocusFromPointer();
    const next = isPointed ? Math.max(min, Math.min(offset.current, max)) : whole;
    const last = 2 * FADE + keys.length * tabHeight - frame;
    offset.current = Math.max(0, Math.min(next, last));
    glide.current?.moveTo({ y: -offset.current, isImmediate });
  }
  // Another page may be shown by now, or a tab may have come or gone.
  useEffect(() => slide(true));
  useImperativeHandle(rest, () => () => {
    focusedKey.current = undefined;
    slide(false);
  });

  return (
    <View
      onLayout={({ nativeEvent }) => {
        frameHeight.current = nativeEvent.layout.height;
        slide(true);
      }}
      style={styles.tabList}
    >
      <GlideView glide={glide} style={styles.tabs}>
        {data.map((item, index) =>
          renderItem({
            item,
            index,
            onFocusChange(focused) {
              if (!focused) return;
              // Whoever comes in finds the tab in its place.
              const isEntered = focusedKey.current === undefined;
              focusedKey.current = keyExtractor(item);
              slide(isEntered);
            },
          }),
        )}
      </GlideView>
    </View>
  );
}
