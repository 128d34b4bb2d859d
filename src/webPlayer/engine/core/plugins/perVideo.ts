import type { Player } from '../Player';
import type { Source } from '../types';

/**
 * Keeps what belongs to the video that is loaded. It is gone with the next video, but stays when the
 * same one goes on elsewhere, such as on a receiver.
 */
export function perVideo<Value>(player: Player, atFirst: () => Value) {
  let kept: { source?: Source; value: Value } | undefined;
  const source = () => player.getMediaInfo()?.source;
  return {
    get(): Value {
      if (!kept || kept.source !== source()) kept = { source: source(), value: atFirst() };
      return kept.value;
    },
    set(value: Value) {
      kept = { source: source(), value };
    },
  };
}
