import { isWebBased } from './detection';

declare global {
  /** Defined by the tag manager of the page. Undefined if the page has none. */
  var dataLayer: object[] | undefined;
  var gtag: ((command: 'config', containerId: string) => void) | undefined;
}

/** The list to which the client adds records for the tag manager. */
export interface DataLayer {
  push(record: object): void;
}

/**
 * The tag manager of the web page. In native applications, which have no page, records for the tag
 * manager are discarded.
 */
export const tagManager = {
  configure(containerId: string) {
    if (isWebBased) globalThis.gtag?.('config', containerId);
  },
  /**
   * Returns the list that the tag manager reads. Without a tag manager, records are discarded, so that
   * they don't fill the memory.
   */
  get dataLayer(): DataLayer {
    return (isWebBased && globalThis.dataLayer) || { push() {} };
  },
};
