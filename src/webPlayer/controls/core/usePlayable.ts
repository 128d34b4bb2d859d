import { useMemo } from 'react';
import { noop } from '../../../foundation/values';
import type { Playable } from '../../../platform/player/controls/togglePlay';
import { usePlayerContext } from '../context/PlayerContext';

/** Returns the functions of the player that the play and pause keys need. */
export function usePlayable(): Playable {
  const { controls, player } = usePlayerContext();
  return useMemo(
    () => ({
      state: () => ({ isPaused: player?.getIsPaused() ?? true }),
      // Ignore the rejection: the player also reports the failure as an event.
      play: () => void controls.play().catch(noop),
      pause: controls.pause,
    }),
    [controls, player],
  );
}
