/*
 * Builds sample elements of the player's controls, keyed by the names under which a gallery
 * displays them. Fixed data and `noop` callbacks take the place of a video, so none of them needs
 * a running player. Some controls need more than props: `Panel` puts sample tracks and levels into
 * the player context, `createReplayPlayer` imitates a player with a replay plugin, and `Screen`
 * gives a box to controls that lie over a video. The elements are created once, when the module is
 * loaded, and are shared by all renderings.
 */
import type { ReactNode } from 'react';
import { videoPlaceholder } from '../../foundation/theme/images';
import { noop } from '../../foundation/values';
import { LONG_JUMP_SECONDS } from '../../platform/player/controls/jumpSeconds';
import type * as controls from '../controls';
import {
  AdsLearnMore,
  AdsSkipAd,
  AirPlayButton,
  AirPlayIcon,
  Annotations,
  AudioMenu,
  AudioTracks,
  BreakStatus,
  Button,
  ChromecastButton,
  ChromecastIcon,
  ChromecastModal,
  ContextMenuItem,
  ControlBar,
  ControlBarSection,
  ControlBarSectionPosition,
  CountDown,
  ErrorModal,
  Forward,
  Fullscreen,
  Image,
  InfoIcon,
  InstantReplayButton,
  InstantReplayTitle,
  LevelsMenu,
  Live,
  Loader,
  Logo,
  Menu,
  MenuItems,
  Modal,
  MultiMenu,
  Nudge,
  OverlayLite,
  PictureInPictureButton,
  PictureInPictureModal,
  PlaybackSpeed,
  PlayPause,
  Poster,
  QualityLevels,
  Rewind,
  SeekBar,
  SettingsContextProvider,
  Slider,
  TEXT_TRACK_TEXT_CLASSNAME,
  TextTrack,
  TextTrackMenu,
  TextTracks,
  Time,
  Title,
  Tooltip,
  TopBar,
  VodAnnotations,
  Volume,
  VolumeIcon,
} from '../controls';
import { PlayerContext, usePlayerContext } from '../controls/context/PlayerContext';
import { CastStates } from '../engine/core/constants';
import type { Player } from '../engine/core/Player';
import { ReplayState } from '../engine/core/plugins/ReplayPlugin';

/**
 * The names must be exports of the controls, so an example whose control is renamed or removed no
 * longer compiles. As each property is optional, a control without an example causes no error.
 */
export type ElementsByName = { [Name in keyof typeof controls]?: ReactNode };

/**
 * Icons in other states than the default one, such as a low volume. They are displayed next to the
 * default icon.
 */
export const otherStates: ElementsByName = {
  AirPlayIcon: <AirPlayIcon isAirPlaying />,
  ChromecastIcon: [CastStates.CONNECTING, CastStates.CONNECTED].map((state) => (
    <ChromecastIcon key={state} castState={state} />
  )),
  VolumeIcon: [0.5, 0.1, 0].map((volume) => <VolumeIcon key={volume} volume={volume} />),
};

const { LEFT, MAIN, RIGHT } = ControlBarSectionPosition;
/**
 * Sample times are in seconds, so a multiple of this constant reads as minutes.
 */
const MINUTE = 60;
/**
 * 112 * 60 = 6720 seconds, shown as 1 hour and 52 minutes. The other sample times have to stay
 * below it: the last break ends at minute 82, and the last chapter starts at minute 75.
 */
const length = 112 * MINUTE;

/**
 * This element and the seek bar are constants because each is used twice, alone and in the control
 * bar. Both show minute 40, so they agree when they are side by side. React creates a separate
 * instance for each place.
 */
const time = <Time currentTime={40 * MINUTE} duration={length} />;
/**
 * The position lies between the two breaks: the one at minute 20 has been watched, the one at
 * minute 80 has not. Thus both looks of a break are visible at once.
 */
const seekBar = (
  <SeekBar
    currentTime={40 * MINUTE}
    seekable={{ start: 0, end: length }}
    breaks={[
      { startTime: 20 * MINUTE, duration: MINUTE, isWatched: true },
      { startTime: 80 * MINUTE, duration: 2 * MINUTE, isWatched: false },
    ]}
  />
);

/**
 * Serves the image, the logo and the poster alike.
 */
const picture = videoPlaceholder.uri;

/**
 * The ref callback of the `TextTrack` example. It writes a caption directly into the element,
 * because there is no video whose cues could fill it. React passes the element when it is mounted
 * and null when it is removed, hence the optional call at the end.
 */
function renderCaption(container: HTMLElement | null) {
  const text = document.createElement('span');
  text.className = TEXT_TRACK_TEXT_CLASSNAME;
  text.textContent = 'Somebody says this.';
  // Replaces instead of appending, so that a repeated call for the same element doesn't leave two
  // captions.
  container?.replaceChildren(text);
}

/** A box in place of the video, for examples of controls that are displayed over a video. */
const Screen = ({ children }: { children: ReactNode }) => (
  <div className="gallery__screen">{children}</div>
);

/**
 * Used both as audio tracks and as text tracks. The ids must differ, because they tell the entries
 * apart.
 */
const languages = [
  { id: 1, kind: 'subtitles', label: 'English', lang: 'en' },
  { id: 2, kind: 'subtitles', label: 'Deutsch', lang: 'de' },
];
/**
 * The index becomes the id, and the width follows from a ratio of 16:9. For 1080 this gives id 0,
 * a width of 1080 * 16 / 9 = 1920, a bitrate of 1080 * 4000 = 4,320,000 and the label "1080p". The
 * other widths are whole numbers too, 1280 and 640; a new height should be divisible by 9 to keep
 * that.
 */
const levels = [1080, 720, 360].map((height, id) => ({
  id,
  height,
  width: (height * 16) / 9,
  bitrate: height * 4000,
  label: `${height}p`,
}));
/**
 * A speed can be a plain number or a value with a label of its own; the list contains both forms.
 */
const speeds = [0.5, { label: 'Normal', value: 1 }, 2];

/** Returns a stand-in for a player, with only the functions that the replay controls need. */
const createReplayPlayer = (state: ReplayState) =>
  ({
    // Ignores which plugin is asked for and returns the replay plugin in any case.
    findPlugin: () => ({
      // The state is fixed when the player is created. An example of another state needs a player
      // of its own, as the button with IDLE and the title with PLAYING have.
      getState: () => state,
      getHasFailed: noop,
      startReplay: noop,
      // Calls the listener immediately, whatever the event is, so that a control that reads the
      // state only upon an event still gets it. The listener isn't stored, so later events don't
      // exist and `off` has nothing to remove. It gets no arguments and must not rely on any.
      on: (_: string, listener: () => void) => listener(),
      off: noop,
    }),
    // The handler exists but its id is undefined, so a control can ask for the id without failing
    // and finds no known engine.
    getHandler: () => ({ getId: noop }),
    getCurrentTime: noop,
  }) as object as Player;

/**
 * Only the first choice is active, because its index is 0. The menu and both sections of the
 * multi-menu share this list.
 */
const choices = ['One', 'Another'].map((label, index) => ({
  label,
  onClick: noop,
  isActive: index === 0,
}));

/** Displays a part of the settings menu with sample languages, qualities and playback speeds. */
function Panel({ children }: { children: ReactNode }) {
  // Whatever the samples don't replace is kept from the surrounding context, so the controls
  // inside still find the other values that they expect.
  const value = usePlayerContext();
  const [track] = languages;
  // These are the same objects as in the lists, not copies, so an entry is recognised as selected
  // whether ids or references are compared.
  const selection = { audioTrack: track, currentTextTrack: track, level: levels[0] };
  // The state of the context is spread first; in the reverse order, its own values would overwrite
  // the samples.
  const state = {
    ...value.state,
    ...selection,
    audioTracks: languages,
    textTracks: languages,
    levels,
  };
  // The changed context applies only to this subtree, so other examples keep their state. The
  // settings provider is inside it, so that it sees the sample tracks and levels as well.
  return (
    <PlayerContext value={{ ...value, state }}>
      <SettingsContextProvider playbackSpeeds={speeds}>
        <div className="tk-settings-menu tk-settings-menu--open">
          <div className="tk-settings-menu__content">{children}</div>
        </div>
      </SettingsContextProvider>
    </PlayerContext>
  );
}

/** Examples of all controls that can be rendered without a player. */
export const examples: ElementsByName = {
  PlayPause: (
    <>
      <PlayPause />
      <PlayPause paused />
      <PlayPause paused hasEnded showRestartIconOnEnded />
    </>
  ),
  Rewind: <Rewind />,
  Forward: <Forward />,
  Nudge: (
    <>
      <Nudge time={-LONG_JUMP_SECONDS} />
      <Nudge time={LONG_JUMP_SECONDS} />
    </>
  ),
  Live: (
    <>
      <Live live />
      <Live live isBehind />
      <Live live showLiveDot disableSeek />
    </>
  ),
  Time: time,
  Fullscreen: (
    <>
      <Fullscreen />
      <Fullscreen isFullscreen />
    </>
  ),
  PictureInPictureButton: <PictureInPictureButton isPipSupported />,
  ChromecastButton: (
    <>
      <ChromecastButton show />
      <ChromecastButton show castState={CastStates.CONNECTED} />
    </>
  ),
  AirPlayButton: (
    <>
      <AirPlayButton show showAirPlayTargetPicker={noop} />
      <AirPlayButton show showAirPlayTargetPicker={noop} isAirPlaying />
    </>
  ),
  Loader: <Loader waiting />,
  Tooltip: (
    <Tooltip label="What it is">
      <InfoIcon />
    </Tooltip>
  ),
  BreakStatus: (
    <BreakStatus
      breakClipIndex={1}
      breakClipCount={3}
      currentBreakClipDuration={30}
      currentBreakClipTime={12.4}
    />
  ),
  AdsSkipAd: (
    <>
      <AdsSkipAd breakStatus={{ whenSkippable: 4 }} />
      <AdsSkipAd breakStatus={{ whenSkippable: 0 }} isBreakSkippable />
    </>
  ),
  AdsLearnMore: <AdsLearnMore clickThroughUrl="https://example.com" />,
  CountDown: <CountDown dateTime={Date.now() + 100_000_000} />,
  Button: (
    <Button label="What it does">
      <InfoIcon />
    </Button>
  ),
  AudioMenu: <AudioMenu audioTracks={languages} audioTrack={languages[0]} setAudioTrack={noop} />,
  TextTrackMenu: (
    <TextTrackMenu textTracks={languages} currentTextTrack={languages[0]} setTextTrack={noop} />
  ),
  LevelsMenu: (
    <LevelsMenu
      levels={levels}
      level={levels[0]}
      levelVariants={1}
      levelVariant={0}
      setLevel={noop}
    />
  ),
  Menu: <Menu icon={<InfoIcon />} label="What it is for" header="A list" items={choices} />,
  MultiMenu: (
    <MultiMenu
      icon={<InfoIcon />}
      label="What it is for"
      headings={['A list', 'One beside it']}
      sections={[choices, choices]}
    />
  ),
  InstantReplayButton: <InstantReplayButton player={createReplayPlayer(ReplayState.IDLE)} />,
  InstantReplayTitle: <InstantReplayTitle player={createReplayPlayer(ReplayState.PLAYING)} />,
  Image: <Image src={picture} alt="" />,
  Logo: <Logo url={picture} />,
  Slider: <Slider value={0.4} />,
  Volume: <Volume volume={0.6} isAlwaysShown />,
  SeekBar: seekBar,
  VodAnnotations: (
    <VodAnnotations
      duration={length}
      annotations={[0, 30, 75].map((minute) => ({
        start: minute * MINUTE,
        label: 'A chapter',
        thumbnailUrl: '',
      }))}
    />
  ),
  Annotations: (
    <Annotations
      seekableDuration={length}
      homeTeamName="Home"
      awayTeamName="Away"
      annotations={[
        { timestamp: 20 * MINUTE, label: 'For the one', Component: 1 },
        {
          timestamp: 60 * MINUTE,
          label: 'For the other',
          Component: 2,
          annotationPosition: 'away',
        },
      ]}
    />
  ),

  MenuItems: (
    <Panel>
      <MenuItems onClick={noop} />
    </Panel>
  ),
  PlaybackSpeed: (
    <Panel>
      <PlaybackSpeed goBack={noop} playbackSpeeds={speeds} />
    </Panel>
  ),
  AudioTracks: (
    <Panel>
      <AudioTracks goBack={noop} />
    </Panel>
  ),
  TextTracks: (
    <Panel>
      <TextTracks goBack={noop} selectSubMenuItem={noop} />
    </Panel>
  ),
  QualityLevels: (
    <Panel>
      <QualityLevels
        goBack={noop}
        selectSubMenuItem={noop}
        showBandwidthUsageOptions={false}
        showBitrate
        showLevelVariants={false}
      />
    </Panel>
  ),
  ContextMenuItem: (
    <div className="tk-context-menu tk-context-menu--in">
      <ContextMenuItem>What it does</ContextMenuItem>
      <ContextMenuItem disabled>What it cannot do now</ContextMenuItem>
      <ContextMenuItem isLabel>What it says</ContextMenuItem>
    </div>
  ),

  ControlBar: (
    <Screen>
      <ControlBar ready>
        <ControlBarSection position={LEFT}>
          <PlayPause />
        </ControlBarSection>
        <ControlBarSection position={MAIN}>{seekBar}</ControlBarSection>
        <ControlBarSection position={RIGHT}>{time}</ControlBarSection>
      </ControlBar>
    </Screen>
  ),
  OverlayLite: (
    <Screen>
      <OverlayLite loaded overlayIsActive>
        <Title title="What comes and goes" />
      </OverlayLite>
    </Screen>
  ),
  Poster: (
    <Screen>
      <Poster isActive posterUrl={picture} />
    </Screen>
  ),
  TextTrack: (
    <Screen>
      <TextTrack ref={renderCaption} useWebVttStyles={false} />
    </Screen>
  ),
  TopBar: (
    <Screen>
      <TopBar isActive>
        <Title title="The title of a video" />
      </TopBar>
    </Screen>
  ),
  Modal: (
    <Screen>
      <Modal
        title="A title"
        description="And what there is to say about it."
        button={{ title: 'A way on', onClick: noop }}
      />
    </Screen>
  ),
  ChromecastModal: (
    <Screen>
      <ChromecastModal title="Casting on Living Room" />
    </Screen>
  ),
  PictureInPictureModal: (
    <Screen>
      <PictureInPictureModal title="Picture-in-Picture" />
    </Screen>
  ),
  ErrorModal: (
    <Screen>
      <ErrorModal controlledState={{ isModalActive: false, onIsModalActiveChange: noop }} />
    </Screen>
  ),
};
