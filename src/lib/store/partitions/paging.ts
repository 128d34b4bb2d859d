import { getState, getStore } from '../core/holder';
import { PartitionsActions } from './actions';
import { PartitionsSelectors } from './selectors';

/**
 * Requests further options of a partition, such as more teams, unless all are loaded or a request is
 * pending.
 */
export function fetchMoreOptions(partitionName: string) {
  const state = getState();
  const page = PartitionsSelectors.getPartition(state, partitionName)?.options.pagingResponse;
  if (!page?.moreDataAvailable || PartitionsSelectors.getState(state).isFetchingOptions) return;
  const request = { lastSeen: page.lastSeen, partitionName };
  getStore()?.dispatch(PartitionsActions.fetchPartitionOptionsNextPageRequest(request));
}
