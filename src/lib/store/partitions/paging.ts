import { getState, getStore } from '../core/holder';
import { PartitionsActions } from './actions';
import { PartitionsSelectors } from './selectors';

/** Asks for more options of a partition, unless there are none or some are on their way. */
export function fetchMoreOptions(partitionName: string) {
  const state = getState();
  const { lastSeen, moreDataAvailable } =
    PartitionsSelectors.getPartition(state, partitionName)?.options.pagingResponse ?? {};
  if (!moreDataAvailable || PartitionsSelectors.getState(state).isFetchingOptions) return;
  const request = { lastSeen: lastSeen ?? null, partitionName };
  getStore()?.dispatch(PartitionsActions.fetchPartitionOptionsNextPageRequest(request));
}
