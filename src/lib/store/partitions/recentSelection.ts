import { storeChange, withRecentChanges } from '../core/recentChanges';
import type { Page, PartitionChange, PartitionOption } from './actions';

const getRecordKey = (mappingKey: string) => `PARTITION.${mappingKey}`;

/** Remembers which options the viewer has selected or removed, so that older responses don't undo this. */
export function rememberSelection({ partitionDataToAdd, partitionDataToDelete }: PartitionChange) {
  const remember = (changes: Record<string, string[]>, isSelected: boolean) => {
    for (const [mappingKey, values] of Object.entries(changes))
      for (const value of values) {
        const key = getRecordKey(mappingKey);
        storeChange({ [value]: !isSelected }, { [value]: isSelected }, { key });
      }
  };
  remember(partitionDataToAdd, true);
  remember(partitionDataToDelete, false);
}

/**
 * Applies the recent selection to a page of options, which may be older. `address` identifies the
 * response.
 */
export function withRecentSelection<Options extends Partial<Page<PartitionOption>>>(
  options: Options,
  mappingKey: string,
  address: string,
): Options {
  const { items = [] } = options;
  const sent = Object.fromEntries(items.map(({ value, status }) => [value, status === 'SELECTED']));
  const now = withRecentChanges(sent, { key: getRecordKey(mappingKey), address });
  if (now === sent) return options;
  const getStatus = ({ value }: PartitionOption) => (now[value] ? 'SELECTED' : 'AVAILABLE');
  return { ...options, items: items.map((item) => ({ ...item, status: getStatus(item) })) };
}
