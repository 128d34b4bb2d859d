import { configuration } from '../../config/build';

declare global {
  /** Set by the page that carries the client when its services are on another host. */
  var baseUrl: string | undefined;
}

/** Where the client was loaded from; nothing on a set that carries it in a package. */
const pageOrigin = (): string | undefined => globalThis.location?.origin;

/** The base address that the page was given for its services, else its own origin. */
export const pageBase = () => globalThis.baseUrl?.replace(/\/$/, '') || pageOrigin();

/** Completes an address that begins with "/": it is on the host that the client came from. */
export function absolute(address: string): string {
  if (!address.startsWith('/')) return address;
  return `${pageOrigin() ?? `http://localhost:${configuration.PORT}`}${address}`;
}
