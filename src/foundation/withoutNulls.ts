type Entry = [name: string, value: unknown];

/**
 * Whether to keep a field or list entry. `parent` is the name of the field that contains it, or its index
 * in a list.
 */
type IsKept = (entry: Entry, parent: string) => boolean;

/**
 * Whether a field of a response has a value. The paging cursor `lastSeen` is valid even if it is null.
 */
export const isPresent = ([name, value]: Entry) => value !== null || name === 'lastSeen';

/**
 * Removes fields and list entries that are null, also in nested objects, so that other code only has to
 * check for undefined. By default, keeps the paging cursor `lastSeen` even if it is null. Returns the
 * same object if there is nothing to remove.
 */
export function withoutNulls<Value>(value: Value, isKept: IsKept = isPresent, parent = ''): Value {
  if (typeof value !== 'object' || value === null) return value;
  const entries = Object.entries(value);
  const kept = entries
    .filter((entry) => isKept(entry, parent))
    .map(([name, entry]) => [name, withoutNulls(entry, isKept, name)] as const);
  const isSame =
    kept.length === entries.length && kept.every(([, entry], at) => entry === entries[at]?.[1]);
  if (isSame) return value;
  return (
    Array.isArray(value) ? kept.map(([, entry]) => entry) : Object.fromEntries(kept)
  ) as Value;
}
