import type { Cursor, PagingInfo } from '../core/paging';
import { PER_PAGE } from './api';

/**
 * Reads a list as far as it is held, so that the viewer's place in it stays. The service gives as
 * much at once as it likes. The answer is the last page.
 */
export async function readAgain<Answer extends { pagingInfo?: PagingInfo | null }, Entry>(
  held = 0,
  readPage: (page: { lastSeen?: Cursor; rpp: number }) => Promise<Answer>,
  entriesOf: (page: Answer) => Entry[] | undefined,
) {
  const entries: Entry[] = [];
  let lastSeen: Cursor | undefined;
  while (true) {
    const answer = await readPage({ lastSeen, rpp: Math.max(PER_PAGE, held - entries.length) });
    const page = entriesOf(answer) ?? [];
    entries.push(...page);
    const isDone = entries.length >= held || page.length === 0;
    if (isDone || !answer.pagingInfo?.moreDataAvailable) return { answer, entries };
    lastSeen = answer.pagingInfo.lastSeen;
  }
}
