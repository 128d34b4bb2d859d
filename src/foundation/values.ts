import equal from 'fast-deep-equal/es6/react';

/** Whether two values have the same content, including all nested arrays, objects, maps and sets. */
export const isEqual: (one: unknown, other: unknown) => boolean = equal;

export const noop = () => {};

export const isNonEmptyObj = (value: unknown): boolean =>
  Boolean(value) && !Array.isArray(value) && Object.keys(Object(value)).length > 0;

/** Returns the first key that has this value. The result for null and undefined is always undefined. */
export function getKeyFromValue<Key extends string>(
  record: Readonly<Record<Key, unknown>> | undefined,
  value: unknown,
): Key | undefined {
  if (!record || value === undefined || value === null) return undefined;
  return (Object.keys(record) as Key[]).find((key) => record[key] === value);
}

/**
 * Returns the content, or null if the condition is false. If `content` is a function, it's only called
 * when the condition is true.
 * @public For content that is expensive to create.
 */
export function conditionalRender<Content>(
  condition: unknown,
  content: Content | (() => Content),
): Content | null {
  if (!condition) return null;
  return content instanceof Function ? content() : content;
}
