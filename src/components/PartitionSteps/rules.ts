import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';

/** The chosen values of each type, by its mapping key. */
export type PartitionSelection = Record<string, string[]>;

/** What the viewer has chosen or taken away since the options came, by mapping key and value. */
export type Marks = Record<string, Record<string, boolean>>;

/** How options are chosen. */
export interface Terms {
  /** The viewer changes an earlier choice, which some types do not allow. */
  isEditingMode: boolean;
  /** Each press counts by itself; otherwise a button ends the choice. */
  isSentAtOnce: boolean;
}

const without = (values: string[], others: string[]) =>
  values.filter((value) => !others.includes(value));

const mostOf = ({ maxOptions }: PartitionType) => maxOptions ?? Number.POSITIVE_INFINITY;
export const isMultiple = (type: PartitionType) => mostOf(type) > 1;

/** The chosen values of a type: as marked, and otherwise as the service holds them. */
export const chosenOf = ({ mappingKey, options }: PartitionType, marks: Marks = {}): string[] =>
  options.items
    .filter(({ value, status }) => marks[mappingKey]?.[value] ?? status === 'SELECTED')
    .map(({ value }) => value);

export const selectionOf = (types: PartitionType[], marks?: Marks): PartitionSelection =>
  Object.fromEntries(types.map((type) => [type.mappingKey, chosenOf(type, marks)]));

/** Marks these values by whether they are among the chosen ones. */
export const marked = (marks: Marks, key: string, values: string[], chosen: string[]): Marks => ({
  ...marks,
  [key]: {
    ...marks[key],
    ...Object.fromEntries(values.map((value) => [value, chosen.includes(value)])),
  },
});

/** What is chosen after a press on an option; nothing where the limits of its type refuse it. */
export function chosenAfter(
  type: PartitionType,
  chosen: string[],
  value: string,
  { isEditingMode, isSentAtOnce }: Terms,
): string[] | undefined {
  if (isEditingMode && type.userCanChangePartitions !== 'ALLOWED') return undefined;
  if (chosen.includes(value)) {
    // Before a button is pressed, another option can still take its place.
    const mayBeMissing = isMultiple(type) && !isSentAtOnce;
    const isSpare = mayBeMissing || chosen.length > (type.minOptions ?? 0);
    return isSpare ? without(chosen, [value]) : undefined;
  }
  if (!isMultiple(type)) return [value];
  return chosen.length < mostOf(type) ? [...chosen, value] : undefined;
}

/** What has to be sent so that the service holds the selection; nothing when it does. */
export function separatePartitionsToAddFromDelete(
  types: PartitionType[],
  selection: PartitionSelection,
  held = selectionOf(types),
): PartitionChange | undefined {
  const differences = types.map(({ mappingKey }) => {
    const [before, after] = [held[mappingKey] ?? [], selection[mappingKey] ?? []];
    return { mappingKey, added: without(after, before), removed: without(before, after) };
  });
  if (!differences.some(({ added, removed }) => added.length + removed.length)) return undefined;
  return {
    partitionDataToAdd: Object.fromEntries(
      differences.map(({ mappingKey, added }) => [mappingKey, added]),
    ),
    partitionDataToDelete: Object.fromEntries(
      differences.map(({ mappingKey, removed }) => [mappingKey, removed]),
    ),
  };
}

/** The choice without a change that was refused. What has been chosen since stays. */
export function takenBack(
  type: PartitionType,
  chosen: string[],
  { added, removed }: { added: string[]; removed: string[] },
): string[] {
  const left = without(chosen, added);
  return [...left, ...without(removed, left).slice(0, Math.max(0, mostOf(type) - left.length))];
}
