import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';

/**
 * The values of the selected options, by the mapping key of their type. A type is, for example,
 * "favourite teams".
 */
export type PartitionSelection = Record<string, string[]>;

/**
 * The viewer's changes since the options were loaded. `changes[mappingKey][value]` is true for an
 * option that was selected, false for one that was removed, and undefined for all others.
 */
export type SelectionChanges = Record<string, Record<string, boolean>>;

export interface SelectionRules {
  /** Whether the viewer is changing an earlier selection. Some partition types don't allow this. */
  isEditingMode: boolean;
  /** Whether each press is saved at once. Otherwise, a button saves the selection. */
  savesEachPress: boolean;
}

const exclude = (values: string[], others: string[]) =>
  values.filter((value) => !others.includes(value));

const maxOptionsOf = ({ maxOptions }: PartitionType) => maxOptions ?? Number.POSITIVE_INFINITY;
export const allowsMultiple = (type: PartitionType) => maxOptionsOf(type) > 1;

/**
 * Returns the selected values of a type: the selection that was loaded from the service, with the
 * viewer's changes.
 */
export const getSelected = (
  { mappingKey, options }: PartitionType,
  changes: SelectionChanges = {},
): string[] =>
  options.items
    .filter(({ value, status }) => changes[mappingKey]?.[value] ?? status === 'SELECTED')
    .map(({ value }) => value);

export const getSelection = (
  types: PartitionType[],
  changes?: SelectionChanges,
): PartitionSelection =>
  Object.fromEntries(types.map((type) => [type.mappingKey, getSelected(type, changes)]));

/**
 * Records which options of a type the viewer has selected. Returns a copy of `changes` in which each of
 * `values` is true if `chosen` contains it, otherwise false.
 */
export const recordChanges = (
  changes: SelectionChanges,
  key: string,
  values: string[],
  chosen: string[],
): SelectionChanges => ({
  ...changes,
  [key]: {
    ...changes[key],
    ...Object.fromEntries(values.map((value) => [value, chosen.includes(value)])),
  },
});

/**
 * Returns the selected values after a press on an option, or undefined if the rules of its type don't
 * allow a change.
 */
export function toggleOption(
  type: PartitionType,
  chosen: string[],
  value: string,
  { isEditingMode, savesEachPress }: SelectionRules,
): string[] | undefined {
  if (isEditingMode && type.userCanChangePartitions !== 'ALLOWED') return undefined;
  if (chosen.includes(value)) {
    // If a button saves the selection, allow fewer options than required until then. The button is
    // disabled while there are too few.
    const canBeEmpty = allowsMultiple(type) && !savesEachPress;
    const canBeRemoved = canBeEmpty || chosen.length > (type.minOptions ?? 0);
    return canBeRemoved ? exclude(chosen, [value]) : undefined;
  }
  if (!allowsMultiple(type)) return [value];
  return chosen.length < maxOptionsOf(type) ? [...chosen, value] : undefined;
}

/**
 * Returns the difference between the viewer's selection and the saved one, or undefined if there is
 * none.
 */
export function separatePartitionsToAddFromDelete(
  types: PartitionType[],
  selection: PartitionSelection,
  saved = getSelection(types),
): PartitionChange | undefined {
  const differences = types.map(({ mappingKey }) => {
    const [before, after] = [saved[mappingKey] ?? [], selection[mappingKey] ?? []];
    return { mappingKey, added: exclude(after, before), removed: exclude(before, after) };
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

/**
 * Returns the selection without a change that the service has rejected. Later changes by the viewer are
 * kept.
 */
export function revertChange(
  type: PartitionType,
  chosen: string[],
  { added, removed }: { added: string[]; removed: string[] },
): string[] {
  const remaining = exclude(chosen, added);
  return [
    ...remaining,
    ...exclude(removed, remaining).slice(0, Math.max(0, maxOptionsOf(type) - remaining.length)),
  ];
}
