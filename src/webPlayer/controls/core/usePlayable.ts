import { useMemo } from 'react';
import { noop } from '../../../foundation/values';
import type { Playable } from '../../../platform/player/controls/togglePlay';
import { usePlayerContext } from '../context/PlayerContext';

/** The player, for the keys that play and pause. */
export function usePlayable(): Playable {
  const { controls, player } = usePlayerContext();
  return useMemo(
    () => ({
      state: () => ({ isPaused: player?.getIsPaused() ?? true }),
      // A refusal is told as an event.
      play: () => void controls.play().catch(noop),
      pause: controls.pause,
    }),
    [controls, player],
  );
}
