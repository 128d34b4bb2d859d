/*
 * Shows the current position, the seek bar and the total duration in a row, or nothing for live
 * content and before the player is ready.
 */
import { ConnectedSeekBar } from '../components/SeekBar';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { formatPosition } from '../helpers/formatTime';

export function ConnectedAudioSeekBar() {
  const { isReady } = usePlayerContext().state;
  const { live, optimisticTime, duration } = usePlayerTimeContext();
  // Return only after both hooks: React needs the same hooks on each render.
  if (live || !isReady) return null;
  return (
    <div className="tk-audio-seek">
      <div className="tk-audio-seek__time">{formatPosition(optimisticTime, duration)}</div>
      <ConnectedSeekBar />
      <div className="tk-audio-seek__time">{formatPosition(duration, duration)}</div>
    </div>
  );
}
