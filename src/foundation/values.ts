import equal from 'fast-deep-equal/es6/react';

/** Whether two values hold the same: lists, records, dates, maps and sets member by member. */
export const isEqual: (one: unknown, other: unknown) => boolean = equal;

export const noop = () => {};

export const isNonEmptyObj = (value: unknown): boolean =>
  Boolean(value) && !Array.isArray(value) && Object.keys(Object(value)).length > 0;

/** The first key of a named set that stands for the value. */
export function getKeyFromValue<Key extends string>(
  set: Readonly<Record<Key, unknown>> | undefined,
  value: unknown,
): Key | undefined {
  if (!set || value === undefined || value === null) return undefined;
  return (Object.keys(set) as Key[]).find((key) => set[key] === value);
}

/**
 * The content, or what it makes, when the condition holds.
 * @public For content that costs much to make.
 */
export function conditionalRender<Content>(
  condition: unknown,
  content: Content | (() => Content),
): Content | null {
  if (!condition) return null;
  return content instanceof Function ? content() : content;
}
