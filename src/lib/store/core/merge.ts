const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Returns a copy of `held` that is updated with the fields of `fresh`. Nested objects are merged, and
 * lists are replaced. Nested objects that `fresh` lacks are reused instead of copied.
 */
export function merge<Value extends object>(held: Value, fresh: object): Value {
  const merged = { ...held } as Record<string, unknown>;
  for (const [key, value] of Object.entries(fresh)) {
    // Skip `__proto__`, which JSON may contain: assigning it would change the prototype of the object.
    if (value === undefined || key === '__proto__') continue;
    const before = Object.hasOwn(merged, key) ? merged[key] : undefined;
    merged[key] = isRecord(before) && isRecord(value) ? merge(before, value) : value;
  }
  return merged as Value;
}
