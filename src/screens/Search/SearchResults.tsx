import { useCallback, useRef } from 'react';
import { StyleSheet, type View } from 'react-native';
import { List, type ListHandle } from '../../platform/List';
import { RenderItem } from './RenderItem';
import { SearchNotice } from './SearchNotice';
import type { Results } from './searchRows';

interface Props extends Results {
  /** The search field, to which the up key leads from the first row. */
  nextFocusUp: View | null;
  onRetry: () => void;
}

/**
 * Position of the focused row in the list, from 0 (top) to 1 (bottom). At this position, the title of
 * the previous row remains visible.
 */
const ROW_POSITION = 0.52;

/**
 * The rows below the search field. A notice above them says if a search is running, has failed or has
 * no results.
 */
export function SearchResults({ query, rows, notice, nextFocusUp, onRetry }: Props) {
  const list = useRef<ListHandle>(null);
  const scrollToRow = useCallback((index: number) => {
    list.current?.scrollToIndex({ index, viewPosition: ROW_POSITION });
  }, []);
  return (
    <List
      // Create a new list for each search, so that its results are displayed from the top.
      key={`${query} ${notice}`}
      ref={list}
      data={rows}
      keyExtractor={({ bucketId }) => bucketId}
      scrollEnabled={false}
      ListHeaderComponent={
        notice && (
          <SearchNotice notice={notice} isOnlyContent={rows.length === 0} onRetry={onRetry} />
        )
      }
      renderItem={({ item, index }) => (
        <RenderItem
          key={item.bucketId}
          item={item}
          index={index}
          isLast={index === rows.length - 1}
          nextFocusUp={index === 0 && !notice ? nextFocusUp : null}
          handleOnRowFocusChanged={scrollToRow}
        />
      )}
      style={styles.list}
    />
  );
}

const styles = StyleSheet.create({ list: { flex: 1, overflow: 'hidden' } });
