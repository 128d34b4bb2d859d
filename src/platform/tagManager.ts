import { isWebBased } from './detection';

declare global {
  /** Both are set by the tag manager of the page that carries the client. */
  var dataLayer: object[] | undefined;
  var gtag: ((command: 'config', containerId: string) => void) | undefined;
}

/** Takes records; the tag manager passes them on. */
export interface DataLayer {
  push(record: object): void;
}

/** The page's tag manager. A native application has no page, and nobody reads its records. */
export const tagManager = {
  configure(containerId: string) {
    if (isWebBased) globalThis.gtag?.('config', containerId);
  },
  /** Without a reader it keeps nothing: it would only grow. */
  get dataLayer(): DataLayer {
    return (isWebBased && globalThis.dataLayer) || { push() {} };
  },
};
