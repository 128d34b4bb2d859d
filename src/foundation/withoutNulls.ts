type Entry = [name: string, value: unknown];

/**
 * Whether a field of a response has a value. The paging cursor `lastSeen` is valid even if it is null.
 */
export const isPresent = ([name, value]: Entry) => value !== null || name === 'lastSeen';

/**
 * Removes fields and list entries that are null, also in nested objects, so that other code only has to
 * check for undefined. By default, keeps the paging cursor `lastSeen` even if it is null. Returns the
 * same object if there is nothing to remove.
 */
export function withoutNulls<Value>(value: Value, isKept = isPresent): Value {
  if (typeof value !== 'object' || value === null) return value;
  const entries = Object.entries(value);
  const kept = entries
    .filter(isKept)
    .map(([name, entry]) => [name, withoutNulls(entry, isKept)] as const);
  const isSame =
    kept.length === entries.length && kept.every(([, entry], at) => entry === entries[at]?.[1]);
  if (isSame) return value;
  return (
    Array.isArray(value) ? kept.map(([, entry]) => entry) : Object.fromEntries(kept)
  ) as Value;
}
