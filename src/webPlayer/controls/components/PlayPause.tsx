/*
 * Draws the play and pause button from plain props, and connects it to the state and the
 * `togglePlay` function of the player context.
 */
import { memo } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { PLAY_PAUSE } from '../core/useRemote';
import { css } from '../helpers/css';
import { PauseIcon, PlayIcon, ReplayIcon } from '../icons/icons';
import { Pressable } from './Pressable';

interface Props {
  /**
   * If it is missing, the button counts as playing and offers "Pause".
   */
  paused?: boolean;
  togglePlay?: () => void;
  className?: string;
  /**
   * Without this, neither the replay icon nor the class `tk-ended` appears, even after the end.
   */
  showRestartIconOnEnded?: boolean;
  hasEnded?: boolean;
}

/**
 * The play and pause button. It renders all icons, and the style sheet displays the one that the
 * classes select.
 */
export const PlayPause = memo(
  ({ paused, togglePlay, className, showRestartIconOnEnded, hasEnded }: Props) => (
    <Pressable
      focusKey={PLAY_PAUSE}
      className={css('tk-play-pause', className, paused ? 'tk-paused' : 'tk-playing', {
        'tk-ended': showRestartIconOnEnded && hasEnded,
      })}
      label={translateText(paused ? 'Play' : 'Pause')}
      onClick={togglePlay}
    >
      <PlayIcon />
      <PauseIcon />
      {showRestartIconOnEnded && <ReplayIcon />}
    </Pressable>
  ),
);

export function ConnectedPlayPause(props: Props) {
  const { controls, state } = usePlayerContext();
  // Rebuffering counts as playing: with `isPaused` and `isRebuffering` both true, `paused` is
  // false and the label stays "Pause".
  return (
    <PlayPause
      paused={state.isPaused && !state.isRebuffering}
      hasEnded={state.hasEnded}
      togglePlay={controls.togglePlay}
      {...props}
    />
  );
}
