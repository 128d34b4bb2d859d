/*
 * Connects the partition actions to the service: each saga turns a request action into an API
 * call, and its result into a success or failure action. Pages of partitions and of options pass
 * through `withRecentSelection` before they reach the reducer, so an older response doesn't undo a
 * recent choice. The update saga supplies that record: it calls `rememberSelection` after the
 * service has answered with a session token.
 */
import type { Saga } from 'redux-saga';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { api, dataOf } from '../core/api';
import type { Cursor } from '../core/paging';
import { every } from '../core/workflows';
import {
  type Page,
  type PartitionChange,
  type PartitionOption,
  PartitionsActions,
  type PartitionType,
} from './actions';
import { rememberSelection, withRecentSelection } from './recentSelection';
import { PartitionsSelectors } from './selectors';

const PATH = '/partition';
const PER_PAGE = '20';

/** Requests for partitions: content preferences that viewers can choose, such as favourite teams. */
export const PartitionsApi = {
  // An empty cursor is sent as undefined, so the empty `lastSeen` of the reducer's initial paging
  // data requests the first page.
  getPartitions: ({ lastSeen, useAuth }: { lastSeen?: Cursor; useAuth?: boolean } = {}) =>
    dataOf(
      api.get<Page<PartitionType>>(PATH, {
        version: 'v4',
        useAuth,
        queryParams: { rpp: PER_PAGE, optionRpp: PER_PAGE, lastSeen: lastSeen || undefined },
      }),
    ),
  getNextPartitionOptions: ({
    lastSeen,
    partitionName,
  }: {
    lastSeen: Cursor;
    /**
     * Encoded because it becomes one segment of the path: `a/b` is sent as `a%2Fb` and doesn't add
     * a segment.
     */
    partitionName: string;
  }) =>
    dataOf(
      api.get<Page<PartitionOption>>(`${PATH}/${encodeURIComponent(partitionName)}/options`, {
        version: 'v4',
        queryParams: { lastSeen: lastSeen ?? undefined, rpp: PER_PAGE },
      }),
    ),
  // The token is optional in the response, so the caller must check it.
  updateUserPartitions: (change: PartitionChange) =>
    dataOf(api.put<{ authorisationToken?: string }>(PATH, change, { version: 'v4' })),
};

/** Requests a page of partitions. Their selected options include the recent changes of the viewer. */
async function requestPartitions(request?: { lastSeen?: Cursor; useAuth?: boolean }) {
  const page = withoutNulls(await PartitionsApi.getPartitions(request));
  // Missing items or options stay undefined here. The reducer replaces them with empty lists.
  const items = page.items?.map((type) => ({
    ...type,
    options: type.options && withRecentSelection(type.options, type.mappingKey, PATH),
  }));
  return { ...page, items };
}

export const partitionsSagas: Saga[] = [
  every(PartitionsActions.fetchPartitionsRequest, {
    name: 'partitions:saga:handleFetchPartitions',
    request: requestPartitions,
    subject: () => 'partitions',
    success: PartitionsActions.fetchPartitionsSuccess,
    failure: PartitionsActions.fetchPartitionsFailure,
  }),
  every(PartitionsActions.fetchPartitionsNextPageRequest, {
    name: 'partitions:saga:handleFetchNextPartitions',
    request: requestPartitions,
    subject: () => 'partitions',
    isNextPage: true,
    success: PartitionsActions.fetchPartitionsNextPageSuccess,
    failure: PartitionsActions.fetchPartitionsNextPageFailure,
  }),
  every(PartitionsActions.fetchPartitionOptionsNextPageRequest, {
    name: 'partitions:saga:handleFetchNextPartitionOptions',
    // Recent changes are recorded by mapping key, but the request has only the partition's name.
    // The key is therefore read from the partition in the store.
    async request(request, state) {
      const page = withoutNulls(await PartitionsApi.getNextPartitionOptions(request));
      const { partitionName, lastSeen } = request;
      const { mappingKey = '' } = PartitionsSelectors.getPartition(state, partitionName) ?? {};
      // The cursor is part of the address, so that each page of options counts as a response of
      // its own.
      return withRecentSelection(page, mappingKey, `${PATH} ${lastSeen}`);
    },
    subject: () => 'partitions',
    isNextPage: true,
    success: (page, { partitionName }) =>
      PartitionsActions.fetchPartitionOptionsNextPageSuccess({ ...page, partitionName }),
    failure: PartitionsActions.fetchPartitionOptionsNextPageFailure,
  }),
  every(PartitionsActions.updateUserPartitionsRequest, {
    name: 'partitions:saga:handleUpdateUserPartitions',
    // Takes the callback out, because the rest of the payload is sent as the request body.
    async request({ callback: _, ...change }) {
      const { authorisationToken } = await PartitionsApi.updateUserPartitions(change);
      // Without a token the update counts as failed, so the selection isn't remembered.
      if (!authorisationToken)
        throw new Error('The service sent no session token for the selection');
      return authorisationToken;
    },
    // The reducer doesn't change the options after an update. This record is what makes pages that
    // load later show the new selection.
    success(_, change) {
      rememberSelection(change);
      return PartitionsActions.updateUserPartitionsSuccess();
    },
    failure: PartitionsActions.updateUserPartitionsFailure,
    // The callback gets the token after a success and no argument after a failure, which is how
    // the caller can tell them apart.
    onSuccess: ({ callback }, authorisationToken) => callback?.(authorisationToken),
    onFailure: ({ callback }) => callback?.(),
  }),
];
