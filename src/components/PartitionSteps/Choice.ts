import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';
import { createListeners } from '../../platform/listeners';
import {
  chosenAfter,
  chosenOf,
  type Marks,
  marked,
  separatePartitionsToAddFromDelete,
  type Terms,
  takenBack,
} from './rules';

/** Takes whether a change was saved. Gives the names of the options that had to be taken back. */
type End = (isSaved: boolean) => string[];
export type Submit = (change: PartitionChange, onEnd?: End) => void;

/**
 * What the viewer chooses. Where each press is sent at once, the requests follow each other: the
 * service could take two at a time in the wrong order. What was pressed meanwhile goes with the next.
 */
export class Choice {
  marks: Marks = {};
  /** What the service has taken since the options came. */
  private held: Marks = {};
  private readonly touched = new Map<string, PartitionType>();
  private isSending = false;
  private readonly listeners = createListeners<void>();
  readonly follow = this.listeners.add;

  constructor(
    readonly terms: Terms,
    private readonly submit: Submit,
  ) {}

  /** Tells whether the option was added. */
  press(type: PartitionType, value: string): boolean {
    const before = chosenOf(type, this.marks);
    const after = chosenAfter(type, before, value, this.terms);
    if (!after) return false;
    this.mark(type, [...before, ...after], after);
    if (this.terms.isSentAtOnce) {
      this.touched.set(type.name, type);
      this.send();
    }
    return after.includes(value);
  }

  private mark({ mappingKey }: PartitionType, values: string[], chosen: string[]) {
    this.marks = marked(this.marks, mappingKey, values, chosen);
    this.listeners.notify();
  }

  private send() {
    if (this.isSending) return;
    for (const type of this.touched.values()) {
      const { mappingKey: key } = type;
      const wanted = chosenOf(type, this.marks);
      const change = separatePartitionsToAddFromDelete(
        [type],
        { [key]: wanted },
        { [key]: chosenOf(type, this.held) },
      );
      if (!change) continue;
      const added = change.partitionDataToAdd[key] ?? [];
      const removed = change.partitionDataToDelete[key] ?? [];
      this.isSending = true;
      this.submit(change, (isSaved) => {
        this.isSending = false;
        let refused: string[] = [];
        if (isSaved) this.held = marked(this.held, key, [...added, ...removed], wanted);
        else refused = this.takeBack(type, { added, removed });
        this.send();
        return refused;
      });
      return;
    }
  }

  /** The viewer may have chosen otherwise meanwhile, and then sees nothing of it. */
  private takeBack(type: PartitionType, change: { added: string[]; removed: string[] }) {
    const before = chosenOf(type, this.marks);
    const after = takenBack(type, before, change);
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
