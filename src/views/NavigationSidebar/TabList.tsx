import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { useLatest } from '../../focus/useLatest';
import { Styles } from '../../foundation/theme/metrics';
import { isFocusFromPointer } from '../../platform/focusEngine';
import { type Glide, GlideView } from '../../platform/GlideView';
import { FADE_LENGTH, styles } from './styles';

interface TabEntry<Item> {
  item: Item;
  index: number;
  /** Has to be called when the tab gets or loses the focus. */
  onFocusChange(focused: boolean): void;
}

interface Props<Item> {
  data: readonly Item[];
  keyExtractor(item: Item): string;
  /** Key of the tab that stays visible while the focus is outside the menu. */
  shownKey: string | undefined;
  /**
   * Receives a function that scrolls back to the tab `shownKey`. Call the function when the focus has
   * left the menu.
   */
  resetScrollRef?: Ref<() => void>;
  renderItem(row: TabEntry<Item>): ReactNode;
}

const { SIDEBAR_TAB_HEIGHT: tabHeight, VERTICAL_SCROLL_VIEW_OFFSET: viewPosition } = Styles;

/**
 * A scrolling list of tabs. It renders all tabs at once, also the invisible ones: while a key is held
 * down, the focus could otherwise reach a tab that isn't rendered yet.
 */
export function TabList<Item>(props: Props<Item>) {
  const { data, keyExtractor, shownKey, resetScrollRef, renderItem } = props;
  const glide = useRef<Glide>(null);
  const frameHeight = useRef(0);
  const offset = useRef(0);
  const focusedKey = useRef<string>(undefined);
  // Read the current values through a ref, because a tab keeps the handler of its first render.
  const latest = useLatest({ keys: data.map(keyExtractor), shownKey });

  function scrollToTab(isImmediate: boolean) {
    const { keys, shownKey } = latest.current;
    const index = keys.indexOf(focusedKey.current ?? shownKey ?? '');
    if (index < 0) return;
    const visibleHeight = frameHeight.current;
    const idealOffset =
      FADE_LENGTH + index * tabHeight - viewPosition * (visibleHeight - tabHeight);
    // Scroll by whole tabs, so that no icon is cut off. Keep the tab above the focused one visible,
    // because a pointer can only reach visible tabs.
    const wholeTabsOffset = Math.min(Math.round(idealOffset / tabHeight), index - 1) * tabHeight;
    // If the pointer has moved the focus, scroll only as far as needed to show the whole tab.
    const [min, max] = [
      2 * FADE_LENGTH + (index + 1) * tabHeight - visibleHeight,
      index * tabHeight,
    ];
    const isFromPointer = focusedKey.current !== undefined && isFocusFromPointer();
    const nextOffset = isFromPointer
      ? Math.max(min, Math.min(offset.current, max))
      : wholeTabsOffset;
    const maxOffset = 2 * FADE_LENGTH + keys.length * tabHeight - visibleHeight;
    offset.current = Math.max(0, Math.min(nextOffset, maxOffset));
    glide.current?.moveTo({ y: -offset.current, isImmediate });
  }
  // Scroll after each render: another tab may be active, or tabs may have been added or removed.
  useEffect(() => scrollToTab(true));
  useImperativeHandle(resetScrollRef, () => () => {
    focusedKey.current = undefined;
    scrollToTab(false);
  });

  return (
    <View
      onLayout={({ nativeEvent }) => {
        frameHeight.current = nativeEvent.layout.height;
        scrollToTab(true);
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
              // Scroll without an animation when the viewer enters the menu.
              const isEntering = focusedKey.current === undefined;
              focusedKey.current = keyExtractor(item);
              scrollToTab(isEntering);
            },
          }),
        )}
      </GlideView>
    </View>
  );
}
