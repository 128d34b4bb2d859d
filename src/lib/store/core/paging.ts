export type Cursor = string | number | null;

/** How much of a list was loaded, and where its next page begins. */
export interface PagingInfo {
  /**
   * The cursor after the last loaded item. Null before the first page, and for lists with numbered
   * pages.
   */
  lastSeen: Cursor;
  moreDataAvailable: boolean;
  /** Number of the last loaded page. Only for lists with numbered pages. */
  page?: number;
}

export const transformV2PaginationToV4 = (answer: {
  page: number;
  totalPages: number;
}): PagingInfo => ({
  page: answer.page,
  moreDataAvailable: answer.page < answer.totalPages,
  lastSeen: null,
});

/**
 * Minimum time between two requests for the same page of a list, in milliseconds. Key presses at the
 * end of the list repeat the request, in case it has failed.
 */
export const RETRY_DELAY_MS = 3000;

const MAX_BACKOFF_MS = 60_000;

/**
 * Returns the delay before the next retry, in milliseconds. It doubles with each failure, up to a
 * minute, so that clients don't overload a service that is in trouble.
 */
export const backoffDelay = (failures: number) => Math.min(1000 * 2 ** failures, MAX_BACKOFF_MS);
