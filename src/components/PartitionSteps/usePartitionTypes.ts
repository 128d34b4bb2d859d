import { useEffect, useRef } from 'react';
import { getStore } from '../../lib/store/core/holder';
import type { Cursor } from '../../lib/store/core/paging';
import { PartitionsActions } from '../../lib/store/partitions/actions';
import { PartitionsSelectors } from '../../lib/store/partitions/selectors';
import { useStore } from '../../lib/store/useStore';

/** What there is to choose, from the first step on; more is asked for at the last one. */
export function usePartitionTypes(step: number) {
  const state = useStore(PartitionsSelectors.getState);
  const { data: types, pagingResponse, isFetching, fetchingError } = state;
  const { lastSeen, moreDataAvailable } = pagingResponse;
  /** A service that repeats its cursor would be asked for ever. */
  const askedAfter = useRef<Cursor>(undefined);

  function load() {
    askedAfter.current = undefined;
    getStore()?.dispatch(PartitionsActions.fetchPartitionsRequest());
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: each visit begins with what there is now
  useEffect(() => {
    load();
    return () => void getStore()?.dispatch(PartitionsActions.clearPartitions());
  }, []);

  const isAtEnd = step >= types.length - 1;
  const mayAsk = isAtEnd && moreDataAvailable && !isFetching && !fetchingError;
  useEffect(() => {
    if (!mayAsk || askedAfter.current === lastSeen) return;
    askedAfter.current = lastSeen;
    getStore()?.dispatch(PartitionsActions.fetchPartitionsNextPageRequest({ lastSeen }));
  }, [mayAsk, lastSeen]);
  // What failed is tried again when the viewer comes by once more.
  // biome-ignore lint/correctness/useExhaustiveDependencies: with each step
  useEffect(() => {
    if (!fetchingError) return;
    askedAfter.current = undefined;
    getStore()?.dispatch(PartitionsActions.clearPartitionsErrors());
  }, [step]);

  return { ...state, types, load };
}
