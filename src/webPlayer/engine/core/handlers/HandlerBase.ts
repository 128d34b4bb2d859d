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

/** In seconds. Who goes to the very end has to see something for the film to end. */
const LAST_MOMENT = 0.5;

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
 * Plays one source after another, on an engine of its own. What stands here are the answers of one
 * that plays nothing.
 */
export class HandlerBase<Engine = unknown> {
  // What it tells while it plays. Each becomes an event of the player; see `reports`.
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

  /** Its element, each time it gets one. */
  onElementCreated: Observable<HTMLElement> = EMPTY;
  readonly onError = new Subject<PlayerError>();
  /** It has let go of its source. */
  readonly onReset = new Subject<void>();

  /** What is being played. */
  protected mediaInfo?: LoadRequest;
  /** What the viewer wants: that it plays as soon as it can, or that it does not. */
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

  /** For what happens to a video under the names that elements have for it. */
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

  /** Done once the source can be played. */
  async load(request: LoadRequest): Promise<void> {
    this.mediaInfo = request;
    const { autoplay = this.player.getConfig().defaultAutoplay } = request;
    this.isStarted = autoplay === AutoplayOptions.YES;
  }
  /** Lets go of the source; another one, or the same, can be loaded then. */
  reset() {
    this.mediaInfo = undefined;
    this.onReset.next();
  }
  /** From here on nobody wants to hear of it. */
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
  /** The nearest place that one can go to. */
  protected clampToSeekableRange(time: number): number {
    const { start, end } = this.getSeekableRange();
    return clamp(time, start, this.getIsLive() ? end : end - LAST_MOMENT);
  }
  getSeekableDuration(): number {
    const { start, end } = this.getSeekableRange();
    return end - start;
  }
  /** Whether a live stream has enough behind it to go back to. */
  getCanDvr(): boolean {
    return this.getIsLive() && this.getSeekableDuration() >= this.player.getConfig().dvrMinDuration;
  }
  /** When the second 0 of a live stream was on air. */
  getStartDate(): Date | undefined {
    return undefined;
  }
  /** NaN, which is no place to go to, where the stream has no dates. */
  dateToTime(date: Date): number {
    const start = this.getStartDate();
    return start ? (date.getTime() - start.getTime()) / 1000 : Number.NaN;
  }
  /** Nothing where the stream has no dates. */
  timeToDate(time: number): Date | undefined {
    const start = this.getStartDate();
    return start && new Date(start.getTime() + time * 1000);
  }
  /** The second 0 of a live stream stands for what is on air. */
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
  /** In bit/s: what the engine may choose by itself. */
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
  /** Without a track no captions are shown. */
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
  /** Some sets keep the volume to themselves. */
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

  /** All that there is to tell of the qualities. */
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

  /** Plays, unless the viewer wants otherwise by now. */
  protected async handleAutoplay() {
    // A refusal has been told by then.
    if (this.isStarted) await this.play().catch(() => {});
  }

  protected resolveSource(source: Source) {
    return this.player.resolveSource(source);
  }
  /** Those that are no part of the stream: the request's, and what else its source brings. */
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
