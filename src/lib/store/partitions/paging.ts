import { getState, getStore } from '../core/holder';
import { PartitionsActions } from './actions';
import { PartitionsSelectors } from './selectors';

/** Asks for more options of a partition, unless there are none or some are on their way. */
export function fetchMoreOptions(partitionName: string) {
  const state = getState();
  const page = PartitionsSelectors.getPartition(state, partitionName)?.options.pagingResponse;
  if (!page?.moreDataAvailable || PartitionsSelectors.getState(state).isFetchingOptions) return;
  const request = { lastSeen: page.lastSeen, partitionName };
  getStore()?.dispatch(PartitionsActions.fetchPartitionOptionsNextPageRequest(request));
}
