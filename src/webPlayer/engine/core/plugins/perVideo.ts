import type { Player } from '../Player';
import type { Source } from '../types';

/**
 * Stores a value for the current video. It is reset for the next video, but stays when the same video
 * moves to another handler, such as that of a cast receiver.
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
