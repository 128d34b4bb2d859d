import './buttons.css';
import type { NativePlayerViewProps } from '../contract';
import type { Playback, PlaybackState } from '../Playback';
import { ControlButton } from './ControlButton';
import type { Jumps } from './jumps';
import { togglePlay } from './togglePlay';
import { usePlaybackState } from './usePlaybackState';

/** How far the buttons go, in seconds; their labels and icons say so. */
const JUMP = 30;

interface PartProps {
  playback: Playback;
  view: NativePlayerViewProps;
}

interface Props extends PartProps {
  jumps: Jumps;
  isHidden: boolean;
  /** Told of the button that leads to something of the client's. */
  onLeave(focusKey: string): void;
  onOpenTracks(): void;
  onOpenVideos(): void;
}

/** The buttons that the client asks for, with what it gives and hears about each. */
const clientButtons = [
  {
    name: 'epg',
    focusKey: 'PLAYER_CONTROL_CALENDAR',
    icon: 'guide',
    label: 'player_epg_button',
    onPress: 'onEpgIconClick',
  },
  {
    name: 'stats',
    focusKey: 'PLAYER_CONTROL_SUBEVENTS',
    icon: 'fights',
    label: 'player_stats_button',
    onPress: 'onStatsIconClick',
  },
  {
    name: 'annotations',
    focusKey: 'PLAYER_CONTROL_ANNOTATION',
    icon: 'chapters',
    label: 'annotations',
    onPress: 'onAnnotationsButtonClick',
  },
  {
    name: 'favourite',
    focusKey: 'PLAYER_CONTROL_FAVOURITE',
    icon: 'favourite',
    label: 'favourite',
    onPress: 'onFavouriteButtonClick',
  },
  {
    name: 'watchlist',
    focusKey: 'PLAYER_CONTROL_WATCHLIST',
    icon: 'watchlist',
    label: 'watchlist',
    onPress: 'onWatchlistButtonClick',
  },
] as const;

const isBehind = ({ isLive, isAtLiveEdge }: PlaybackState) => isLive && !isAtLiveEdge;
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
  const { buttons, translations, stateMiddleCoreControls } = view;
  const isOver = Date.now() > (view.source.limitedSeekableRange.end ?? Infinity);
  const canGoLive = usePlaybackState(playback, isBehind) && !isOver;
  const canChoose = usePlaybackState(playback, hasChoice);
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
            onPress={() => jumps.jump(-JUMP)}
          />
          <PlayButton playback={playback} view={view} />
          <ControlButton
            focusKey="PLAYER_CONTROL_FAST_FORWARD"
            icon="forward"
            label={translations.fastForward}
            isDisabled={isDisabled}
            onPress={() => jumps.jump(JUMP)}
          />
        </div>
      )}
      <div>
        {clientButtons.map(
          ({ name, label, onPress, ...button }) =>
            buttons?.[name] && (
              <ControlButton
                key={name}
                {...button}
                label={translations[label]}
                isPressed={name === 'favourite' ? view.isFavourite : undefined}
                onPress={() => {
                  if (name !== 'favourite') onLeave(button.focusKey);
                  view[onPress]?.();
                }}
              />
            ),
        )}
        {Boolean(view.relatedVideos?.items.length) && (
          <ControlButton
            focusKey="PLAYER_CONTROL_NEXT"
            icon="videos"
            label={translations.moreVideos}
            onPress={onOpenVideos}
          />
        )}
      </div>
    </div>
  );
}
