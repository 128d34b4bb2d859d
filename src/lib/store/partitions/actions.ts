import { creators } from '../core/actions';
import type { Cursor, PagingInfo } from '../core/paging';

export interface PartitionOption {
  value: string;
  displayName?: string;
  status?: 'SELECTED' | 'AVAILABLE';
  selectionLogoUri?: string;
  selectionHighlightColour?: string;
}

export interface Page<Item> {
  items: Item[];
  pagingResponse: PagingInfo;
}

/** A group of options with which viewers choose their content, such as their favourite teams. */
export interface PartitionType {
  /** Identifies the partition in the URLs of the API. `displayName` is its name for viewers. */
  name: string;
  displayName?: string;
  /** The key under which the selected values are sent to the service. */
  mappingKey: string;
  minOptions?: number;
  maxOptions?: number;
  userCanChangePartitions?: 'ALLOWED' | 'DISALLOWED';
  options: Page<PartitionOption>;
}

type ChosenValues = Record<string, string[]>;

export interface PartitionChange {
  partitionDataToAdd: ChosenValues;
  partitionDataToDelete: ChosenValues;
}

const action = creators('Partitions');
export const PartitionsActions = {
  fetchPartitionsRequest: action<{ lastSeen?: Cursor; useAuth?: boolean } | undefined>(
    'FETCH_REQUEST',
  ),
  fetchPartitionsSuccess: action<Page<PartitionType>>('FETCH_SUCCESS'),
  fetchPartitionsFailure: action<unknown>('FETCH_FAILURE'),
  fetchPartitionsNextPageRequest: action<{ lastSeen: Cursor }>('FETCH_NEXT_PAGE_REQUEST'),
  fetchPartitionsNextPageSuccess: action<Page<PartitionType>>('FETCH_NEXT_PAGE_SUCCESS'),
  fetchPartitionsNextPageFailure: action<unknown>('FETCH_NEXT_PAGE_FAILURE'),
  fetchPartitionOptionsNextPageRequest: action<{ lastSeen: Cursor; partitionName: string }>(
    'FETCH_OPTIONS_NEXT_PAGE_REQUEST',
  ),
  fetchPartitionOptionsNextPageSuccess: action<Page<PartitionOption> & { partitionName: string }>(
    'FETCH_OPTIONS_NEXT_PAGE_SUCCESS',
  ),
  fetchPartitionOptionsNextPageFailure: action<unknown>('FETCH_OPTIONS_NEXT_PAGE_FAILURE'),
  /**
   * Changes the values that the viewer has selected, such as favourite teams. The callback receives a
   * new session token, which contains the selected values, or undefined after a failure.
   */
  updateUserPartitionsRequest: action<
    PartitionChange & { callback?: (authorisationToken?: string) => void }
  >('UPDATE_USER_PARTITIONS_REQUEST'),
  updateUserPartitionsSuccess: action('UPDATE_USER_PARTITIONS_SUCCESS'),
  updateUserPartitionsFailure: action<unknown>('UPDATE_USER_PARTITIONS_FAILURE'),
  clearPartitionsErrors: action('CLEAR_ERRORS'),
  clearPartitions: action('CLEAR_STATE'),
};
