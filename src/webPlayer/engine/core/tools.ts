import type { KeySystemOptions } from './types';

export const clamp = (value: number, low: number, high: number) =>
  Math.min(Math.max(value, low), Math.max(low, high));

export const errorToString = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);

/** Removes the path from all URLs in a text, because it may contain an access token. */
export const redactUrls = (text: string) => text.replace(/(https?:\/\/[^\s/]+)[^\s"'<>)]*/g, '$1');

/** Returns the given element, or finds the element with the given id. */
export const getEl = (element?: HTMLElement | string): HTMLElement | undefined =>
  typeof element === 'string' ? (document.getElementById(element) ?? undefined) : element;

/**
 * Returns the headers for the next licence request. Call it again for each request: tokens may have
 * changed.
 */
export const getLicenceHeaders = ({ headers }: KeySystemOptions) =>
  typeof headers === 'function' ? headers() : headers;
