import { ConnectedSeekBar } from '../components/SeekBar';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { SECONDS_PER_HOUR } from '../helpers/formatDateCountdown';
import { formatTime } from '../helpers/formatTime';

export function ConnectedAudioSeekBar() {
  const { isReady } = usePlayerContext().state;
  const { live, optimisticTime, duration } = usePlayerTimeContext();
  if (live || !isReady) return null;
  const timeOf = (seconds: number) => formatTime(seconds, duration >= SECONDS_PER_HOUR);
  return (
    <div className="tk-audio-seek">
      <div className="tk-audio-seek__time">{timeOf(optimisticTime)}</div>
      <ConnectedSeekBar />
      <div className="tk-audio-seek__time">{timeOf(duration)}</div>
    </div>
  );
}
