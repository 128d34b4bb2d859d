import { $tokens } from '../../../foundation/tokens';

/**
 * The pending changes of profiles and preferences in one session. Each change waits until the previous
 * one has ended.
 */
interface Queue {
  session: number;
  last: Promise<unknown>;
}

let queue: Queue | undefined;

/**
 * Returns the queue of the current session. A new session begins with an empty queue, so that it
 * doesn't wait for changes of the previous viewer.
 */
function currentQueue(): Queue {
  const { session } = $tokens;
  if (queue?.session !== session) queue = { session, last: Promise.resolve() };
  return queue;
}

/**
 * Runs a change of profiles or preferences after the previous changes of this session have ended,
 * because each change builds on the result of the previous one.
 */
export function queueChange<Result>(change: (session: number) => Promise<Result>) {
  const changes = currentQueue();
  const result = changes.last.then(() => change(changes.session));
  changes.last = result.catch(() => {});
  return result;
}

/**
 * Reads profiles or preferences after all pending changes have ended. If another change was started
 * before the response arrived, reads them again, because the response may lack that change.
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
