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

/** Takes whether a change was saved. Gives the names of the options that had to be taken back. */
type SaveCallback = (isSaved: boolean) => string[];
export type SubmitChange = (change: PartitionChange, onEnd?: SaveCallback) => void;

/**
 * What the viewer chooses. Where each press is sent at once, the requests follow each other: the
 * service could take two at a time in the wrong order. What was pressed meanwhile goes with the next.
 */
export class SelectionController {
  marks: SelectionChanges = {};
  /** What the service has taken since the options came. */
  private held: SelectionChanges = {};
  private readonly touched = new Map<string, PartitionType>();
  private isSending = false;
  private readonly listeners = createListeners<void>();
  readonly follow = this.listeners.add;

  constructor(
    readonly terms: SelectionRules,
    private readonly submit: SubmitChange,
  ) {}

  /** Tells whether the option was added. */
  press(type: PartitionType, value: string): boolean {
    const before = getSelected(type, this.marks);
    const after = toggleOption(type, before, value, this.terms);
    if (!after) return false;
    this.mark(type, [...before, ...after], after);
    if (this.terms.isSentAtOnce) {
      this.touched.set(type.name, type);
      this.send();
    }
    return after.includes(value);
  }

  private mark({ mappingKey }: PartitionType, values: string[], chosen: string[]) {
    this.marks = recordChanges(this.marks, mappingKey, values, chosen);
    this.listeners.notify();
  }

  private send() {
    if (this.isSending) return;
    for (const type of this.touched.values()) {
      const { mappingKey: key } = type;
      const wanted = getSelected(type, this.marks);
      const change = separatePartitionsToAddFromDelete(
        [type],
        { [key]: wanted },
        { [key]: getSelected(type, this.held) },
      );
      if (!change) continue;
      const added = change.partitionDataToAdd[key] ?? [];
      const removed = change.partitionDataToDelete[key] ?? [];
      this.isSending = true;
      this.submit(change, (isSaved) => {
        this.isSending = false;
        let refused: string[] = [];
        if (isSaved) this.held = recordChanges(this.held, key, [...added, ...removed], wanted);
        else refused = this.takeBack(type, { added, removed });
        this.send();
        return refused;
      });
      return;
    }
  }

  /** The viewer may have chosen otherwise meanwhile, and then sees nothing of it. */
  private takeBack(type: PartitionType, change: { added: string[]; removed: string[] }) {
    const before = getSelected(type, this.marks);
    const after = revertChange(type, before, change);
    this.mark(type, [...change.added, ...change.removed], after);
    const namesOf = (values: string[], others: string[]) =>
      type.options.items
        .filter(({ value }) => values.includes(value) && !others.includes(value))
        .map(({ displayName = '' }) => displayName);
    const gone = namesOf(before, after);
    // One that comes back only takes the place of the one that is gone.
    return gone.length > 0 ? gone : namesOf(after, before);
  }
}
