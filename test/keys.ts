import { setTimeout } from 'node:timers/promises';

/**
 * Pause between two presses of the same key, in milliseconds. It is long enough for the client not to
 * ignore the second press.
 */
const PAUSE_MS = 300;
const keysWithPause: (string | number)[] = ['Enter', 'Escape'];

/** Returns a function that presses keys, with a pause where the client would ignore a double press. */
export function avoidDoublePresses<Key extends string | number>(
  pressKey: (key: Key) => Promise<unknown>,
) {
  let last: { key: Key; time: number } | undefined;
  return async (key: Key) => {
    const early = last?.key === key ? last.time + PAUSE_MS - Date.now() : 0;
    if (keysWithPause.includes(key) && early > 0) await setTimeout(early);
    await pressKey(key);
    last = { key, time: Date.now() };
  };
}
