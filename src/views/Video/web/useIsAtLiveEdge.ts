import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { usePlayerTimeContext } from '../../../webPlayer/controls/context/PlayerTimeContext';

/** Returns whether the player plays the latest part of a live stream. */
export function useIsAtLiveEdge(): boolean {
  const { player } = usePlayerContext();
  // Render the component again whenever the position changes.
  usePlayerTimeContext();
  return player?.getIsAtLiveEdge() ?? false;
}
