import { useCallback, useRef } from 'react';
import { StyleSheet, type View } from 'react-native';
import { List, type ListHandle } from '../../platform/List';
import { RenderItem } from './RenderItem';
import { SearchNotice } from './SearchNotice';
import type { Results } from './searchRows';

interface Props extends Results {
  /** The field, which lies above. */
  nextFocusUp: View | null;
  onRetry: () => void;
}

/** How far down the row with the focus stands: just so far that the one above it keeps its title. */
const ROW_POSITION = 0.52;

/** Everything below the field. */
export function SearchResults({ query, rows, notice, nextFocusUp, onRetry }: Props) {
  const list = useRef<ListHandle>(null);
  const follow = useCallback((index: number) => {
    list.current?.scrollToIndex({ index, viewPosition: ROW_POSITION });
  }, []);
  return (
    <List
      // What another text finds is seen from its beginning.
      key={`${query} ${notice}`}
      ref={list}
      data={rows}
      keyExtractor={({ bucketId }) => bucketId}
      scrollEnabled={false}
      ListHeaderComponent={
        notice && <SearchNotice notice={notice} isAlone={rows.length === 0} onRetry={onRetry} />
      }
      renderItem={({ item, index }) => (
        <RenderItem
          key={item.bucketId}
          item={item}
          index={index}
          isLast={index === rows.length - 1}
          nextFocusUp={index === 0 && !notice ? nextFocusUp : null}
          handleOnRowFocusChanged={follow}
        />
      )}
      style={styles.list}
    />
  );
}

const styles = StyleSheet.create({ list: { flex: 1, overflow: 'hidden' } });
