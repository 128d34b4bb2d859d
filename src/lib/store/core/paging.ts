export type Cursor = string | number | null;

/** How far a list has been read. */
export interface PagingInfo {
  /** Stands behind the last item that came; none before the first page and for numbered pages. */
  lastSeen: Cursor;
  moreDataAvailable: boolean;
  /** Numbered pages only: the last one that came. */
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

/** How long until what could not be had is asked for again by itself, in milliseconds. */
export const RETRY_DELAY_MS = 3000;

const MAX_BACKOFF_MS = 60_000;

/** The same for what may fail several times in a row: mostly it is one request, but the service may be in trouble. */
export const backoffDelay = (failures: number) => Math.min(1000 * 2 ** failures, MAX_BACKOFF_MS);
