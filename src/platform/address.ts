import { configuration } from '../../config/build';

declare global {
  /**
   * Base address of the services. The page that loads the client sets it if the services are on another
   * host.
   */
  var baseUrl: string | undefined;
}

/**
 * Returns the origin that the client was loaded from, or undefined if the client is part of an
 * installed application.
 */
const pageOrigin = (): string | undefined => globalThis.location?.origin;

/**
 * Returns the base address of the services: the one that the page has set, or else the page's own
 * origin.
 */
export const pageBase = () => globalThis.baseUrl?.replace(/\/$/, '') || pageOrigin();

/**
 * Returns a complete URL. If the address begins with "/", the host that the client was loaded from is
 * added.
 */
export function absolute(address: string): string {
  if (!address.startsWith('/')) return address;
  return `${pageOrigin() ?? `http://localhost:${configuration.PORT}`}${address}`;
}
