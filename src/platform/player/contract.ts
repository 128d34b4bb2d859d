/**
 * The interface of the native video player: a view with its own controls. The client passes what to
 * play and what the controls display, and is notified by callbacks.
 */

import type { Ref } from 'react';

/**
 * A live or on-demand stream into which an advertising service inserts advertisements. The native
 * player requests the stream from that service.
 */
export interface ImaStreamConfig {
  /** Identifies a live stream for the advertising service. */
  assetKey?: string;
  // `contentSourceId` and `videoId` together identify a video on demand.
  contentSourceId?: string;
  videoId?: string;
  authToken?: string;
  adTagParameters?: AdTagParameters;
  /** Start of the current programme, in seconds since 1970. */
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
  /** Value of the header "Authorization" in requests to the licence server. */
  croToken: string;
}

export interface SidecarTextTrack {
  language: string;
  type: 'text/vtt';
  uri: string;
}

/**
 * Limits between which the viewer can seek, in milliseconds since 1970. Without a limit, the whole
 * stream is available.
 */
export interface SeekableRange {
  start?: number;
  end?: number;
  /** Whether playback of a live stream begins at `start` instead of at the latest part. */
  seekToStart?: boolean;
  /** Whether playback stops at `end`, because another programme follows in the stream. */
  stopAtEnd?: boolean;
}

/** The subtitles that are selected automatically when the viewer chooses an audio language. */
export interface TracksPolicy {
  items: { audio: string; subtitle: string }[];
}

export interface WatermarkData {
  logoUrl: string;
  logoPosition: string;
  /** The dimension of the logo that `logoPlayerSizeRatio` sets: "width" or "height". */
  logoStaticDimension: string;
  /**
   * Size of the logo, as a fraction of the player's width or height. `logoStaticDimension` selects the
   * dimension.
   */
  logoPlayerSizeRatio: number;
}

export interface NowPlayingData {
  title?: string;
  /** Start of the programme, in milliseconds since 1970. */
  startDate?: number;
  endDate?: number;
  channelLogoUrl?: string;
  /** Pattern for times of day, such as "h:mm a". */
  dateFormat?: string;
}

export interface VideoAnalyticsData {
  /**
   * The tenant's key for the analytics service. Without it, the player sends no analytics. Empty if the
   * tenant has no key, or if the viewer doesn't allow analytics.
   */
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
  /** Identifies this playback. The heartbeats to the service contain the same id. */
  correlationId: string;
  experimentName: string;
}

/**
 * Where a video resumes when it is loaded again: at a position in seconds, at a moment of a live
 * stream, or at the latest part of that stream.
 */
export type ResumePosition = number | Date | 'live';

/**
 * What the player remembers about the playback. The client keeps this object while it is in the
 * background and the player is closed. The next player can then resume the video where the viewer was,
 * with the same languages.
 */
export interface ResumeState {
  /** Id of the video that `position` belongs to. */
  videoId?: string;
  position?: ResumePosition;
  /**
   * Broadcast time of the part of a live stream that the viewer saw last. If a recording replaces the
   * stream, playback continues there.
   */
  airedAt?: Date;
  /**
   * Position of the same part, in seconds. Playback continues there if the recording contains no dates.
   */
  seconds?: number;
  /** Start of the programme that the viewer saw last, in milliseconds since 1970. */
  programmeStart?: number;
  /** Whether the viewer, and not the client, has paused the video. */
  isPaused?: boolean;
  /** Audio language that the viewer chose. It also applies to the next videos. */
  audio?: string;
  /**
   * Subtitle language that the viewer chose. It also applies to the next videos. Empty if the viewer
   * turned subtitles off.
   */
  subtitles?: string;
}

/**
 * What to play, and how. When these properties change, the player loads the video again only if `uri`
 * or `drm` is different.
 */
export interface NativeVideoSource {
  uri: string;
  type?: 'mpd' | 'm3u8';
  contentType: string;
  /**
   * URLs of other sources, which the client plays if `uri` fails. While none of the servers answers,
   * the player waits instead of reporting an error.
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
  /** Language of the subtitles that are displayed at first. Empty for none. */
  selectedSubtitleTrack: string;
  /** Audio languages to select at first, in order of preference. */
  preferredAudioTracks: string[];
  tracksPolicy?: TracksPolicy;
  shouldSaveSubtitleSelection: boolean;
  limitedSeekableRange: SeekableRange;
  nowPlaying: NowPlayingData;
  /** URL of the BIF file with the thumbnails of the video. */
  thumbnailsPreview?: string;
  aps: { testMode: boolean };
  config: { muxData: VideoAnalyticsData };
  metadata?: WatermarkData;
}

/** The texts and images that the controls display about the video. */
export interface PlayerMetadata {
  title?: string;
  description?: string;
  thumbnailUrl?: string;
  type?: string;
  channelLogoUrl?: string;
}

/**
 * Which optional buttons the controls display. When one of them is pressed, the player only notifies
 * the client.
 */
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
  /**
   * Index in `items` of the video that follows the current one, or the length of `items` if none
   * follows. -1 if the current video belongs to another list.
   */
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
  /** The client's locale, such as "en-GB". */
  locale?: string;
  colorProgressBar: string;
  labelFontName: string;
}

export interface PlayerCallbacks {
  /** Called each time the video has been loaded and can be played. */
  onLoad?: () => void;
  /** Called when the first frame is visible, and again after each wait for data and each seek. */
  onReadyForDisplay?: () => void;
  /** Called when playback stops to wait for data, and when it continues. */
  onBuffer?: () => void;
  onEnd?: () => void;
  /** Called when the source can't be played. */
  onError?: () => void;
  /**
   * Called when the player displays the message that the video can't be loaded at the moment. The
   * player keeps trying.
   */
  onInterruption?: () => void;
  /** Called while the video plays, and on each seek. `currentTime` is the position in seconds. */
  onProgress?: (report: { currentTime: number }) => void;
  /** Called when the playback rate changes. The rate is 0 while the video is paused. */
  onPlaybackRateChange?: (report: { playbackRate: number }) => void;
  /**
   * Called when a video on demand reaches its last ten seconds, and when the viewer seeks back from
   * there. After a shorter seek back, within the last ten seconds, called with false and then with true.
   */
  onVideoAboutToEnd?: (report: { isAboutToEnd: boolean }) => void;
  /** Called when the viewer chooses subtitles. `language` is empty for no subtitles. */
  onSubtitleTrackChanged?: (event: { nativeEvent: { language: string } }) => void;
  /**
   * Called when a live stream no longer contains the part to play: the viewer has fallen too far
   * behind, or a past programme ended before the available recording begins.
   */
  onBehindLiveWindowError?: () => void;
  /**
   * Called when the client has to request the source from the service again. Only native players call
   * this.
   */
  onReloadCurrentSource?: () => void;
  /**
   * Called when a live stream needs new parameters for its advertisements. Only native players call
   * this.
   */
  onRequireAdParameters?: () => void;
  /** Called when a menu of the controls opens or closes. */
  onMenuChange?: (report: { isOpen: boolean }) => void;
  onEpgIconClick?: () => void;
  onStatsIconClick?: () => void;
  onAnnotationsButtonClick?: () => void;
  onWatchlistButtonClick?: () => void;
  onFavouriteButtonClick?: () => void;
  onRelatedVideoClicked?: (video: Pick<RelatedVideo, 'id' | 'type'>) => void;
  /**
   * Called when the viewer wants to see more videos. If this returns false, the player displays them
   * itself.
   */
  onRelatedVideosIconClicked?: () => boolean;
}

/** Commands that the client can send to a displayed player. */
export interface NativePlayer {
  /**
   * Pauses or resumes the video, or shows or hides the controls. A value for `controls` applies until
   * the view's property of the same name changes.
   */
  setNativeProps(props: { paused?: boolean; controls?: boolean }): void;
  /** Sets where the video starts, in seconds. Ignored if `resumeState` already contains a position. */
  seekToResume(seconds: number): void;
  seekTo(seconds: number): void;
  replaceAdTagParameters(config: ImaStreamConfig): void;
}

export interface NativePlayerViewProps extends PlayerDisplay, PlayerCallbacks {
  ref?: Ref<NativePlayer>;
  source: NativeVideoSource;
  resumeState?: ResumeState;
  /**
   * Width of a panel that covers the right side of the player, in pixels. In right-to-left languages,
   * it covers the left side. Controls and subtitles leave this space free.
   */
  coveredWidth?: number;
  /** Whether the viewer can open the controls. */
  controls: boolean;
  /** Whether the player reacts to the media keys of the remote. */
  mediaKeys: boolean;
  /**
   * Time without a key press after which the controls disappear while the video plays, in milliseconds.
   */
  overlayAutoHideTimeout: number;
  playInBackground: boolean;
  resizeMode: 'contain';
  /** Whether the buttons that play, pause and seek are enabled, disabled or hidden. */
  stateMiddleCoreControls: 'ACTIVE' | 'INACTIVE' | 'HIDDEN';
}
