import type { KeySystemOptions } from './types';

export const clamp = (value: number, low: number, high: number) =>
  Math.min(Math.max(value, low), Math.max(low, high));

export const errorToString = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);

/** Of an address only the server is told: the rest may hold the right to see a stream. */
export const redactUrls = (text: string) => text.replace(/(https?:\/\/[^\s/]+)[^\s"'<>)]*/g, '$1');

/** The element itself, or the one with this id. */
export const getEl = (element?: HTMLElement | string): HTMLElement | undefined =>
  typeof element === 'string' ? (document.getElementById(element) ?? undefined) : element;

/** What goes with the next request for a licence. */
export const headersOf = ({ headers }: KeySystemOptions) =>
  typeof headers === 'function' ? headers() : headers;
