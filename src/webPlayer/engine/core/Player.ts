import {
  defaultIfEmpty,
  defer,
  EMPTY,
  filter,
  firstValueFrom,
  map,
  merge,
  type Observable,
  of,
  Subject,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';
import { appVersionInternal } from '../../../foundation/identity';
import { isEqual, noop } from '../../../foundation/values';
import { DEFAULT_CONFIG } from '../config/defaultConfig';
import { fullscreen } from './browser/fullscreen';
import { offerMediaSession } from './browser/mediaSession';
import { mountToWindow } from './browser/mountToWindow';
import { Casting } from './cast/Casting';
import type { PlayerConfig, PlayerConfigFragment } from './config';
import {
  AutoplayOptions,
  type BandwidthUsage,
  ErrorTypes,
  InterceptorTypes,
  ReadyStates,
} from './constants';
import { DebugSwitch } from './debug/DebugSwitch';
import { EventEmitter, type PayloadOf } from './EventEmitter';
import { EventTypes, type PlayerEvents } from './events';
import { coreHandlers } from './handlers/coreHandlers';
import { FallbackHandler, isFallbackHandler } from './handlers/FallbackHandler';
import type { HandlerBase } from './handlers/HandlerBase';
import { mergeAll } from './merge';
import { Plugins } from './Plugins';
import { Interceptors } from './services/Interceptors';
import { Localisation } from './services/Localisation';
import { Log } from './services/Log';
import { detectContentType } from './source/contentType';
import { findHandler } from './source/findHandler';
import { Sources } from './source/Sources';
import { initialStanding, standingAfter } from './standing';
import { clamp, errorToString, getEl } from './tools';
import type {
  LoadRequest,
  Playable,
  PlayerAudioTrack,
  PlayerError,
  PlayerTextTrack,
  Source,
  TimeRange,
  VideoLevel,
} from './types';

/** What a handler tells, and the event that it becomes. */
const reports = {
  onLoadStart: EventTypes.LOAD_START,
  onLoadedData: EventTypes.LOADED_DATA,
  onPlaying: EventTypes.PLAYING,
  onWaiting: EventTypes.WAITING,
  onSeeking: EventTypes.SEEKING,
  onSeeked: EventTypes.SEEKED,
  onEnded: EventTypes.ENDED,
  onTimeUpdate: EventTypes.TIME_UPDATE,
  onLevelChange: EventTypes.LEVEL_CHANGE,
  onAudioTrackChange: EventTypes.AUDIO_TRACK_CHANGE,
  onTextTrackChange: EventTypes.TEXT_TRACK_CHANGE,
  onPictureInPictureChange: EventTypes.PICTURE_IN_PICTURE_CHANGE,
} as const satisfies Partial<Record<keyof HandlerBase, keyof PlayerEvents>>;

/** What is late when the viewer has paused meanwhile. */
const movements: (keyof PlayerEvents)[] = [EventTypes.PLAYING, EventTypes.WAITING];

/** An error of another kind ends the video. */
const isPassing = ({ type }: PlayerError) => type === ErrorTypes.AUTO_PLAY_FAILURE;

const moved = (place: number | Date, seconds: number) =>
  place instanceof Date ? new Date(place.getTime() + seconds * 1000) : Math.max(place + seconds, 0);

/** What ended a video; the player has told of it. */
class VideoFailure extends Error {}

/** Plays one source after another within an element of the page. */
export class Player extends EventEmitter<PlayerEvents> {
  private readonly rootElement: HTMLElement;
  private readonly config: PlayerConfig;
  private readonly services;
  private readonly plugins = new Plugins();
  private readonly casting: Casting;
  private readonly sources = new Sources(this);
  private handler: HandlerBase;
  private cover?: Playable;
  private readonly handlerEnds = new Subject<void>();
  private mediaInfo?: LoadRequest;
  private standing = initialStanding;
  /** Another one for each load: one that finds it changed has been overtaken. */
  private turn = {};
  private hasFailed = false;
  /** Where the viewer is, or wants to be once there is something to see. */
  private place?: number | Date;
  /** What the viewer chose of this video, and need not choose again when it has to begin anew. */
  private readonly choices = new Map<string, () => void>();
  /** How fast the viewer wants to see this video. */
  private playbackRate = 1;
  private toldPlaybackRate = 1;
  private isDestroyed = false;
  /** What the viewer set stays from one video to the next. */
  private sound = { volume: 1, isMuted: false };
  private bandwidthUsage: BandwidthUsage;
  private textTrackContainer?: HTMLElement;
  private readonly debug: DebugSwitch;
  private readonly ends: (() => void)[];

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
    this.handler = new FallbackHandler(this);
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
  getMediaInfo = () => this.mediaInfo;
  toggleDebugOverlay = () => this.debug.toggle();
  findPlugin = this.plugins.find;
  getPluginByName = this.plugins.byName;
  getPluginByType = this.plugins.byType;

  /** Done once the video can be seen. A later call takes the place of one that still waits. */
  async load(request: LoadRequest): Promise<void> {
    if (this.isDestroyed) throw new Error('This player has been destroyed');
    this.choices.clear();
    this.playbackRate = 1;
    await this.loadAnew({ autoplay: this.config.defaultAutoplay, ...request });
  }

  /** The same video once more, with what the viewer has chosen of it. */
  async loadAnew(request: LoadRequest) {
    this.unload();
    const { turn } = this;
    this.mediaInfo = request;
    this.place = request.startFrom;
    if (request.autoplay === AutoplayOptions.YES) this.tellPlay();
    try {
      const { Handler, config } = await this.findHandlerFor(request.source);
      if (turn !== this.turn) return;
      this.takeOver(new Handler(this, config as never));
      await this.loadInto(this.handler, this.getRequestToGoOn() ?? request);
    } catch (error) {
      if (turn !== this.turn) return;
      if (!(error instanceof VideoFailure)) {
        this.fail({ type: ErrorTypes.TOTAL_FAILURE, message: errorToString(error) });
      }
      throw error;
    }
  }

  /** The video as the viewer wants it by now, for whatever plays it next. */
  getRequestToGoOn(): LoadRequest | undefined {
    // A live stream goes on while the viewer pauses.
    this.rememberPlace();
    const isAtRest = this.getIsPaused() || this.getHasEnded();
    const autoplay = isAtRest ? AutoplayOptions.NO : AutoplayOptions.YES;
    return this.mediaInfo && { ...this.mediaInfo, autoplay, startFrom: this.place };
  }

  /** Lets go of the video, and of all that is known about it. */
  unload() {
    this.standIn();
    this.cover = undefined;
    this.turn = {};
    this.mediaInfo = undefined;
    this.place = undefined;
    this.hasFailed = false;
  }

  destroy() {
    this.isDestroyed = true;
    this.unload();
    this.emit(EventTypes.DESTROYING);
    for (const end of this.ends) end();
    this.removeAllListeners();
  }

  private async findHandlerFor(source: Source) {
    const { url, contentType } = await this.sources.prepare(source);
    return findHandler(
      [...this.casting.getHandlers(), ...this.config.handlers, ...coreHandlers],
      contentType ?? (await detectContentType(url, this.config)),
    );
  }

  /** Where the source is, for the handler that plays it. */
  resolveSource = (source: Source) => this.sources.resolve(source);

  /** Until the handler is ready, gives up, or makes room for another one. */
  private async loadInto(handler: HandlerBase, request: LoadRequest) {
    const failure = handler.onError.pipe(
      filter((error) => !isPassing(error)),
      map(({ message }) => {
        throw new VideoFailure(message);
      }),
    );
    const end = merge(
      defer(() => handler.load(request)),
      failure,
    ).pipe(takeUntil(this.handlerEnds), defaultIfEmpty(undefined));
    await firstValueFrom(end);
  }

  /** Nothing plays from here on, and nobody shall think that it did. */
  private standIn() {
    this.settle();
    if (isFallbackHandler(this.handler)) return;
    this.emit(EventTypes.HANDLER_DESTROYING);
    if (this.getHandlerElement()) this.emit(EventTypes.HANDLER_ELEMENT_DESTROYING);
    this.handlerEnds.next();
    this.handler.destroy();
    this.handler = new FallbackHandler(this);
    this.emit(EventTypes.LEVEL_CHANGE, this.handler.readLevels());
    this.emit(EventTypes.AUDIO_TRACK_CHANGE, { audioTracks: [] });
    this.emit(EventTypes.TEXT_TRACK_CHANGE, { textTracks: [] });
    this.tellPlaybackRate();
  }

  /** Takes back what a video has told that does not go on. */
  private settle() {
    if (this.standing.isSeeking) this.emit(EventTypes.SEEKED);
    if (this.getIsPictureInPictureActive()) {
      this.emit(EventTypes.PICTURE_IN_PICTURE_CHANGE, { isPictureInPictureActive: false });
    }
    this.tellPause();
  }

  /** At once, as the viewer wants it: the handler may have nothing to play yet, and tells it later. */
  private tellPlay() {
    if (!this.standing.isPaused) return;
    this.emit(EventTypes.PLAY);
    if (!this.standing.hasLoaded) this.emit(EventTypes.WAITING);
  }
  private tellPause() {
    const { isPaused, isWaiting } = this.standing;
    if (!isPaused || isWaiting) this.emit(EventTypes.PAUSE);
  }

  private takeOver(handler: HandlerBase) {
    this.handler = handler;
    if (this.bandwidthUsage !== handler.getCurrentBandwidthUsage()) {
      handler.setCurrentBandwidthUsage(this.bandwidthUsage);
    }
    const listen = <Payload>(stream: Observable<Payload>, listener: (payload: Payload) => void) =>
      void stream.pipe(takeUntil(this.handlerEnds)).subscribe(listener);
    listen(handler.onElementCreated, () => {
      const { isMuted, volume } = this.sound;
      handler.setVolume(volume);
      handler.setIsMuted(isMuted);
      this.setPlaybackRate(this.playbackRate);
      this.emit(EventTypes.HANDLER_ELEMENT_CREATED, { handler });
    });
    // By the time that it tells, the viewer may have chosen again.
    listen(merge(handler.onPlay, handler.onPause), () => {
      if (this.cover) return;
      if (handler.getIsPaused()) this.tellPause();
      else this.tellPlay();
    });
    listen(merge(handler.onSeeking, handler.onTimeUpdate), () => this.rememberPlace());
    // Who sees a live stream faster than it comes would soon wait again and again.
    listen(handler.onTimeUpdate, () => {
      const isAhead = handler.getCurrentTime() >= handler.getSeekableRange().end;
      if (this.playbackRate > 1 && handler.getIsLive() && isAhead) this.setPlaybackRate(1);
    });
    for (const [stream, type] of Object.entries(reports)) {
      const reported = handler[stream as keyof typeof reports] as Observable<never>;
      listen(reported, (payload) => {
        if (!this.standing.isPaused || !movements.includes(type)) this.emit(type, payload);
      });
    }
    listen(handler.onRateChange, () => this.tellPlaybackRate());
    listen(handler.onVolumeChange, (sound) => this.changeSound(sound));
    listen(handler.onDurationChange, (change) =>
      this.emit(EventTypes.DURATION_CHANGE, { ...change, ...this.limited(change.seekableRange) }),
    );
    // The picture is there by then, whatever the engine understands by "ready".
    const whenLoaded = handler.onReady.pipe(
      switchMap(({ isReady }) => {
        if (!isReady) return EMPTY;
        return this.standing.hasLoaded ? of(undefined) : handler.onLoadedData.pipe(take(1));
      }),
    );
    listen(whenLoaded, () => this.emit(EventTypes.READY));
    listen(handler.onReady, ({ isReady }) => {
      if (isReady) for (const choose of this.choices.values()) choose();
    });
    listen(handler.onError, this.fail);
    this.emit(EventTypes.HANDLER_CREATED, { handler });
  }

  override emit<Type extends keyof PlayerEvents>(
    type: Type,
    ...payload: PayloadOf<PlayerEvents[Type]>
  ) {
    this.standing = standingAfter(this.standing, type);
    super.emit(type, ...payload);
  }

  /** Tells of the first error that ends a video, and not of those that follow from it. */
  private readonly fail = (error: PlayerError) => {
    if (this.hasFailed) return;
    if (!isPassing(error)) {
      this.hasFailed = true;
      this.handler.pause();
      this.settle();
    }
    // Whoever waits for the picture would wait for ever.
    if (error.type === ErrorTypes.AUTO_PLAY_FAILURE) this.tellPause();
    this.emit(EventTypes.ERROR, error);
  };

  private rememberPlace() {
    // Engines may empty their element before they tell that they failed.
    if (!this.isOpen()) return;
    const time = this.getCurrentTime();
    this.place = this.getIsLive() ? this.getTimeOnAir(time) : time;
  }

  /** The handler knows its video, and can go anywhere in it. */
  private isOpen = () => !this.hasFailed && this.getReadyState() !== ReadyStates.HAVE_NOTHING;

  /** Nothing for what is on air now, and where nobody knows. */
  private getTimeOnAir(time: number) {
    const start = this.getStartDate();
    const isNow = time > this.getSeekableRange().end - this.config.liveToleranceSeconds;
    return start && !isNow ? new Date(start.getTime() + time * 1000) : undefined;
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

  /** After a failure, the video is loaded anew, and goes on where it was. */
  async play() {
    const request = this.getRequestToGoOn();
    if (!request) return;
    if (this.hasFailed) {
      // Another failure is told as an event.
      return this.loadAnew({ ...request, autoplay: AutoplayOptions.YES }).catch(noop);
    }
    this.tellPlay();
    await this.getPlayable().play();
  }
  pause() {
    this.getPlayable().pause();
    this.tellPause();
  }
  getIsPaused = () => this.standing.isPaused;
  /** The video waits under it, and the viewer plays and pauses that in its place. */
  coverWith(cover?: Playable) {
    this.cover = cover;
    if (cover) this.handler.pause();
  }
  private getPlayable = () => this.cover ?? this.handler;
  getIsPlaying = () => this.standing.isPlaying;
  getHasPlayed = () => this.standing.hasPlayed;
  getHasEnded = () => this.standing.hasEnded;
  getIsSeeking = () => this.handler.getIsSeeking();
  /** The picture stopped since more of it has to come. */
  getIsRebuffering = () =>
    this.standing.hasPlayed && this.standing.isWaiting && !this.getIsSeeking();
  getReadyState = () => this.handler.getReadyState();
  getSourceUrl = () => this.handler.getSourceUrl();
  getDimensions = () => this.handler.getDimensions();

  /** Until there is something to see, where it will begin. */
  getCurrentTime() {
    const { place } = this;
    const time = this.handler.getCurrentTime();
    const isThere = !this.hasFailed && (time > 0 || this.standing.hasLoaded);
    return isThere || typeof place !== 'number' ? time : place;
  }
  getDuration = () => this.handler.getDuration();
  getIsLive = () => this.handler.getIsLive();
  getStartDate = () => this.handler.getStartDate();
  /** Where the viewer may go. */
  getSeekableRange = () => this.limited(this.handler.getSeekableRange()).seekableRange;

  private limited(range: TimeRange) {
    const type = InterceptorTypes.SEEKABLE_RANGE;
    const seekableRange = this.services.interceptors.runInterceptors(type, range);
    return { seekableRange, seekableDuration: seekableRange.end - seekableRange.start };
  }

  async seekTo(position: number | Date) {
    const { handler } = this;
    if (!this.mediaInfo || Number.isNaN(Number(position))) return;
    // As far on as it goes.
    if (this.isOpen() && position === 0 && this.getIsLive()) {
      await this.nudge(this.getSeekableRange().end);
    } else if (this.isOpen()) {
      await handler.seekTo(this.withinRange(handler.positionToTime(position)));
    } else {
      this.place = position;
      this.emit(EventTypes.TIME_UPDATE);
      // Only a stream that is there tells where a date is, and whether it is live.
      if (!this.hasFailed) await handler.seekTo(position);
    }
  }

  /** Goes so many seconds on, or back where they are less than 0. */
  async nudge(seconds: number) {
    const { place } = this;
    if (!this.isOpen()) {
      // From nowhere, one would come to the oldest that there is of a live stream.
      if (place) await this.seekTo(moved(place, seconds));
      return;
    }
    const time = this.getCurrentTime();
    const target = this.withinRange(time + seconds);
    // A viewer beyond the end of the range would be thrown back by a step forward.
    if ((target - time) * seconds > 0) await this.handler.seekTo(target);
  }

  private withinRange(time: number) {
    const { start, end } = this.getSeekableRange();
    // It is not known yet while it ends at 0.
    return end > 0 ? clamp(time, start, end) : time;
  }

  private choose(what: string, choose: () => void) {
    this.choices.set(what, choose);
    choose();
  }

  getLevels = () => this.handler.getLevels();
  getCurrentLevel = () => this.handler.getCurrentLevel();
  setCurrentLevel = (level: VideoLevel) =>
    this.choose('level', () => this.handler.setCurrentLevel(level));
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
    this.choose('sound', () => this.handler.setCurrentAudioTrack(track));
  getTextTracks = () => this.handler.getTextTracks();
  getCurrentTextTrack = () => this.handler.getCurrentTextTrack();
  /** Without a track no captions are shown. */
  setCurrentTextTrack = (track?: PlayerTextTrack) =>
    this.choose('captions', () => this.handler.setCurrentTextTrack(track));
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

  getVolume = () => this.sound.volume;
  setVolume(volume: number) {
    this.changeSound({ ...this.sound, volume: clamp(volume, 0, 1) });
    this.handler.setVolume(this.sound.volume);
  }
  nudgeVolume = (step: number) => this.setVolume(this.sound.volume + step);
  getIsMuted = () => this.sound.isMuted;
  setIsMuted(isMuted: boolean) {
    this.changeSound({ ...this.sound, isMuted });
    this.handler.setIsMuted(isMuted);
  }
  private changeSound(sound: PlayerEvents['VOLUME_CHANGE']) {
    if (isEqual(sound, this.sound)) return;
    this.sound = sound;
    this.emit(EventTypes.VOLUME_CHANGE, sound);
  }
  getCanControlVolume = () => this.handler.getCanControlVolume();
  getPlaybackRate = () =>
    isFallbackHandler(this.handler) ? this.playbackRate : this.handler.getPlaybackRate();
  setPlaybackRate(playbackRate: number) {
    this.playbackRate = playbackRate;
    this.handler.setPlaybackRate(playbackRate);
    this.tellPlaybackRate();
  }
  /** Some engines do not take every one, or change it by themselves. */
  private tellPlaybackRate() {
    const playbackRate = this.getPlaybackRate();
    if (playbackRate === this.toldPlaybackRate) return;
    this.toldPlaybackRate = playbackRate;
    this.emit(EventTypes.RATE_CHANGE, { playbackRate });
  }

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
