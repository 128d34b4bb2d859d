const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Lays new fields over a record, nested records field by field; a list replaces the one before.
 * What nothing new came for is shared with the held record.
 */
export function merge<Value extends object>(held: Value, fresh: object): Value {
  const merged = { ...held } as Record<string, unknown>;
  for (const [key, value] of Object.entries(fresh)) {
    // Read from JSON, this name would change what the record is.
    if (value === undefined || key === '__proto__') continue;
    const before = Object.hasOwn(merged, key) ? merged[key] : undefined;
    merged[key] = isRecord(before) && isRecord(value) ? merge(before, value) : value;
  }
  return merged as Value;
}
