import { EMPTY, map, type Observable, Subject } from 'rxjs';
import { AutoplayOptions, BandwidthUsage, ErrorTypes, ReadyStates } from '../constants';
import type {
  AudioTrackChange,
  DurationChange,
  LevelChange,
  PlayerEvents,
  TextTrackChange,
} from '../events';
import { AUTO_LEVEL } from '../levels';
import type { Player } from '../Player';
import { clamp, redactUrls } from '../tools';
import type {
  Dimensions,
  LoadRequest,
  PlayerAudioTrack,
  PlayerError,
  PlayerTextTrack,
  ResolvedSource,
  Source,
  TimeRange,
  VideoLevel,
} from '../types';

/**
 * Minimum distance between the target of a seek and the end of a film, in seconds. Browsers fire
 * `ended` only if there is something left to play.
 */
const END_MARGIN_SECONDS = 0.5;

export type ElementEvent =
  | 'loadstart'
  | 'loadeddata'
  | 'play'
  | 'playing'
  | 'pause'
  | 'waiting'
  | 'seeking'
  | 'seeked'
  | 'ended'
  | 'timeupdate'
  | 'ratechange';

/**
 * Base class of all handlers. A handler plays one video at a time with one engine. The methods here
 * return the values of a handler that plays nothing.
 */
export class HandlerBase<Engine = unknown> {
  // Events of the current video. `Playback` passes them on as events of the player.
  onReady: Observable<{ isReady: boolean }> = EMPTY;
  onLoadStart: Observable<undefined> = EMPTY;
  onLoadedData: Observable<undefined> = EMPTY;
  onPlay: Observable<undefined> = EMPTY;
  onPlaying: Observable<undefined> = EMPTY;
  onPause: Observable<undefined> = EMPTY;
  onWaiting: Observable<undefined> = EMPTY;
  onSeeking: Observable<PlayerEvents['SEEKING']> = EMPTY;
  onSeeked: Observable<undefined> = EMPTY;
  onEnded: Observable<undefined> = EMPTY;
  onTimeUpdate: Observable<undefined> = EMPTY;
  onDurationChange: Observable<DurationChange> = EMPTY;
  onLevelChange: Observable<LevelChange> = EMPTY;
  onAudioTrackChange: Observable<AudioTrackChange> = EMPTY;
  onTextTrackChange: Observable<TextTrackChange> = EMPTY;
  onVolumeChange: Observable<PlayerEvents['VOLUME_CHANGE']> = EMPTY;
  onRateChange: Observable<PlayerEvents['RATE_CHANGE']> = EMPTY;
  onPictureInPictureChange: Observable<PlayerEvents['PICTURE_IN_PICTURE_CHANGE']> = EMPTY;

  /** Emits the element that plays the video, each time a new one is created. */
  onElementCreated: Observable<HTMLElement> = EMPTY;
  readonly onError = new Subject<PlayerError>();
  /** Emits when the current video is removed, so that nothing keeps waiting for the video. */
  readonly onReset = new Subject<void>();

  /** The request with which the current video was loaded. */
  protected mediaInfo?: LoadRequest;
  /** Whether the viewer wants the video to play. It may still be loading. */
  protected isStarted = false;
  protected isDestroying = false;
  private bandwidthUsage: BandwidthUsage;

  constructor(
    private readonly friendlyName: string,
    private readonly id: string,
    private readonly player: Player,
  ) {
    this.bandwidthUsage = player.getConfig().bandwidthUsage.defaultValue;
  }

  /**
   * Sets the observables of this handler, such as `onPlay`, to the events of a media element. `when`
   * returns the observable for one type of event.
   */
  protected bindMediaEvents(when: (type: ElementEvent) => Observable<undefined>) {
    this.onLoadStart = when('loadstart');
    this.onLoadedData = when('loadeddata');
    this.onPlay = when('play');
    this.onPlaying = when('playing');
    this.onPause = when('pause');
    this.onWaiting = when('waiting');
    this.onSeeking = when('seeking').pipe(map(() => ({ seekingTo: this.getCurrentTime() })));
    this.onSeeked = when('seeked');
    this.onEnded = when('ended');
    this.onTimeUpdate = when('timeupdate');
    this.onRateChange = when('ratechange').pipe(
      map(() => ({ playbackRate: this.getPlaybackRate() })),
    );
  }

  getId() {
    return this.id;
  }
  getFriendlyName() {
    return this.friendlyName;
  }
  getPlayer() {
    return this.player;
  }
  getMediaInfo() {
    return this.mediaInfo;
  }
  getElement(): HTMLElement | undefined {
    return undefined;
  }
  getEngine(): Engine | undefined {
    return undefined;
  }

  /** Loads a video. The promise resolves when the video can be played. */
  async load(request: LoadRequest): Promise<void> {
    this.mediaInfo = request;
    const { autoplay = this.player.getConfig().defaultAutoplay } = request;
    this.isStarted = autoplay === AutoplayOptions.YES;
  }
  /** Removes the current video. The handler can load another one afterwards. */
  reset() {
    this.mediaInfo = undefined;
    this.onReset.next();
  }
  /** Suppresses all later errors: engines may report some while they are being destroyed. */
  startDestroying() {
    this.isDestroying = true;
  }
  destroy() {
    this.startDestroying();
    this.onReset.next();
    this.onReset.complete();
    this.onError.complete();
  }

  async play(): Promise<void> {
    this.isStarted = true;
  }
  pause() {
    this.isStarted = false;
  }
  async seekTo(_position: number | Date): Promise<void> {}
  getIsPaused(): boolean {
    return true;
  }
  getIsSeeking(): boolean {
    return false;
  }
  getReadyState(): number {
    return ReadyStates.HAVE_NOTHING;
  }
  getCurrentTime(): number {
    return 0;
  }
  getDuration(): number {
    return 0;
  }
  getDimensions(): Dimensions {
    return { videoWidth: 0, videoHeight: 0 };
  }
  getBufferedRanges(): TimeRange[] {
    return [];
  }
  getSourceUrl(): string | undefined {
    return undefined;
  }

  getIsLive(): boolean {
    return false;
  }
  getSeekableRange(): TimeRange {
    return { start: 0, end: 0 };
  }
  /**
   * Finds out whether a live stream has ended. Call this before a seek to the live edge after an interruption:
   * the engine may still expect that the stream continues, and would seek to a position after its end.
   */
  async updateLiveEdge(): Promise<void> {}
  /**
   * Limits the target of a seek to the seekable range. In a film, also keeps the target half a second
   * away from the end, so that `ended` is still fired.
   */
  protected clampToSeekableRange(time: number): number {
    const { start, end } = this.getSeekableRange();
    return clamp(time, start, this.getIsLive() ? end : end - END_MARGIN_SECONDS);
  }
  getSeekableDuration(): number {
    const { start, end } = this.getSeekableRange();
    return end - start;
  }
  /**
   * Whether the viewer can seek back in a live stream. The seekable range must be at least
   * `dvrMinDuration` seconds long.
   */
  getCanDvr(): boolean {
    return this.getIsLive() && this.getSeekableDuration() >= this.player.getConfig().dvrMinDuration;
  }
  /**
   * Returns the time at which second 0 of a live stream was broadcast. Undefined if the stream has no
   * dates.
   */
  getStartDate(): Date | undefined {
    return undefined;
  }
  /** Converts a date to seconds of the stream. Returns NaN if the stream has no dates. */
  dateToTime(date: Date): number {
    const start = this.getStartDate();
    return start ? (date.getTime() - start.getTime()) / 1000 : Number.NaN;
  }
  /** Converts seconds of the stream to a date. Returns undefined if the stream has no dates. */
  timeToDate(time: number): Date | undefined {
    const start = this.getStartDate();
    return start && new Date(start.getTime() + time * 1000);
  }
  /**
   * Converts a position to seconds of the stream. In a live stream, the position 0 means the live edge.
   */
  positionToTime(position: number | Date): number {
    if (position instanceof Date) return this.dateToTime(position);
    return position === 0 && this.getIsLive() ? this.getSeekableRange().end : position;
  }
  getTargetDuration(): number {
    return this.player.getConfig().defaultTargetDuration;
  }

  getLevels(): VideoLevel[] {
    return [AUTO_LEVEL];
  }
  getCurrentLevel(): VideoLevel {
    return AUTO_LEVEL;
  }
  setCurrentLevel(_level: VideoLevel) {}
  getLevelVariants(): number {
    return 1;
  }
  getCurrentLevelVariant(): number {
    return 0;
  }
  setCurrentLevelVariant(_index: number) {}
  getFrameRate(): number | undefined {
    return undefined;
  }
  getCurrentBandwidthUsage(): BandwidthUsage {
    return this.bandwidthUsage;
  }
  setCurrentBandwidthUsage(usage: BandwidthUsage) {
    this.bandwidthUsage = usage;
  }
  /**
   * Returns the bitrate limit for automatic quality, in bit/s. This is `Infinity` unless the viewer has
   * chosen to save data.
   */
  protected getMaxBandwidth(): number {
    const { dataSaverMaxBandwidth } = this.player.getConfig().bandwidthUsage;
    const isSavingData = this.getCurrentBandwidthUsage() === BandwidthUsage.DATA_SAVER;
    return isSavingData ? dataSaverMaxBandwidth : Number.POSITIVE_INFINITY;
  }

  getAudioTracks(): PlayerAudioTrack[] {
    return [];
  }
  getCurrentAudioTrack(): PlayerAudioTrack | undefined {
    return undefined;
  }
  setCurrentAudioTrack(_track: PlayerAudioTrack) {}
  getTextTracks(): PlayerTextTrack[] {
    return [];
  }
  getCurrentTextTrack(): PlayerTextTrack | undefined {
    return undefined;
  }
  /** Shows the captions of this track. Without a track, turns captions off. */
  setCurrentTextTrack(_track?: PlayerTextTrack) {}
  setHtmlTextTrackContainer(_element: HTMLElement) {}

  getVolume(): number {
    return 1;
  }
  setVolume(_volume: number) {}
  getIsMuted(): boolean {
    return false;
  }
  setIsMuted(_isMuted: boolean) {}
  /** Whether the player can change the volume. On some devices, only the remote control can. */
  getCanControlVolume(): boolean {
    return false;
  }
  getPlaybackRate(): number {
    return 1;
  }
  setPlaybackRate(_rate: number) {}
  getIsPictureInPictureSupported(): boolean {
    return false;
  }
  getIsPictureInPictureActive(): boolean {
    return false;
  }
  async requestPictureInPicture(): Promise<void> {}
  async exitPictureInPicture(): Promise<void> {}

  /** Returns the payload of a `LEVEL_CHANGE` event. */
  readLevels(): LevelChange {
    return {
      currentLevel: this.getCurrentLevel(),
      currentLevelVariant: this.getCurrentLevelVariant(),
      frameRate: this.getFrameRate(),
      levels: this.getLevels(),
      levelVariants: this.getLevelVariants(),
    };
  }
  protected readDuration(): DurationChange {
    return {
      canDvr: this.getCanDvr(),
      duration: this.getDuration(),
      isLive: this.getIsLive(),
      seekableDuration: this.getSeekableDuration(),
      seekableRange: this.getSeekableRange(),
      startDate: this.getStartDate(),
    };
  }

  /** Starts playback if the viewer or the autoplay setting wants it. */
  protected async handleAutoplay() {
    // Ignore the rejection: `play` has already reported the error.
    if (this.isStarted) await this.play().catch(() => {});
  }

  protected resolveSource(source: Source) {
    return this.player.resolveSource(source);
  }
  /**
   * Returns the text tracks that aren't part of the stream: first the tracks of the load request, then
   * the other tracks of the resolved source.
   */
  protected getExternalTextTracks({ textTracks = [] }: ResolvedSource): PlayerTextTrack[] {
    const own = this.mediaInfo?.textTracks ?? [];
    const isNew = ({ src }: PlayerTextTrack) => !own.some((track) => track.src === src);
    return [...own, ...textTracks.filter(isNew)];
  }
  protected emitError(error: PlayerError) {
    const message = redactUrls(error.message);
    if (!this.isDestroying) this.onError.next({ ...error, message });
  }
  protected failAutoplay(): never {
    const message = 'play() failed due to autoplay restrictions.';
    this.emitError({ type: ErrorTypes.AUTO_PLAY_FAILURE, message });
    throw new Error(message);
  }
}
