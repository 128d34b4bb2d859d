import type { Player } from '../Player';
import type { Source } from '../types';

/**
 * Returns a getter and a setter for a value of the current video. Each new video begins with the result
 * of `createInitial`. The value stays when the video moves to a cast receiver or back.
 */
export function perVideo<Value>(player: Player, createInitial: () => Value) {
  let stored: { source?: Source; value: Value } | undefined;
  const source = () => player.getMediaInfo()?.source;
  return {
    get(): Value {
      if (!stored || stored.source !== source())
        stored = { source: source(), value: createInitial() };
      return stored.value;
    },
    set(value: Value) {
      stored = { source: source(), value };
    },
  };
}
