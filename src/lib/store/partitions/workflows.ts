import type { Saga } from 'redux-saga';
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

const PATH = '/partition';
const PER_PAGE = '20';

/** Requests for partitions: content preferences that viewers can choose, such as favourite teams. */
export const PartitionsApi = {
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
    partitionName: string;
  }) =>
    dataOf(
      api.get<Page<PartitionOption>>(`${PATH}/${encodeURIComponent(partitionName)}/options`, {
        version: 'v4',
        queryParams: { lastSeen: lastSeen ?? undefined, rpp: PER_PAGE },
      }),
    ),
  updateUserPartitions: (change: PartitionChange) =>
    dataOf(api.put<{ authorisationToken?: string }>(PATH, change, { version: 'v4' })),
};

export const partitionsSagas: Saga[] = [
  every(PartitionsActions.fetchPartitionsRequest, {
    name: 'partitions:saga:handleFetchPartitions',
    request: PartitionsApi.getPartitions,
    subject: () => 'partitions',
    success: PartitionsActions.fetchPartitionsSuccess,
    failure: PartitionsActions.fetchPartitionsFailure,
  }),
  every(PartitionsActions.fetchPartitionsNextPageRequest, {
    name: 'partitions:saga:handleFetchNextPartitions',
    request: PartitionsApi.getPartitions,
    subject: () => 'partitions',
    isNextPage: true,
    success: PartitionsActions.fetchPartitionsNextPageSuccess,
    failure: PartitionsActions.fetchPartitionsNextPageFailure,
  }),
  every(PartitionsActions.fetchPartitionOptionsNextPageRequest, {
    name: 'partitions:saga:handleFetchNextPartitionOptions',
    request: PartitionsApi.getNextPartitionOptions,
    subject: () => 'partitions',
    isNextPage: true,
    success: (page, { partitionName }) =>
      PartitionsActions.fetchPartitionOptionsNextPageSuccess({ ...page, partitionName }),
    failure: PartitionsActions.fetchPartitionOptionsNextPageFailure,
  }),
  every(PartitionsActions.updateUserPartitionsRequest, {
    name: 'partitions:saga:handleUpdateUserPartitions',
    async request({ callback: _, ...change }) {
      const { authorisationToken } = await PartitionsApi.updateUserPartitions(change);
      if (!authorisationToken)
        throw new Error('The service sent no session token for the selection');
      return authorisationToken;
    },
    success: () => PartitionsActions.updateUserPartitionsSuccess(),
    failure: PartitionsActions.updateUserPartitionsFailure,
    onSuccess: ({ callback }, authorisationToken) => callback?.(authorisationToken),
    onFailure: ({ callback }) => callback?.(),
  }),
];
