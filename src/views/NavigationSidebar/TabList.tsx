import { type ReactNode, useCallback, useEffect, useRef } from 'react';
import { handleScrollToIndexFailed } from '../../focus/handleScrollToIndexFailed';
import { Styles } from '../../foundation/theme/metrics';
import { isPlatformTvos } from '../../platform/detection';
import { List, type ListHandle } from '../../platform/List';
import { styles } from './styles';

interface Row<Item> {
  item: Item;
  index: number;
}

interface Props<Item> {
  data: readonly Item[];
  keyExtractor(item: Item): string;
  /** Is given what makes the handler that a row tells when the focus comes and goes. */
  renderItem(
    focusHandler: (index: number) => (focused: boolean) => void,
  ): (row: Row<Item>) => ReactNode;
}

const viewPosition = Styles.VERTICAL_SCROLL_VIEW_OFFSET;

/** The tabs of a menu, which slide when there are more than fit. */
export function TabList<Item>({ data, keyExtractor, renderItem }: Props<Item>) {
  const list = useRef<ListHandle>(null);
  const timeoutIds = useRef<ReturnType<typeof setTimeout>[]>([]);
  useEffect(
    () => () => {
      for (const timer of timeoutIds.current) clearTimeout(timer);
    },
    [],
  );
  const focusHandler = useCallback(
    (index: number) => (focused: boolean) => {
      if (focused && !isPlatformTvos) list.current?.scrollToIndex({ index, viewPosition });
    },
    [],
  );
  return (
    <List
      ref={list}
      data={data}
      keyExtractor={keyExtractor}
      renderItem={renderItem(focusHandler)}
      initialNumToRender={data.length}
      scrollEnabled={isPlatformTvos}
      onScrollToIndexFailed={handleScrollToIndexFailed({
        ref: list,
        dataLength: data.length,
        timeoutIds: timeoutIds.current,
        viewPosition,
      })}
      style={{ height: '100%' }}
      contentContainerStyle={styles.tabs}
    />
  );
}
