import { EventEmitter, type PayloadOf } from '../../../foundation/EventEmitter';
import { appVersionInternal } from '../../../foundation/identity';
import { DEFAULT_CONFIG } from '../config/defaultConfig';
import { fullscreen } from './browser/fullscreen';
import { registerMediaSession } from './browser/mediaSession';
import { mountToWindow } from './browser/mountToWindow';
import { Casting } from './cast/Casting';
import type { PlayerConfig, PlayerConfigFragment } from './config';
import { type BandwidthUsage, InterceptorTypes } from './constants';
import { DebugSwitch } from './debug/DebugSwitch';
import { EventTypes, type PlayerEvents } from './events';
import { coreHandlers } from './handlers/coreHandlers';
import { mergeAll } from './merge';
import { Playback } from './Playback';
import { Plugins } from './Plugins';
import { Interceptors } from './services/Interceptors';
import { Localisation } from './services/Localisation';
import { Log } from './services/Log';
import { clamp, getEl } from './tools';
import type {
  LoadRequest,
  Playable,
  PlayerAudioTrack,
  PlayerTextTrack,
  Source,
  TimeRange,
  VideoLevel,
} from './types';
import { Volume } from './Volume';

/**
 * Plays one video at a time inside an element of the page. This class is the public API of the player.
 */
export class Player extends EventEmitter<PlayerEvents> {
  private readonly rootElement: HTMLElement;
  private readonly config: PlayerConfig;
  private readonly services;
  private readonly volume = new Volume(this);
  private readonly playback: Playback;
  private readonly plugins = new Plugins();
  private readonly casting: Casting;
  private readonly debug: DebugSwitch;
  private readonly disposers: (() => void)[];
  private bandwidthUsage: BandwidthUsage;
  private textTrackContainer?: HTMLElement;
  private isDestroyed = false;

  constructor(
    private readonly id: string,
    config: PlayerConfigFragment | PlayerConfigFragment[] = {},
  ) {
    super();
    const rootElement = getEl(id);
    if (!rootElement) throw new Error(`The page has no element "${id}"`);
    this.rootElement = rootElement;
    this.config = mergeAll(DEFAULT_CONFIG, ...[config].flat());
    this.services = {
      interceptors: new Interceptors(),
      localization: new Localisation(this.config.localization),
      log: new Log(this.config.logging),
    };
    this.bandwidthUsage = this.config.bandwidthUsage.defaultValue;
    this.playback = new Playback(this, this.volume, () => [
      ...this.casting.getHandlers(),
      ...this.config.handlers,
      ...coreHandlers,
    ]);
    this.plugins.create(this.config.plugins, this);
    this.casting = new Casting(this);
    this.debug = new DebugSwitch(this);
    registerMediaSession(this);
    this.disposers = [
      this.observeSize(),
      fullscreen.onChange(this.emitFullscreenChange),
      mountToWindow(this),
      () => this.debug.destroy(),
    ];
  }

  getId = () => this.id;
  getVersion = () => appVersionInternal;
  getConfig = () => this.config;
  getServices = () => this.services;
  getRootElement = () => this.rootElement;
  /**
   * Returns the handler of the current video, or a `FallbackHandler` that does nothing while no video
   * is loaded.
   */
  getHandler = () => this.handler;
  getHandlerElement = () => this.handler.getElement();
  getMediaInfo = () => this.playback.mediaInfo;
  toggleDebugOverlay = () => this.debug.toggle();
  findPlugin = this.plugins.find;
  getPluginByName = this.plugins.byName;
  getPluginByType = this.plugins.byType;

  private get handler() {
    return this.playback.handler;
  }

  override emit<Type extends keyof PlayerEvents>(
    type: Type,
    ...payload: PayloadOf<PlayerEvents[Type]>
  ) {
    this.playback.updateState(type);
    super.emit(type, ...payload);
  }

  private observeSize() {
    const observer = new ResizeObserver(([entry]) => {
      if (entry)
        this.emit(EventTypes.RESIZE, {
          width: entry.contentRect.width,
          height: entry.contentRect.height,
        });
    });
    observer.observe(this.rootElement);
    return () => observer.disconnect();
  }

  private readonly emitFullscreenChange = () =>
    void this.emit(EventTypes.FULLSCREEN_CHANGE, {
      isFullscreenActive: this.getIsFullscreenActive(),
    });

  /**
   * Loads a video. The promise resolves when the video can be played, or when it is removed or replaced
   * before that. It rejects if the video can't be loaded.
   */
  async load(request: LoadRequest): Promise<void> {
    if (this.isDestroyed) throw new Error('This player has been destroyed');
    await this.playback.load({ autoplay: this.config.defaultAutoplay, ...request });
  }
  /** Loads a video like `load`, but keeps the selected quality, tracks and playback rate. */
  reload = (request: LoadRequest) => this.playback.reload(request);
  /**
   * Returns a load request that continues the current video at its current position. Autoplay is off if
   * the video is paused or has ended.
   */
  createResumeRequest = () => this.playback.createResumeRequest();
  /** Removes the current video and forgets its position. */
  unload = () => this.playback.unload();
  /**
   * Returns the URL, the DRM options and the text tracks of a source. Called by the handler that plays
   * the source.
   */
  resolveSource = (source: Source) => this.playback.resolveSource(source);
  destroy() {
    this.isDestroyed = true;
    this.unload();
    this.emit(EventTypes.DESTROYING);
    for (const dispose of this.disposers) dispose();
    this.removeAllListeners();
  }

  /** Starts or resumes playback. After a failure, reloads the video at its last position. */
  play = () => this.playback.play();
  pause = () => this.playback.pause();
  /**
   * Pauses the video and passes further calls of `play` and `pause` to an interruption, such as an
   * advertisement. To continue the video, call this method with undefined and then call `play`.
   */
  interruptWith = (interruption?: Playable) => this.playback.interruptWith(interruption);
  getIsPaused = () => this.playback.state.isPaused;
  getIsPlaying = () => this.playback.state.isPlaying;
  getHasPlayed = () => this.playback.state.hasPlayed;
  getHasEnded = () => this.playback.state.hasEnded;
  getIsSeeking = () => this.playback.state.isSeeking;
  /**
   * Whether playback has stalled because data is missing. False before playback has begun, and while
   * seeking.
   */
  getIsRebuffering() {
    const { hasPlayed, isWaiting } = this.playback.state;
    return hasPlayed && isWaiting && !this.getIsSeeking();
  }
  getReadyState = () => this.handler.getReadyState();
  getSourceUrl = () => this.handler.getSourceUrl();
  getDimensions = () => this.handler.getDimensions();

  /**
   * Seeks to a time in seconds or, in a live stream, to the part that was broadcast at the given date.
   * For live streams, 0 means the live edge.
   */
  seekTo = (position: number | Date) => this.playback.position.seekTo(position);
  /** Seeks forwards by a number of seconds, or backwards if the number is negative. */
  nudge = (seconds: number) => this.playback.position.nudge(seconds);
  /**
   * Returns the position in seconds. Before the video has loaded, this is the requested start position,
   * or 0 if that is a date and the dates of the stream aren't known yet.
   */
  getCurrentTime = () => this.playback.position.getCurrentTime();
  getDuration = () => this.handler.getDuration();
  getIsLive = () => this.handler.getIsLive();
  /** Whether the player plays the latest part of a live stream. */
  getIsAtLiveEdge = () => this.playback.position.isAtLiveEdge();
  /**
   * Whether the viewer watches live: without a delay, and without having paused. Doesn't change while the
   * video waits for data.
   */
  getIsWatchingLive = () => this.playback.position.isWatchingLive;
  getStartDate = () => this.handler.getStartDate();
  /**
   * Returns the range in which the viewer can seek. Plugins can change the range, for example to limit
   * it to one programme.
   */
  getSeekableRange(): TimeRange {
    const range = this.handler.getSeekableRange();
    return this.services.interceptors.runInterceptors(InterceptorTypes.SEEKABLE_RANGE, range);
  }

  getLevels = () => this.handler.getLevels();
  getCurrentLevel = () => this.handler.getCurrentLevel();
  setCurrentLevel = (level: VideoLevel) =>
    this.playback.select('level', () => this.handler.setCurrentLevel(level));
  getLevelVariants = () => this.handler.getLevelVariants();
  getCurrentLevelVariant = () => this.handler.getCurrentLevelVariant();
  setCurrentLevelVariant = (index: number) => this.handler.setCurrentLevelVariant(index);
  getCurrentBandwidthUsage = () => this.bandwidthUsage;
  setCurrentBandwidthUsage(usage: BandwidthUsage) {
    this.bandwidthUsage = usage;
    this.handler.setCurrentBandwidthUsage(usage);
    this.emit(EventTypes.BANDWIDTH_USAGE_CHANGE, { currentBandwidthUsage: usage });
  }

  getAudioTracks = () => this.handler.getAudioTracks();
  getCurrentAudioTrack = () => this.handler.getCurrentAudioTrack();
  setCurrentAudioTrack = (track: PlayerAudioTrack) =>
    this.playback.select('audio', () => this.handler.setCurrentAudioTrack(track));
  getTextTracks = () => this.handler.getTextTracks();
  getCurrentTextTrack = () => this.handler.getCurrentTextTrack();
  /** Shows the captions of this track. Without a track, turns captions off. */
  setCurrentTextTrack = (track?: PlayerTextTrack) =>
    this.playback.select('captions', () => this.handler.setCurrentTextTrack(track));
  /**
   * Sets the element into which the player renders captions, for the current video and later ones. Has
   * no effect if the browser renders the captions.
   */
  setHtmlTextTrackContainer(element: HTMLElement) {
    this.textTrackContainer = element;
    this.handler.setHtmlTextTrackContainer(element);
  }
  getHtmlTextTrackContainer() {
    const { config, textTrackContainer } = this;
    // Use the configured container for captions if `setHtmlTextTrackContainer` hasn't set another one,
    // or if the page doesn't contain the other one any more.
    return textTrackContainer?.isConnected ? textTrackContainer : config.htmlTextTrackContainer;
  }

  getVolume = () => this.volume.getVolume();
  setVolume(volume: number) {
    this.volume.change({ volume: clamp(volume, 0, 1) });
    this.volume.applyTo(this.handler);
  }
  nudgeVolume = (step: number) => this.setVolume(this.getVolume() + step);
  getIsMuted = () => this.volume.getIsMuted();
  setIsMuted(isMuted: boolean) {
    this.volume.change({ isMuted });
    this.volume.applyTo(this.handler);
  }
  getCanControlVolume = () => this.handler.getCanControlVolume();
  getPlaybackRate = () => this.playback.speed.getPlaybackRate();
  setPlaybackRate = (rate: number) => this.playback.speed.setPlaybackRate(rate);

  getCastState = () => this.casting.getCastState();
  getCastDeviceName = () => this.casting.getDeviceName();
  startCasting = () => this.casting.start();
  stopCasting = () => this.casting.stop();
  getIsPictureInPictureSupported = () => this.handler.getIsPictureInPictureSupported();
  getIsPictureInPictureActive = () => this.handler.getIsPictureInPictureActive();
  requestPictureInPicture = () => this.handler.requestPictureInPicture();
  exitPictureInPicture = () => this.handler.exitPictureInPicture();
  getIsFullscreenSupported = () => fullscreen.isEnabled;
  getIsFullscreenActive = () => fullscreen.element?.contains(this.rootElement) ?? false;
  requestFullscreen = () =>
    fullscreen.request(getEl(this.config.fullscreenElement) ?? this.rootElement);
  exitFullscreen = () => fullscreen.exit();
}
