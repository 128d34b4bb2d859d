import type { Ref } from 'react';

/**
 * The set's video player: a view with controls of its own. The client says what to play and what the
 * controls show, and hears what happens.
 */

/** A stream that the advertising service puts together; the set asks that service for it. */
export interface ImaStreamConfig {
  /** Of a live stream. */
  assetKey?: string;
  // Of a video on demand.
  contentSourceId?: string;
  videoId?: string;
  authToken?: string;
  adTagParameters?: AdTagParameters;
  /** Of the current programme, in epoch seconds. */
  startDate?: number;
  endDate?: number;
}

export interface AdTagParameters {
  an: string;
  cust_params: string;
  description_url: string;
  iu: string;
  output: string;
  url: string;
  vpa: string;
}

export interface NativeDrmConfig {
  id: string;
  contentUrl: string;
  drmScheme: 'widevine';
  licensingServerUrl: string;
  /** What the licence server wants to see in the header "Authorization". */
  croToken: string;
}

export interface SidecarTextTrack {
  language: string;
  type: 'text/vtt';
  uri: string;
}

/** Where the viewer may go, in epoch milliseconds; empty when nothing limits it. */
export interface SeekableRange {
  start?: number;
  end?: number;
  /** Playback begins at the start. */
  seekToStart?: boolean;
  /** Playback ends at the end: what follows is another programme. */
  stopAtEnd?: boolean;
}

/** The subtitles that come with an audio language. */
export interface TracksPolicy {
  items: { audio: string; subtitle: string }[];
}

export interface WatermarkData {
  logoUrl: string;
  logoPosition: string;
  /** The side of the logo that the ratio sets. */
  logoStaticDimension: string;
  /** Its share of the player. */
  logoPlayerSizeRatio: number;
}

export interface NowPlayingData {
  title?: string;
  /** Epoch milliseconds. */
  startDate?: number;
  endDate?: number;
  channelLogoUrl?: string;
  /** How times are written, such as "h:mm a". */
  dateFormat?: string;
}

export interface VideoAnalyticsData {
  /** Nobody is told anything without it. */
  envKey: string;
  subPropertyId: string;
  viewerUserId?: string;
  videoId: string;
  videoDuration?: number;
  videoIsLive: boolean;
  videoStreamType: 'on-demand' | 'live';
  videoTitle?: string;
  playerName: string;
  playerVersion: string;
  /** Shared with the heartbeats. */
  correlationId: string;
  experimentName: string;
}

/**
 * Where a video goes on when it is loaded again: in its own seconds, by the clock for a live stream,
 * or with what is on air.
 */
export type Place = number | Date | 'live';

/**
 * Outlasts the player, which writes down where the viewer is and what he chose: the set takes the player
 * away whenever the client is hidden, and the next one goes on as if nothing had happened.
 */
export interface PlaceKeeper {
  /** Of the video that the place belongs to. */
  videoId?: string;
  place?: Place;
  /** When a live stream sent what was seen last: a recording goes on there. */
  seenAt?: Date;
  /** When the programme began that was seen last, in epoch milliseconds. */
  programmeStart?: number;
  /** The viewer has paused. */
  isPaused?: boolean;
  /** The languages that he hears and reads, also in the videos that follow; empty for no subtitles. */
  audio?: string;
  subtitles?: string;
}

/** What to play and how. Only a new `uri` or `drm` starts anew. */
export interface NativeVideoSource {
  uri: string;
  type?: 'mpd' | 'm3u8';
  contentType: string;
  /**
   * Addresses of the sources that the client plays if this one fails. While neither this source nor any of
   * them can be had, the player waits.
   */
  alternatives: string[];
  drm?: NativeDrmConfig;
  ima?: ImaStreamConfig;
  ads?: { adUnits: object[] };
  id: string;
  duration?: string;
  playlistId?: string;
  seriesId?: string;
  channelId?: string;
  channelName?: string;
  subtitles?: SidecarTextTrack[];
  /** The language that is shown at first; empty for none. */
  selectedSubtitleTrack: string;
  /** The best one first. */
  preferredAudioTracks: string[];
  tracksPolicy?: TracksPolicy;
  shouldSaveSubtitleSelection: boolean;
  limitedSeekableRange: SeekableRange;
  nowPlaying: NowPlayingData;
  /** An index of small pictures, one every few seconds. */
  thumbnailsPreview?: string;
  aps: { testMode: boolean };
  config: { muxData: VideoAnalyticsData };
  metadata?: WatermarkData;
}

/** The title block of the controls. */
export interface PlayerMetadata {
  title?: string;
  description?: string;
  thumbnailUrl?: string;
  type?: string;
  channelLogoUrl?: string;
}

/** The client's own buttons among the controls. */
export interface PlayerButtons {
  annotations: boolean;
  epg: boolean;
  favourite: boolean;
  stats: boolean;
  watchlist: boolean;
}

export interface RelatedVideo {
  id: number | string;
  type: string;
  title?: string;
  thumbnailUrl?: string;
}

export interface RelatedVideos {
  items: RelatedVideo[];
  /** The place of the current video among all of them; -1 when it is not one of them. */
  headIndex: number;
}

export type PlayerLabels = Record<
  | 'player_audio_and_subtitles_button'
  | 'player_epg_button'
  | 'player_pause_button'
  | 'player_play_button'
  | 'player_stats_button'
  | 'adsCountdownAd'
  | 'adsCountdownOf'
  | 'annotations'
  | 'audioTracks'
  | 'captions'
  | 'fastForward'
  | 'favourite'
  | 'goLive'
  | 'info'
  | 'live'
  | 'moreVideos'
  | 'nowPlaying'
  | 'offline'
  | 'playingLive'
  | 'rewind'
  | 'tryingToLoad'
  | 'tvPlayerEPG'
  | 'unknown'
  | 'watchlist',
  string
>;

export interface PlayerTheme {
  colors: { primary: string; secondary: string };
  fonts: { primary: string; secondary: string };
}

/** What the controls show. */
export interface PlayerDisplay {
  metadata?: PlayerMetadata;
  nowPlaying?: NowPlayingData;
  buttons?: PlayerButtons;
  translations: PlayerLabels;
  theme: PlayerTheme;
  relatedVideos?: RelatedVideos | null;
  isFavourite: boolean;
  live: boolean;
  hasStats: boolean;
  /** Such as "en-GB". */
  locale?: string;
  colorProgressBar: string;
  labelFontName: string;
}

/** What the player reports. */
export interface PlayerReports {
  /** The media is ready. */
  onLoad?: () => void;
  /** Its first picture is there; again after every wait and every jump. */
  onReadyForDisplay?: () => void;
  /** At each start and at each end of a wait for more of the video. */
  onBuffer?: () => void;
  onEnd?: () => void;
  /** The source cannot be played. */
  onError?: () => void;
  /** Called when the player begins to say why there is no picture. It goes on by itself if it can. */
  onInterruption?: () => void;
  /** In seconds. */
  onProgress?: (report: { currentTime: number }) => void;
  /** 0 is paused. */
  onPlaybackRateChange?: (report: { playbackRate: number }) => void;
  /** Whether a video on demand is in its last moments, each time that this changes. */
  onVideoAboutToEnd?: (report: { isAboutToEnd: boolean }) => void;
  /** The viewer chose subtitles; without a language, none. */
  onSubtitleTrackChanged?: (event: { nativeEvent: { language: string } }) => void;
  /**
   * Called when a live stream no longer has what should play: its oldest part has overtaken playback, or a past
   * programme ended before the recording begins.
   */
  onBehindLiveWindowError?: () => void;
  /** The source has to be asked for again. */
  onReloadCurrentSource?: () => void;
  /** A live stream with advertisements needs fresh parameters. */
  onRequireAdParameters?: () => void;
  /** The viewer has opened a menu of the controls, or closed it. */
  onMenuChange?: (report: { isOpen: boolean }) => void;
  onEpgIconClick?: () => void;
  onStatsIconClick?: () => void;
  onAnnotationsButtonClick?: () => void;
  onWatchlistButtonClick?: () => void;
  onFavouriteButtonClick?: () => void;
  onRelatedVideoClicked?: (video: Pick<RelatedVideo, 'id' | 'type'>) => void;
  /** Answers whether the client went to a page with more videos. */
  onRelatedVideosIconClicked?: () => boolean;
}

/** What can be asked of the player while it is on the screen. */
export interface NativePlayer {
  /** Holds until the property itself changes. */
  setNativeProps(props: { paused?: boolean; controls?: boolean }): void;
  /** Where the media begins, in seconds; counts only where there is no place yet. */
  seekToResume(seconds: number): void;
  seekTo(seconds: number): void;
  replaceAdTagParameters(config: ImaStreamConfig): void;
}

export interface NativePlayerViewProps extends PlayerDisplay, PlayerReports {
  ref?: Ref<NativePlayer>;
  source: NativeVideoSource;
  placeKeeper?: PlaceKeeper;
  /** Something of the client's covers the picture so far from where a line ends, in pixels. */
  coveredWidth?: number;
  /** Whether the controls can be shown. */
  controls: boolean;
  /** Whether the media keys of the remote reach the player. */
  mediaKeys: boolean;
  /** Milliseconds until idle controls hide. */
  overlayAutoHideTimeout: number;
  playInBackground: boolean;
  resizeMode: 'contain';
  /** Of the buttons that play, pause and jump. */
  stateMiddleCoreControls: 'ACTIVE' | 'INACTIVE' | 'HIDDEN';
}
