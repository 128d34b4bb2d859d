import { isValidElement, type ReactElement } from 'react';

// A page description may hold anything: what cannot be drawn counts as missing.

export const textOf = (value: unknown): string | undefined =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined;

export const numberOf = (value: unknown): number | undefined =>
  Number.isFinite(value) ? (value as number) : undefined;

export const recordOf = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? { ...value } : {};

/** An element that has been built. */
export type DrawnElement = ReactElement<Record<string, unknown>>;

const isDrawn = (value: unknown): value is DrawnElement => isValidElement(value);

export const elementOf = (value: unknown): DrawnElement | undefined =>
  isDrawn(value) ? value : undefined;

export const elementsOf = (value: unknown): DrawnElement[] =>
  Array.isArray(value) ? value.filter(isDrawn) : [];
