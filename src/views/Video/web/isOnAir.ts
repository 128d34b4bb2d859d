import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { usePlayerTimeContext } from '../../../webPlayer/controls/context/PlayerTimeContext';
import type { Player } from '../../../webPlayer/engine/core/Player';

/** Whether it plays what a live stream sends right now. */
export function isOnAir(player: Player): boolean {
  const behind = player.getSeekableRange().end - player.getCurrentTime();
  return player.getIsLive() && behind <= player.getConfig().liveToleranceSeconds;
}

export function useIsOnAir(): boolean {
  const { player } = usePlayerContext();
  // Drawn anew with the time.
  usePlayerTimeContext();
  return player !== undefined && isOnAir(player);
}
