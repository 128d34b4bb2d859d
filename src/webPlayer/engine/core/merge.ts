import deepmerge from 'deepmerge';

/**
 * Whether `mergeAll` merges a value with the previous value. Arrays and plain objects are merged; other
 * objects, such as DOM elements, replace the previous value.
 */
function isPlain(value?: object | null): boolean {
  if (!value) return false;
  const prototype = Object.getPrototypeOf(value);
  return Array.isArray(value) || prototype === Object.prototype || prototype === null;
}

export type DeepPartial<Value> = Value extends
  | readonly unknown[]
  | ((...given: never[]) => unknown)
  | Element
  ? Value
  : Value extends object
    ? { [Key in keyof Value]?: DeepPartial<Value[Key]> }
    : Value;

/**
 * Merges objects, including nested ones, into a new object. Arrays are concatenated. For other values,
 * the last object wins.
 */
export const mergeAll = <Value extends object>(
  first: Value,
  ...others: DeepPartial<NoInfer<Value>>[]
): Value => deepmerge.all<Value>([first, ...(others as Value[])], { isMergeableObject: isPlain });
