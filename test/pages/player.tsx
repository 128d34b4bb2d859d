import { NavigationContext } from '@react-navigation/native';
import { createRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { AppRegistry } from 'react-native';
import type {
  NativePlayer,
  NativePlayerViewProps,
  NativeVideoSource,
  PlayerCallbacks,
  ResumeState,
} from '../../src/platform/player/contract';
import { NativePlayerView } from '../../src/platform/player/NativePlayerView';
import { showRoot } from '../../src/platform/root';
import type { PlayerSource } from '../../src/views/Video/source/PlayerSource';
import { PlayerView } from '../../src/views/Video/web/PlayerView';

/** The calls of the player's callbacks, in order. */
export const events: { name: keyof PlayerCallbacks; data?: unknown }[] = [];

const names = [
  'onLoad',
  'onReadyForDisplay',
  'onBuffer',
  'onEnd',
  'onError',
  'onInterruption',
  'onProgress',
  'onPlaybackRateChange',
  'onVideoAboutToEnd',
  'onSubtitleTrackChanged',
  'onBehindLiveWindowError',
  'onReloadCurrentSource',
  'onRequireAdParameters',
  'onEpgIconClick',
  'onStatsIconClick',
  'onAnnotationsButtonClick',
  'onWatchlistButtonClick',
  'onFavouriteButtonClick',
  'onRelatedVideoClicked',
  'onRelatedVideosIconClicked',
] satisfies (keyof PlayerCallbacks)[];

const callbacks = Object.fromEntries(
  names.map((name) => [name, (data?: unknown) => void events.push({ name, data })]),
) as PlayerCallbacks;

/** The resume state of the displayed player. */
export const resumeState: ResumeState = {};

const source: NativeVideoSource = {
  uri: '',
  contentType: 'application/x-mpegURL',
  id: '1',
  alternatives: [],
  selectedSubtitleTrack: '',
  preferredAudioTracks: ['en-US', 'en-GB'],
  shouldSaveSubtitleSelection: false,
  limitedSeekableRange: {},
  nowPlaying: {},
  aps: { testMode: false },
  config: { muxData: {} as NativeVideoSource['config']['muxData'] },
};

const defaultProps: Omit<NativePlayerViewProps, 'source'> = {
  translations: {
    player_audio_and_subtitles_button: 'Audio & Subtitles',
    player_epg_button: 'Schedule',
    player_pause_button: 'Pause',
    player_play_button: 'Play',
    player_stats_button: 'Fight card',
    adsCountdownAd: 'Ad',
    adsCountdownOf: 'of',
    annotations: 'Chapters',
    audioTracks: 'Audio',
    captions: 'Subtitles',
    fastForward: 'Fast forward',
    favourite: 'Favourite',
    goLive: 'Go live',
    info: 'Info',
    live: 'Live',
    moreVideos: 'More episodes',
    nowPlaying: 'Now playing',
    offline: 'Please connect to the internet',
    playingLive: 'Playing live',
    unknown: 'Unknown',
    rewind: 'Rewind',
    tryingToLoad: 'Trying to load the video',
    tvPlayerEPG: 'Schedule',
    watchlist: 'Watchlist',
  },
  theme: {
    colors: { primary: '#e8b04a', secondary: '#1f2a36' },
    fonts: { primary: 'Roboto-Medium', secondary: 'Roboto-Regular' },
  },
  metadata: { title: 'The Long Way Home', description: 'Two brothers, one boat, no map.' },
  isFavourite: false,
  live: false,
  hasStats: false,
  locale: 'en-US',
  colorProgressBar: '#e8b04a',
  labelFontName: 'Roboto-Medium',
  controls: true,
  mediaKeys: true,
  overlayAutoHideTimeout: 3000,
  playInBackground: false,
  resizeMode: 'contain',
  stateMiddleCoreControls: 'ACTIVE',
  resumeState,
  ...callbacks,
};

export type Shown = Partial<Omit<NativePlayerViewProps, 'source'>> & {
  source: Partial<NativeVideoSource>;
  /** A different key creates a new player. */
  key?: string;
};

export const player = createRef<NativePlayer>();

/** Whether the page displays the web player rather than the native one. */
const isWebPlayer = new URLSearchParams(location.search).has('web');

let setShown: (shown?: Shown) => void = () => {};

/** Displays the player with these properties, or removes it if there are none. */
export const show = (shown?: Shown) => flushSync(() => setShown(shown));

AppRegistry.registerComponent('Player', () => () => {
  const [shown, set] = useState<Shown>();
  setShown = set;
  if (!shown) return null;
  const { key, ...props } = shown;
  const view = { ref: player, ...defaultProps, ...props, source: { ...source, ...shown.source } };
  if (!isWebPlayer) return <NativePlayerView key={key} {...view} />;
  const { uri: url, contentType } = view.source;
  const stream = { url, contentType: contentType as PlayerSource['contentType'], index: 0 };
  return (
    <NavigationContext value={{} as never}>
      <PlayerView key={key} {...view} stream={stream} />
    </NavigationContext>
  );
});
showRoot('Player');
