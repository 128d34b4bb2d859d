import type { Cursor, PagingInfo } from './paging';

interface Page<Entry> {
  entries?: Entry[] | null;
  paging?: PagingInfo | null;
}

/**
 * Reloads all entries of a list that were already loaded, so that viewers who scrolled there don't lose
 * their place. Sends several requests if the service limits the size of a page. Returns the entries and
 * the last response.
 */
export async function reloadEntries<Answer, Entry>(
  loadedCount = 0,
  pageSize: number,
  fetchPage: (page: { lastSeen?: Cursor; rpp: number }) => Promise<Answer>,
  getPage: (answer: Answer) => Page<Entry>,
) {
  const all: Entry[] = [];
  let lastSeen: Cursor | undefined;
  while (true) {
    const answer = await fetchPage({ lastSeen, rpp: Math.max(pageSize, loadedCount - all.length) });
    const { entries, paging } = getPage(answer);
    all.push(...(entries ?? []));
    const isDone = all.length >= loadedCount || !entries?.length;
    if (isDone || !paging?.moreDataAvailable) return { answer, entries: all };
    lastSeen = paging.lastSeen;
  }
}
