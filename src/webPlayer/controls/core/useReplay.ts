import { useEffect, useEffectEvent } from 'react';
import type { Player } from '../../engine/core/Player';
import {
  isReplayPlugin,
  ReplayEvents,
  type ReplayState,
} from '../../engine/core/plugins/ReplayPlugin';

/**
 * Returns the player's replay plugin, if there is one, and calls `onChange` when the state of the
 * replay changes.
 */
export function useReplay(player: Player | undefined, onChange: (state: ReplayState) => void) {
  const replay = player?.findPlugin(isReplayPlugin);
  const notify = useEffectEvent(onChange);
  useEffect(() => {
    const listener = () => replay && notify(replay.getState());
    replay?.on(ReplayEvents.REPLAY_STATE_CHANGED, listener);
    return () => void replay?.off(ReplayEvents.REPLAY_STATE_CHANGED, listener);
  }, [replay]);
  return replay;
}
