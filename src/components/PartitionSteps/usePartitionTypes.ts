import { useEffect, useRef } from 'react';
import { getStore } from '../../lib/store/core/holder';
import type { Cursor } from '../../lib/store/core/paging';
import { PartitionsActions } from '../../lib/store/partitions/actions';
import { PartitionsSelectors } from '../../lib/store/partitions/selectors';
import { useStore } from '../../lib/store/useStore';

/**
 * Loads the partition types when the component is mounted, and the next page of types when the viewer
 * reaches the last loaded one.
 */
export function usePartitionTypes(step: number) {
  const state = useStore(PartitionsSelectors.getState);
  const { data: types, pagingResponse, isFetching, fetchingError } = state;
  const { lastSeen, moreDataAvailable } = pagingResponse;
  /**
   * Cursor of the page that was requested last. Requesting each cursor only once prevents an endless
   * loop if the service returns the same one again.
   */
  const lastRequestedCursor = useRef<Cursor>(undefined);

  function load() {
    lastRequestedCursor.current = undefined;
    getStore()?.dispatch(PartitionsActions.fetchPartitionsRequest());
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: load once, when the component is mounted
  useEffect(() => {
    load();
    return () => void getStore()?.dispatch(PartitionsActions.clearPartitions());
  }, []);

  const isAtEnd = step >= types.length - 1;
  const canFetchMore = isAtEnd && moreDataAvailable && !isFetching && !fetchingError;
  useEffect(() => {
    if (!canFetchMore || lastRequestedCursor.current === lastSeen) return;
    lastRequestedCursor.current = lastSeen;
    getStore()?.dispatch(PartitionsActions.fetchPartitionsNextPageRequest({ lastSeen }));
  }, [canFetchMore, lastSeen]);
  // Clear the error when the viewer opens another step, so that loading is tried again.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the step changes
  useEffect(() => {
    if (!fetchingError) return;
    lastRequestedCursor.current = undefined;
    getStore()?.dispatch(PartitionsActions.clearPartitionsErrors());
  }, [step]);

  return { ...state, types, load };
}
