import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { usePlayerTimeContext } from '../../../webPlayer/controls/context/PlayerTimeContext';
import type { Player } from '../../../webPlayer/engine/core/Player';

/** Whether the player plays the latest part of a live stream. */
export function isAtLiveEdge(player: Player): boolean {
  const delay = player.getSeekableRange().end - player.getCurrentTime();
  return player.getIsLive() && delay <= player.getConfig().liveToleranceSeconds;
}

export function useIsAtLiveEdge(): boolean {
  const { player } = usePlayerContext();
  // Render the component again whenever the position changes.
  usePlayerTimeContext();
  return player !== undefined && isAtLiveEdge(player);
}
