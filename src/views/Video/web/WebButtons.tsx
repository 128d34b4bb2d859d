/*
 * Lays out the row of buttons in three groups: languages and the return to live, playback, and the
 * buttons of the client. The labels come from the view's translations, while the player contexts
 * decide which buttons appear: the jump buttons need a seekable stream, and the live button needs
 * a live stream that is being watched behind its edge.
 */
import '../../../platform/player/controls/buttons.css';
import {
  ClientButtons,
  type ClientButtonsProps,
} from '../../../platform/player/controls/ClientButtons';
import { ControlButton } from '../../../platform/player/controls/ControlButton';
import { LONG_JUMP_SECONDS } from '../../../platform/player/controls/jumpSeconds';
import { ConnectedPlayPause } from '../../../webPlayer/controls/components/PlayPause';
import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import {
  useJumps,
  usePlayerTimeContext,
} from '../../../webPlayer/controls/context/PlayerTimeContext';
import type { WebPlayer } from './createWebPlayer';
import { LanguagesButton } from './LanguagesButton';
import { useIsAtLiveEdge } from './useIsAtLiveEdge';

interface Props extends ClientButtonsProps {
  video: WebPlayer;
}

function GoLive({ view }: Pick<Props, 'view'>) {
  const { controls, player } = usePlayerContext();
  const isOnAir = useIsAtLiveEdge();
  // `end` is compared with `Date.now()`, so it counts in milliseconds since the epoch. Without an
  // `end`, the comparison with `Infinity` is false and the event never counts as over.
  const isOver = Date.now() > (view.source.limitedSeekableRange.end ?? Infinity);
  // A player that doesn't exist yet also ends here, because `undefined` is negated to true.
  if (isOnAir || isOver || !player?.getIsLive()) return null;
  return (
    <ControlButton
      focusKey="PLAYER_GO_LIVE"
      icon="goLive"
      label={view.translations.goLive}
      onPress={() => controls.seekTo(0)}
    />
  );
}

export function WebButtons({ video, ...props }: Props) {
  const { translations } = props.view;
  // `jumps` can be missing; a press on rewind or fast forward then does nothing.
  const jumps = useJumps();
  const { isSeekable } = usePlayerTimeContext();
  return (
    <div className="player-buttons">
      <div>
        <LanguagesButton label={translations.player_audio_and_subtitles_button} video={video} />
        <GoLive view={props.view} />
      </div>
      <div>
        {isSeekable && (
          <ControlButton
            focusKey="PLAYER_CONTROL_REWIND"
            icon="rewind"
            label={translations.rewind}
            onPress={() => jumps?.jump(-LONG_JUMP_SECONDS)}
          />
        )}
        <ConnectedPlayPause />
        {isSeekable && (
          <ControlButton
            focusKey="PLAYER_CONTROL_FAST_FORWARD"
            icon="forward"
            label={translations.fastForward}
            onPress={() => jumps?.jump(LONG_JUMP_SECONDS)}
          />
        )}
      </div>
      <ClientButtons {...props} />
    </div>
  );
}
