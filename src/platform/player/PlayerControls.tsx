import './controls/controls.css';
import { type CSSProperties, useEffect, useMemo, useRef } from 'react';
import type { NativePlayerViewProps } from './contract';
import { ControlsLayer } from './controls/ControlsLayer';
import { jumpsIn } from './controls/jumps';
import { usePlaybackState } from './controls/usePlaybackState';
import { usePlayerKeys } from './controls/usePlayerKeys';
import { WaitNotice } from './controls/WaitNotice';
import { useDpad } from './dpad';
import type { Playback } from './Playback';

interface Props {
  playback: Playback;
  view: NativePlayerViewProps;
  /** Whether they can be shown now. */
  isEnabled: boolean;
}

const lookOf = ({ theme, colorProgressBar, labelFontName }: NativePlayerViewProps) =>
  ({
    '--player-color': colorProgressBar,
    '--player-title-font': theme.fonts.primary,
    '--player-text-font': theme.fonts.secondary,
    '--player-label-font': labelFontName,
  }) as CSSProperties;

/** What the viewer plays, pauses and searches a video with. */
export function PlayerControls({ playback, view, isEnabled }: Props) {
  const bar = useRef<HTMLDivElement>(null);
  const jumps = useMemo(() => jumpsIn(playback), [playback]);
  /** The button that led to something of the client's. */
  const opener = useRef<string>(undefined);
  const hasDpad = useDpad();
  const isWaiting = usePlaybackState(playback, (state) => state.isWaiting || !state.isReady);
  const isInterrupted = usePlaybackState(playback, (state) => state.isInterrupted);
  usePlayerKeys({ playback, jumps, bar, hasMediaKeys: view.mediaKeys });
  useEffect(() => jumps.stop, [jumps]);

  return (
    <div className="player-controls" style={lookOf(view)}>
      <WaitNotice isWaiting={isWaiting} isInterrupted={isInterrupted} labels={view.translations} />
      {isEnabled && hasDpad && (
        <ControlsLayer bar={bar} opener={opener} playback={playback} jumps={jumps} view={view} />
      )}
    </div>
  );
}
