import deepmerge from 'deepmerge';

/** Anything else, such as an element or a class, is taken as a whole. */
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

/** A new record of several: lists are joined, and of any other value the last one counts. */
export const mergeAll = <Value extends object>(
  first: Value,
  ...others: DeepPartial<NoInfer<Value>>[]
): Value => deepmerge.all<Value>([first, ...(others as Value[])], { isMergeableObject: isPlain });
