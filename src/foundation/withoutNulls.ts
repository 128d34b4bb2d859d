type Entry = [name: string, value: unknown];

/** Only a cursor may be null, since that is a place, too. */
export const isSomething = ([name, value]: Entry) => value !== null || name === 'lastSeen';

/**
 * The same without fields and entries that are null, as the service may send what it leaves open:
 * whoever reads the rest need not ask.
 */
export function withoutNulls<Value>(value: Value, isKept = isSomething): Value {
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
