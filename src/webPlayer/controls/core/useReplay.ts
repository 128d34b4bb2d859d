import { useEffect, useEffectEvent } from 'react';
import type { Player } from '../../engine/core/Player';
import {
  isReplayPlugin,
  ReplayEvents,
  type ReplayState,
} from '../../engine/core/plugins/ReplayPlugin';

/** Finds what shows a part of the stream again, and follows its state. */
export function useReplay(player: Player | undefined, onChange: (state: ReplayState) => void) {
  const replay = player?.findPlugin(isReplayPlugin);
  const tell = useEffectEvent(onChange);
  useEffect(() => {
    const listener = () => replay && tell(replay.getState());
    replay?.on(ReplayEvents.REPLAY_STATE_CHANGED, listener);
    return () => void replay?.off(ReplayEvents.REPLAY_STATE_CHANGED, listener);
  }, [replay]);
  return replay;
}
