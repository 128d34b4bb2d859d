/*
 * Renders the row of player buttons in three groups: tracks and "go live", then rewind, play and
 * fast forward, then the client's own buttons. Which buttons appear depends on the playback state
 * and on `view`. A press goes to `playback`, to `jumps` or back to the parent through callbacks,
 * so the row keeps no state of its own.
 */
import './buttons.css';
import type { NativePlayerViewProps } from '../contract';
import type { Playback, PlaybackState } from '../Playback';
import { ClientButtons, type ClientButtonsProps } from './ClientButtons';
import { ControlButton } from './ControlButton';
import { LONG_JUMP_SECONDS } from './jumpSeconds';
import type { Jumps } from './jumps';
import { togglePlay } from './togglePlay';
import { usePlaybackState } from './usePlaybackState';

interface PartProps {
  playback: Playback;
  view: NativePlayerViewProps;
}

interface Props extends PartProps, ClientButtonsProps {
  jumps: Jumps;
  isHidden: boolean;
  onOpenTracks(): void;
}

/**
 * True only for a live stream that plays behind its latest part. A recording has no live edge to
 * return to.
 */
const isBehind = ({ isLive, isAtLiveEdge }: PlaybackState) => isLive && !isAtLiveEdge;
/**
 * A single audio track leaves nothing to choose, but a single subtitle track does, because it can
 * also be turned off. One audio track and no subtitles give false.
 */
const hasChoice = ({ audioTracks, subtitles }: PlaybackState) =>
  audioTracks.length > 1 || subtitles.length > 0;

function PlayButton({ playback, view }: PartProps) {
  const isPaused = usePlaybackState(playback, (state) => state.isPaused);
  const { player_play_button: play, player_pause_button: pause } = view.translations;
  return (
    <ControlButton
      focusKey="PLAY_PAUSE"
      icon={isPaused ? 'play' : 'pause'}
      label={isPaused ? play : pause}
      isDisabled={view.stateMiddleCoreControls === 'INACTIVE'}
      onPress={() => togglePlay(playback)}
    />
  );
}

export function ButtonRow(props: Props) {
  const { playback, jumps, view, isHidden, onLeave, onOpenTracks, onOpenVideos } = props;
  const { translations, stateMiddleCoreControls } = view;
  // Compared with the clock at each render, not by a timer. Without an end, `Infinity` means that
  // the stream never counts as over.
  const isOver = Date.now() > (view.source.limitedSeekableRange.end ?? Infinity);
  // The hook must stay on the left of `&&`. On the right, it would be skipped once the stream is
  // over, and React requires the same hooks in each render.
  const canGoLive = usePlaybackState(playback, isBehind) && !isOver;
  const canChoose = usePlaybackState(playback, hasChoice);
  // 'INACTIVE' keeps the middle buttons visible but disabled, whereas 'HIDDEN' removes the whole
  // group below.
  const isDisabled = stateMiddleCoreControls === 'INACTIVE';
  return (
    <div className="player-buttons" inert={isHidden}>
      <div>
        {canChoose && (
          <ControlButton
            focusKey="PLAYER_CONTROL_LANGUAGE"
            icon="tracks"
            label={translations.player_audio_and_subtitles_button}
            onPress={onOpenTracks}
          />
        )}
        {canGoLive && (
          <ControlButton
            focusKey="PLAYER_GO_LIVE"
            icon="goLive"
            label={translations.goLive}
            onPress={() => playback.seekToLive()}
          />
        )}
      </div>
      {stateMiddleCoreControls !== 'HIDDEN' && (
        <div>
          <ControlButton
            focusKey="PLAYER_CONTROL_REWIND"
            icon="rewind"
            label={translations.rewind}
            isDisabled={isDisabled}
            onPress={() => jumps.jump(-LONG_JUMP_SECONDS)}
          />
          <PlayButton playback={playback} view={view} />
          <ControlButton
            focusKey="PLAYER_CONTROL_FAST_FORWARD"
            icon="forward"
            label={translations.fastForward}
            isDisabled={isDisabled}
            onPress={() => jumps.jump(LONG_JUMP_SECONDS)}
          />
        </div>
      )}
      <ClientButtons view={view} onLeave={onLeave} onOpenVideos={onOpenVideos} />
    </div>
  );
}
