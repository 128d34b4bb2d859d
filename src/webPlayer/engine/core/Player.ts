import { appVersionInternal } from '../../../foundation/identity';
import { DEFAULT_CONFIG } from '../config/defaultConfig';
import { fullscreen } from './browser/fullscreen';
import { offerMediaSession } from './browser/mediaSession';
import { mountToWindow } from './browser/mountToWindow';
import { Casting } from './cast/Casting';
import type { PlayerConfig, PlayerConfigFragment } from './config';
import { type BandwidthUsage, InterceptorTypes } from './constants';
import { DebugSwitch } from './debug/DebugSwitch';
import { EventEmitter, type PayloadOf } from './EventEmitter';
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

/** Plays one source after another within an element of the page. This is all that can be asked of it. */
export class Player extends EventEmitter<PlayerEvents> {
  private readonly rootElement: HTMLElement;
  private readonly config: PlayerConfig;
  private readonly services;
  private readonly volume = new Volume(this);
  private readonly playback: Playback;
  private readonly plugins = new Plugins();
  private readonly casting: Casting;
  private readonly debug: DebugSwitch;
  private readonly ends: (() => void)[];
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
    this.plugins.build(this.config.plugins, this);
    this.casting = new Casting(this);
    this.debug = new DebugSwitch(this);
    offerMediaSession(this);
    this.ends = [
      this.watchSize(),
      fullscreen.onChange(this.tellFullscreen),
      mountToWindow(this),
      () => this.debug.end(),
    ];
  }

  getId = () => this.id;
  getVersion = () => appVersionInternal;
  getConfig = () => this.config;
  getServices = () => this.services;
  getRootElement = () => this.rootElement;
  /** Never missing: while nothing plays, a handler stands that does nothing. */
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
    this.playback.follow(type);
    super.emit(type, ...payload);
  }

  private watchSize() {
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

  private readonly tellFullscreen = () =>
    void this.emit(EventTypes.FULLSCREEN_CHANGE, {
      isFullscreenActive: this.getIsFullscreenActive(),
    });

  /** Done once the video can be seen. A later call takes the place of one that still waits. */
  async load(request: LoadRequest): Promise<void> {
    if (this.isDestroyed) throw new Error('This player has been destroyed');
    await this.playback.load({ autoplay: this.config.defaultAutoplay, ...request });
  }
  /** The same video once more, with what the viewer has chosen of it. */
  reload = (request: LoadRequest) => this.playback.reload(request);
  /** The video as the viewer wants it by now, for whatever plays it next. */
  createResumeRequest = () => this.playback.createResumeRequest();
  /** Lets go of the video, and of all that is known about it. */
  unload = () => this.playback.unload();
  /** Where the source is, for the handler that plays it. */
  resolveSource = (source: Source) => this.playback.resolveSource(source);
  destroy() {
    this.isDestroyed = true;
    this.unload();
    this.emit(EventTypes.DESTROYING);
    for (const end of this.ends) end();
    this.removeAllListeners();
  }

  /** After a failure, the video is loaded anew, and goes on where it was. */
  play = () => this.playback.play();
  pause = () => this.playback.pause();
  /** The video waits under it, and the viewer plays and pauses that in its place. */
  interruptWith = (cover?: Playable) => this.playback.interruptWith(cover);
  getIsPaused = () => this.playback.standing.isPaused;
  getIsPlaying = () => this.playback.standing.isPlaying;
  getHasPlayed = () => this.playback.standing.hasPlayed;
  getHasEnded = () => this.playback.standing.hasEnded;
  getIsSeeking = () => this.playback.standing.isSeeking;
  /** The picture stopped since more of it has to come. */
  getIsRebuffering() {
    const { hasPlayed, isWaiting } = this.playback.standing;
    return hasPlayed && isWaiting && !this.getIsSeeking();
  }
  getReadyState = () => this.handler.getReadyState();
  getSourceUrl = () => this.handler.getSourceUrl();
  getDimensions = () => this.handler.getDimensions();

  /** In seconds of the stream, or when it was on air. 0 stands for what is on air now. */
  seekTo = (position: number | Date) => this.playback.place.seekTo(position);
  /** Goes so many seconds on, or back where they are less than 0. */
  nudge = (seconds: number) => this.playback.place.nudge(seconds);
  /** Until there is something to see, where it will begin. */
  getCurrentTime = () => this.playback.place.getCurrentTime();
  getDuration = () => this.handler.getDuration();
  getIsLive = () => this.handler.getIsLive();
  getStartDate = () => this.handler.getStartDate();
  /** Where the viewer may go. */
  getSeekableRange(): TimeRange {
    const range = this.handler.getSeekableRange();
    return this.services.interceptors.runInterceptors(InterceptorTypes.SEEKABLE_RANGE, range);
  }

  getLevels = () => this.handler.getLevels();
  getCurrentLevel = () => this.handler.getCurrentLevel();
  setCurrentLevel = (level: VideoLevel) =>
    this.playback.choose('level', () => this.handler.setCurrentLevel(level));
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
    this.playback.choose('audio', () => this.handler.setCurrentAudioTrack(track));
  getTextTracks = () => this.handler.getTextTracks();
  getCurrentTextTrack = () => this.handler.getCurrentTextTrack();
  /** Without a track no captions are shown. */
  setCurrentTextTrack = (track?: PlayerTextTrack) =>
    this.playback.choose('captions', () => this.handler.setCurrentTextTrack(track));
  /** Captions are drawn into that element, of this video and of those that follow. */
  setHtmlTextTrackContainer(element: HTMLElement) {
    this.textTrackContainer = element;
    this.handler.setHtmlTextTrackContainer(element);
  }
  getHtmlTextTrackContainer() {
    const { config, textTrackContainer } = this;
    // One that has left the page makes room for what was configured since.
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
