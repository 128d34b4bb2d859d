import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';

/** The chosen values of each type, by its mapping key. */
export type PartitionSelection = Record<string, string[]>;

/** What the viewer has chosen or taken away since the options came, by mapping key and value. */
export type SelectionChanges = Record<string, Record<string, boolean>>;

/** How options are chosen. */
export interface SelectionRules {
  /** The viewer changes an earlier choice, which some types do not allow. */
  isEditingMode: boolean;
  /** Each press counts by itself; otherwise a button ends the choice. */
  isSentAtOnce: boolean;
}

const without = (values: string[], others: string[]) =>
  values.filter((value) => !others.includes(value));

const maxOptionsOf = ({ maxOptions }: PartitionType) => maxOptions ?? Number.POSITIVE_INFINITY;
export const allowsMultiple = (type: PartitionType) => maxOptionsOf(type) > 1;

/** The chosen values of a type: as marked, and otherwise as the service holds them. */
export const getSelected = (
  { mappingKey, options }: PartitionType,
  marks: SelectionChanges = {},
): string[] =>
  options.items
    .filter(({ value, status }) => marks[mappingKey]?.[value] ?? status === 'SELECTED')
    .map(({ value }) => value);

export const getSelection = (
  types: PartitionType[],
  marks?: SelectionChanges,
): PartitionSelection =>
  Object.fromEntries(types.map((type) => [type.mappingKey, getSelected(type, marks)]));

/** Marks these values by whether they are among the chosen ones. */
export const recordChanges = (
  marks: SelectionChanges,
  key: string,
  values: string[],
  chosen: string[],
): SelectionChanges => ({
  ...marks,
  [key]: {
    ...marks[key],
    ...Object.fromEntries(values.map((value) => [value, chosen.includes(value)])),
  },
});

/** What is chosen after a press on an option; nothing where the limits of its type refuse it. */
export function toggleOption(
  type: PartitionType,
  chosen: string[],
  value: string,
  { isEditingMode, isSentAtOnce }: SelectionRules,
): string[] | undefined {
  if (isEditingMode && type.userCanChangePartitions !== 'ALLOWED') return undefined;
  if (chosen.includes(value)) {
    // Before a button is pressed, another option can still take its place.
    const mayBeMissing = allowsMultiple(type) && !isSentAtOnce;
    const isSpare = mayBeMissing || chosen.length > (type.minOptions ?? 0);
    return isSpare ? without(chosen, [value]) : undefined;
  }
  if (!allowsMultiple(type)) return [value];
  return chosen.length < maxOptionsOf(type) ? [...chosen, value] : undefined;
}

/** What has to be sent so that the service holds the selection; nothing when it does. */
export function separatePartitionsToAddFromDelete(
  types: PartitionType[],
  selection: PartitionSelection,
  held = getSelection(types),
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
export function revertChange(
  type: PartitionType,
  chosen: string[],
  { added, removed }: { added: string[]; removed: string[] },
): string[] {
  const left = without(chosen, added);
  return [
    ...left,
    ...without(removed, left).slice(0, Math.max(0, maxOptionsOf(type) - left.length)),
  ];
}
