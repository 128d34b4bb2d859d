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
  const { isFetching, isFetchingOptions } = PartitionsSelectors.getState(state);
  if (!page?.moreDataAvailable || isFetching || isFetchingOptions) return;
  const request = { lastSeen: page.lastSeen, partitionName };
  getStore()?.dispatch(PartitionsActions.fetchPartitionOptionsNextPageRequest(request));
}
