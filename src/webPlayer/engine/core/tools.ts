import type { KeySystemOptions } from './types';

export const clamp = (value: number, low: number, high: number) =>
  Math.min(Math.max(value, low), Math.max(low, high));

export const errorToString = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);

/** The element itself, or the one with this id. */
export const getEl = (element?: HTMLElement | string): HTMLElement | undefined =>
  typeof element === 'string' ? (document.getElementById(element) ?? undefined) : element;

/** What goes with the next request for a licence. */
export const headersOf = ({ headers }: KeySystemOptions) =>
  typeof headers === 'function' ? headers() : headers;
