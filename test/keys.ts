import { setTimeout } from 'node:timers/promises';

/** Time after which a second press of a key is no double press any more, in milliseconds. */
const PAUSE_MS = 300;
const doubled: (string | number)[] = ['Enter', 'Escape'];

/** Returns a function that presses keys, with a pause where the client would ignore a double press. */
export function avoidDoublePresses<Key extends string | number>(
  pressKey: (key: Key) => Promise<unknown>,
) {
  let last: { key: Key; time: number } | undefined;
  return async (key: Key) => {
    const early = last?.key === key ? last.time + PAUSE_MS - Date.now() : 0;
    if (doubled.includes(key) && early > 0) await setTimeout(early);
    await pressKey(key);
    last = { key, time: Date.now() };
  };
}
