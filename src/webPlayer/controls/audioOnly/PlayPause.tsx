import { Pressable } from '../components/Pressable';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { css } from '../helpers/css';

/**
 * The play and pause button of programmes without video. The style sheet animates the change between
 * its two icons.
 */
export function ConnectedPlayPause() {
  const { controls, state } = usePlayerContext();
  return (
    <div className="tk-play-pause-wrapper">
      <Pressable
        focusKey="PLAYER_CONTROL_PLAY_PAUSE"
        className={css('tk-play-pause-morph', state.isPaused && 'tk-play-pause-morph--paused')}
        aria-label={translateText(state.isPaused ? 'Play' : 'Pause')}
        onClick={controls.togglePlay}
      />
    </div>
  );
}
