import './controls/controls.css';
import { type CSSProperties, useEffect, useMemo, useRef } from 'react';
import type { NativePlayerViewProps } from './contract';
import { ControlsLayer } from './controls/ControlsLayer';
import { createJumps } from './controls/jumps';
import { LoadingIndicator } from './controls/LoadingIndicator';
import { usePlaybackState } from './controls/usePlaybackState';
import { usePlayerKeys } from './controls/usePlayerKeys';
import { useDpad } from './dpad';
import type { Playback } from './Playback';

interface Props {
  playback: Playback;
  view: NativePlayerViewProps;
  /** Whether the viewer can open the controls. */
  isEnabled: boolean;
}

const getStyle = ({ theme, colorProgressBar, labelFontName }: NativePlayerViewProps) =>
  ({
    '--player-color': colorProgressBar,
    '--player-title-font': theme.fonts.primary,
    '--player-text-font': theme.fonts.secondary,
    '--player-label-font': labelFontName,
  }) as CSSProperties;

/** The controls of a video, and the indicator that is displayed while the video loads. */
export function PlayerControls({ playback, view, isEnabled }: Props) {
  const bar = useRef<HTMLDivElement>(null);
  const jumps = useMemo(() => createJumps(playback), [playback]);
  /**
   * Focus key of the player's button that opened another view, such as the guide. The button gets the
   * focus again when the viewer returns to the player.
   */
  const opener = useRef<string>(undefined);
  const hasDpad = useDpad();
  const isWaiting = usePlaybackState(playback, (state) => state.isWaiting || !state.isReady);
  const isInterrupted = usePlaybackState(playback, (state) => state.isInterrupted);
  usePlayerKeys({ playback, jumps, bar, hasMediaKeys: view.mediaKeys });
  useEffect(() => jumps.stop, [jumps]);

  return (
    <div className="player-controls" style={getStyle(view)}>
      <LoadingIndicator
        isWaiting={isWaiting}
        isInterrupted={isInterrupted}
        labels={view.translations}
      />
      {isEnabled && hasDpad && (
        <ControlsLayer bar={bar} opener={opener} playback={playback} jumps={jumps} view={view} />
      )}
    </div>
  );
}
