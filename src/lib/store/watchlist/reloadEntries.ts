import type { Cursor, PagingInfo } from '../core/paging';
import { PER_PAGE } from './api';

/**
 * Reloads all entries of a list that were already loaded, so that viewers who scrolled there don't lose
 * their place. Returns the entries and the last response.
 */
export async function reloadEntries<Answer extends { pagingInfo?: PagingInfo | null }, Entry>(
  loadedCount = 0,
  fetchPage: (page: { lastSeen?: Cursor; rpp: number }) => Promise<Answer>,
  getEntries: (page: Answer) => Entry[] | undefined,
) {
  const entries: Entry[] = [];
  let lastSeen: Cursor | undefined;
  while (true) {
    const answer = await fetchPage({
      lastSeen,
      rpp: Math.max(PER_PAGE, loadedCount - entries.length),
    });
    const page = getEntries(answer) ?? [];
    entries.push(...page);
    const isDone = entries.length >= loadedCount || page.length === 0;
    if (isDone || !answer.pagingInfo?.moreDataAvailable) return { answer, entries };
    lastSeen = answer.pagingInfo.lastSeen;
  }
}
