import { $tokens } from '../../../foundation/tokens';

/** The changes of one session: each waits until the previous one has ended. */
interface Queue {
  session: number;
  last: Promise<unknown>;
}

let queue: Queue | undefined;

/** Returns the changes of the current session. A new viewer doesn't wait for those of another. */
function currentQueue(): Queue {
  const { session } = $tokens;
  if (queue?.session !== session) queue = { session, last: Promise.resolve() };
  return queue;
}

/**
 * Runs changes of profiles and preferences one after another: parallel requests may arrive in another
 * order, and each change of a profile starts from what the previous one has written.
 */
export function changeInTurn<Result>(change: (session: number) => Promise<Result>) {
  const changes = currentQueue();
  const result = changes.last.then(() => change(changes.session));
  changes.last = result.catch(() => {});
  return result;
}

/**
 * Reads profiles or preferences once pending changes have ended, and again if another change began
 * before the answer came: the answer may lack it.
 */
export async function readAfterChanges<Result>(read: (session: number) => Promise<Result>) {
  const changes = currentQueue();
  while (true) {
    const { last } = changes;
    await last;
    const answer = await read(changes.session);
    if (changes.last === last) return answer;
  }
}
