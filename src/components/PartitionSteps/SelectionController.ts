import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';
import { createListeners } from '../../platform/listeners';
import {
  getSelected,
  recordChanges,
  revertChange,
  type SelectionChanges,
  type SelectionRules,
  separatePartitionsToAddFromDelete,
  toggleOption,
} from './rules';

/**
 * Called when a change was saved or rejected. Returns the names of the options that were changed back
 * after a rejection.
 */
type OnSaved = (isSaved: boolean) => string[];
export type SubmitChange = (change: PartitionChange, onSaved?: OnSaved) => void;

/**
 * Stores which options the viewer has selected. With `savesEachPress`, it also sends each change to the
 * service.
 */
export class SelectionController {
  changes: SelectionChanges = {};
  /** Changes that the service has saved since the options were loaded. */
  private savedChanges: SelectionChanges = {};
  private readonly changedTypes = new Map<string, PartitionType>();
  private isSending = false;
  private readonly listeners = createListeners<void>();
  readonly subscribe = this.listeners.add;

  constructor(
    readonly rules: SelectionRules,
    private readonly submit: SubmitChange,
  ) {}

  /**
   * Selects or removes an option, if the rules of its type allow that. Returns whether the option was
   * added to the selection.
   */
  press(type: PartitionType, value: string): boolean {
    const before = getSelected(type, this.changes);
    const after = toggleOption(type, before, value, this.rules);
    if (!after) return false;
    this.applyChange(type, [...before, ...after], after);
    if (this.rules.savesEachPress) {
      this.changedTypes.set(type.name, type);
      this.send();
    }
    return after.includes(value);
  }

  private applyChange({ mappingKey }: PartitionType, values: string[], chosen: string[]) {
    this.changes = recordChanges(this.changes, mappingKey, values, chosen);
    this.listeners.notify();
  }

  private send() {
    // Send one request at a time, because the service could process two in the wrong order.
    if (this.isSending) return;
    for (const type of this.changedTypes.values()) {
      const { mappingKey: key } = type;
      const selected = getSelected(type, this.changes);
      const change = separatePartitionsToAddFromDelete(
        [type],
        { [key]: selected },
        { [key]: getSelected(type, this.savedChanges) },
      );
      if (!change) continue;
      const added = change.partitionDataToAdd[key] ?? [];
      const removed = change.partitionDataToDelete[key] ?? [];
      this.isSending = true;
      this.submit(change, (isSaved) => {
        this.isSending = false;
        let revertedNames: string[] = [];
        if (isSaved) {
          const values = [...added, ...removed];
          this.savedChanges = recordChanges(this.savedChanges, key, values, selected);
        } else revertedNames = this.revert(type, { added, removed });
        this.send();
        return revertedNames;
      });
      return;
    }
  }

  /**
   * Undoes a change that the service has rejected. Returns the names of the options that were changed
   * back.
   */
  private revert(type: PartitionType, change: { added: string[]; removed: string[] }) {
    const before = getSelected(type, this.changes);
    const after = revertChange(type, before, change);
    this.applyChange(type, [...change.added, ...change.removed], after);
    const getNames = (values: string[], others: string[]) =>
      type.options.items
        .filter(({ value }) => values.includes(value) && !others.includes(value))
        .map(({ displayName = '' }) => displayName);
    const removedNames = getNames(before, after);
    // Return the names of the options that are no longer selected. If there are none, return the names
    // of the options that are selected again.
    return removedNames.length > 0 ? removedNames : getNames(after, before);
  }
}
