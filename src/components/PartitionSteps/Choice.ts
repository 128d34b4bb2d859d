import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';
import { listenersOf } from '../../platform/listeners';
import {
  chosenAfter,
  chosenOf,
  type Marks,
  marked,
  separatePartitionsToAddFromDelete,
  type Terms,
  takenBack,
} from './rules';

export type Submit = (change: PartitionChange, onEnd?: (isSaved: boolean) => void) => void;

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
  private readonly listeners = listenersOf<void>();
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
    this.listeners.tell();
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
      const values = [...added, ...removed];
      this.isSending = true;
      this.submit(change, (isSaved) => {
        this.isSending = false;
        if (isSaved) this.held = marked(this.held, key, values, wanted);
        else
          this.mark(type, values, takenBack(type, chosenOf(type, this.marks), { added, removed }));
        this.send();
      });
      return;
    }
  }
}
