import '../../../platform/player/controls/controls.css';
import { type RefObject, useRef, useSyncExternalStore } from 'react';
import { LoadingIndicator } from '../../../platform/player/controls/LoadingIndicator';
import { usePlayerKeys } from '../../../platform/player/controls/usePlayerKeys';
import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { useJumps } from '../../../webPlayer/controls/context/PlayerTimeContext';
import { ControlsLayer } from '../../../webPlayer/controls/core/ControlsLayer';
import { usePlayable } from '../../../webPlayer/controls/core/usePlayable';
import type { PlayerViewProps } from '../player/PlayerView';
import type { WebPlayer } from './createWebPlayer';
import { MainControls } from './MainControls';

export interface WebControlsProps {
  view: PlayerViewProps;
  video: WebPlayer;
  /**
   * Focus key of the button that opened a panel or screen outside the player. The button gets the focus
   * again when the viewer returns.
   */
  opener: RefObject<string | undefined>;
}

/**
 * Handles the media keys while the other controls are disabled, for example because a panel beside the
 * video has the focus.
 */
function MediaKeys({ view }: Pick<WebControlsProps, 'view'>) {
  usePlayerKeys({
    playback: usePlayable(),
    jumps: useJumps(),
    bar: useRef(null),
    hasMediaKeys: view.mediaKeys,
  });
  return null;
}

/** The controls of the web player. They look and work like those of the native player. */
export function WebControls({ isEnabled, ...props }: WebControlsProps & { isEnabled: boolean }) {
  const { isReady, waiting } = usePlayerContext().state;
  const { isInterrupted, onInterruptionChange } = props.video;
  return (
    <>
      <div className="player-controls">
        <LoadingIndicator
          isWaiting={waiting || !isReady}
          isInterrupted={useSyncExternalStore(onInterruptionChange, isInterrupted)}
          labels={props.view.translations}
        />
      </div>
      {isEnabled ? (
        <ControlsLayer>
          <MainControls {...props} />
        </ControlsLayer>
      ) : (
        <MediaKeys view={props.view} />
      )}
    </>
  );
}
