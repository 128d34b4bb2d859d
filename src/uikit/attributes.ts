import { isValidElement, type ReactElement } from 'react';

// The functions below check attributes that the service sets for the elements of a page. For an
// attribute of the wrong type, they return undefined or an empty value.

export const textOf = (value: unknown): string | undefined =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined;

export const numberOf = (value: unknown): number | undefined =>
  Number.isFinite(value) ? (value as number) : undefined;

export const recordOf = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? { ...value } : {};

/** An element of a page after `PageManager` has turned it into a React element. */
export type BuiltElement = ReactElement<Record<string, unknown>>;

const isBuiltElement = (value: unknown): value is BuiltElement => isValidElement(value);

export const elementOf = (value: unknown): BuiltElement | undefined =>
  isBuiltElement(value) ? value : undefined;

export const elementsOf = (value: unknown): BuiltElement[] => [value].flat().filter(isBuiltElement);
