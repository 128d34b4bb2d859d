import {
  BehaviorSubject,
  EMPTY,
  filter,
  firstValueFrom,
  fromEvent,
  map,
  merge,
  type Observable,
  of,
  share,
  switchMap,
  takeUntil,
  throttle,
  timer,
} from 'rxjs';
import { TextTrackController, type TextTrackOptions } from '../captions/TextTrackController';
import { BEGINNING, ErrorTypes, ReadyStates } from '../constants';
import { observeChanges } from '../observeChanges';
import { clamp } from '../tools';
import type { AudioTracks } from '../tracks/AudioTrackController';
import { findPreferredTrack } from '../tracks/findPreferredTrack';
import type {
  Dimensions,
  LoadRequest,
  PlayerAudioTrack,
  PlayerError,
  PlayerTextTrack,
  Source,
  TimeRange,
} from '../types';
import { HandlerBase } from './HandlerBase';

/**
 * Time without playback after which a missing segment is reported as an error. Before that, the
 * connection may recover.
 */
const MAX_STALL_MS = 5000;

/**
 * Time without any event of the video element after which the video counts as stalled. Even a slow
 * connection causes an event sooner.
 */
const INACTIVITY_TIMEOUT_MS = 45_000;

const toTimeRanges = (ranges?: TimeRanges): TimeRange[] =>
  Array.from({ length: ranges?.length ?? 0 }, (_, index) => ({
    start: ranges?.start(index) ?? 0,
    end: ranges?.end(index) ?? 0,
  }));

/**
 * Base class of handlers that play in a video element. The constructor of a subclass has to call
 * `configureEvents` and then `init`.
 */
export class HtmlVideoHandlerBase<Engine = unknown> extends HandlerBase<Engine> {
  readonly elementSource = new BehaviorSubject<HTMLVideoElement | undefined>(undefined);
  protected readonly readySource = new BehaviorSubject({ isReady: false });
  /**
   * Manages the text tracks of the video element. Subclasses can set a special controller for their
   * engine.
   */
  protected textTrackController?: TextTrackController;
  /** Manages the audio tracks. Set by subclasses whose engine knows the audio tracks of a stream. */
  protected audioTrackController?: AudioTracks;
  /**
   * Time at which the video last made progress, in milliseconds. Also updated while the connection is
   * lost, because that time doesn't count as a stall.
   */
  private lastProgress = Number.NEGATIVE_INFINITY;
  protected hasGivenUp = false;

  /**
   * Sets the observables of this handler's events. Subclasses override this method to replace some of
   * them.
   */
  protected configureEvents() {
    const { elementSource } = this;
    this.onElementCreated = elementSource.pipe(filter((element) => element !== undefined));
    this.onReady = this.readySource;
    this.bindMediaEvents((type) => this.when(type));
    const liveWindowMoved = merge(this.when('progress'), this.whenLiveWindowMoves()).pipe(
      // Emit at most once per segment for live streams, because their seekable range moves all the
      // time.
      throttle(() => (this.getIsLive() ? timer(this.getTargetDuration() * 1000) : of(0)), {
        leading: true,
        trailing: true,
      }),
    );
    this.onDurationChange = observeChanges(
      merge(this.when('durationchange', 'loadedmetadata'), liveWindowMoved),
      () => this.readDuration(),
    );
    if (this.audioTrackController) {
      this.onAudioTrackChange = this.audioTrackController.onAudioTrackChange;
    }
    this.onVolumeChange = this.when('volumechange').pipe(
      map(() => ({ isMuted: this.getIsMuted(), volume: this.getVolume() })),
    );
    this.onPictureInPictureChange = merge(
      this.when('enterpictureinpicture').pipe(map(() => true)),
      this.when('leavepictureinpicture').pipe(map(() => false)),
    ).pipe(map((isPictureInPictureActive) => ({ isPictureInPictureActive })));
  }

  /**
   * Emits when the seekable range of a live stream has moved. Overridden by subclasses whose engine
   * reports it.
   */
  protected whenLiveWindowMoves(): Observable<unknown> {
    return EMPTY;
  }

  /** Subscribes to the handler's own events. Call it after `configureEvents`. */
  protected init() {
    const { defaultInitialTextTrack } = this.getPlayer().getConfig();
    this.textTrackController ??= new TextTrackController(this.getTextTrackOptions());
    this.textTrackController.start(defaultInitialTextTrack, this.onReady);
    this.onTextTrackChange = this.textTrackController.onTextTrackChange;
    this.when('loadstart', 'timeupdate').subscribe(() => {
      this.lastProgress = performance.now();
    });
    // Start playback after each `loadstart`, not only the first one: the browser pauses the video
    // element when an engine replaces the source to recover from a media error.
    this.when('loadstart').subscribe(() => this.handleAutoplay());
    this.whenStalled().subscribe(() =>
      this.reportIfStalled({
        type: ErrorTypes.SOURCE_ERROR,
        message: 'The video has stalled.',
      }),
    );
  }

  protected getTextTrackOptions(): TextTrackOptions {
    const player = this.getPlayer();
    const { localization, log } = player.getServices();
    const config = player.getConfig();
    return {
      createLogger: log.createLogger,
      elementSource: this.elementSource,
      enableWebVttStylesWithHtmlTextTracks: config.enableWebVttStylesWithHtmlTextTracks,
      localizationService: localization,
      rootElement: player.getRootElement(),
      textTrackContainer: player.getHtmlTextTrackContainer(),
      useHtmlTextTracks: config.useHtmlTextTracks,
    };
  }

  /**
   * Returns an observable of the given events of the video element. If the element is replaced, the
   * observable continues with the new one.
   */
  protected when(...types: string[]): Observable<undefined> {
    return this.elementSource.pipe(
      switchMap((element) =>
        element ? merge(...types.map((type) => fromEvent(element, type))) : EMPTY,
      ),
      map(() => undefined),
      share(),
    );
  }

  /**
   * Waits until the video element has loaded the metadata of its source, or until the source is
   * released. Call this method only while the metadata is missing, because it waits for the next event.
   */
  protected async whenMetadataIsKnown() {
    const known = this.when('loadedmetadata').pipe(takeUntil(this.onReset));
    await firstValueFrom(known, { defaultValue: undefined });
  }

  /** Waits until the video can be played. Returns undefined if the source is released before that. */
  protected whenReady() {
    const ready = this.readySource.pipe(
      filter(({ isReady }) => isReady),
      takeUntil(this.onReset),
    );
    return firstValueFrom(ready, { defaultValue: undefined });
  }

  /**
   * Reports a loading error if the video has been stalled for some seconds and the server can be
   * reached. Otherwise the error is ignored, because the engine retries.
   */
  protected async reportIfStalled(failure: PlayerError) {
    const hasData = () => this.getReadyState() >= ReadyStates.HAVE_FUTURE_DATA;
    if (hasData()) return;
    if (await this.getPlayer().getConfig().isConnectionLost())
      this.lastProgress = performance.now();
    // Check again after the connection test: data may have arrived, or the handler may have been
    // destroyed.
    if (hasData() || this.isDestroying || performance.now() - this.lastProgress < MAX_STALL_MS)
      return;
    this.giveUp(failure);
  }

  /**
   * Emits when the video should load or play, but its element hasn't fired any event for
   * `INACTIVITY_TIMEOUT_MS`. Emits again after the same time if nothing changes.
   */
  private whenStalled() {
    const triggers = merge(
      this.when('loadstart', 'play', 'pause', 'seeking', 'progress', 'timeupdate', 'waiting'),
      this.readySource,
      this.onReset,
    );
    const isWaiting = () => {
      const state = this.getReadyState();
      if (state === ReadyStates.HAVE_NOTHING) return Boolean(this.mediaInfo) && !this.isDestroying;
      return !this.getIsPaused() && state < ReadyStates.HAVE_FUTURE_DATA;
    };
    return triggers.pipe(
      switchMap(() => (isWaiting() ? timer(INACTIVITY_TIMEOUT_MS, INACTIVITY_TIMEOUT_MS) : EMPTY)),
    );
  }

  protected giveUp(failure: PlayerError) {
    this.hasGivenUp = true;
    this.stopLoading();
    this.emitError(failure);
  }

  /** Stops the engine from loading more of the stream. Data that is already buffered stays playable. */
  protected stopLoading() {}

  override getElement(): HTMLVideoElement | undefined {
    return this.elementSource.value;
  }

  override async load(request: LoadRequest) {
    await super.load(request);
    this.hasGivenUp = false;
    this.readySource.next({ isReady: false });
    if (!this.getElement()) this.elementSource.next(this.createElement());
  }

  private createElement(): HTMLVideoElement {
    const element = document.createElement('video');
    element.playsInline = true;
    Object.assign(element.style, { display: 'block', width: '100%', height: '100%' });
    this.getPlayer().getRootElement().append(element);
    return element;
  }

  protected override async resolveSource(source: Source) {
    const resolved = await super.resolveSource(source);
    this.textTrackController?.setTextTracks(this.getExternalTextTracks(resolved));
    return resolved;
  }

  override reset() {
    this.readySource.next({ isReady: false });
    this.textTrackController?.setTextTracks([]);
    this.releaseSource();
    super.reset();
  }

  private releaseSource() {
    const element = this.getElement();
    if (!element?.hasAttribute('src')) return;
    element.removeAttribute('src');
    // Call `load` as well: only then does the browser free the buffered data.
    element.load();
  }

  override destroy() {
    this.startDestroying();
    this.textTrackController?.destroy();
    this.audioTrackController?.destroy();
    this.releaseSource();
    this.getElement()?.remove();
    this.elementSource.next(undefined);
    this.elementSource.complete();
    this.readySource.complete();
    super.destroy();
  }

  override async play() {
    super.play();
    try {
      await this.getElement()?.play();
    } catch (error) {
      // Report only blocked autoplay. `play` also rejects when the viewer pauses or another source is
      // loaded.
      if ((error as Error).name === 'NotAllowedError') this.failAutoplay();
    }
  }

  override pause() {
    super.pause();
    this.getElement()?.pause();
  }

  override async seekTo(position: number | Date) {
    if (this.mediaInfo && this.getReadyState() === ReadyStates.HAVE_NOTHING) {
      this.mediaInfo = { ...this.mediaInfo, startFrom: position };
      this.seekToStart();
      return;
    }
    const element = this.getElement();
    const time = this.positionToTime(position);
    const { start, end } = this.getSeekableRange();
    // If there is no seekable range, allow seeking only to the beginning: the server doesn't support
    // range requests.
    const isSeekable = end > start ? !Number.isNaN(time) : time <= start + BEGINNING;
    if (element && isSeekable) this.moveElement(element, this.clampToSeekableRange(time));
  }

  /** Seeks in the video element. Overridden by subclasses whose engine may interfere with a seek. */
  protected moveElement(element: HTMLVideoElement, time: number) {
    element.currentTime = time;
  }

  /**
   * Moves to the start position of the request. Called again when the viewer seeks before the video has
   * loaded.
   */
  protected seekToStart() {}

  /**
   * Returns the requested start position. Undefined means the default: the beginning of a film, or the
   * live edge.
   */
  protected getStartPositionFromMediaInfo(): number | Date | undefined {
    return this.mediaInfo?.startFrom;
  }

  protected hasInitialAudioTrackSelection(): boolean {
    return this.getPlayer().getConfig().defaultInitialAudioTrack.length > 0;
  }

  protected selectInitialAudioTrack() {
    const preferences = this.getPlayer().getConfig().defaultInitialAudioTrack;
    const track = findPreferredTrack(this.getAudioTracks(), preferences);
    if (track) this.setCurrentAudioTrack(track);
  }

  override getIsPaused(): boolean {
    return this.getElement()?.paused ?? true;
  }
  override getIsSeeking(): boolean {
    return this.getElement()?.seeking ?? false;
  }
  override getReadyState(): number {
    return this.getElement()?.readyState ?? super.getReadyState();
  }
  override getCurrentTime(): number {
    return this.getElement()?.currentTime ?? 0;
  }
  override getDuration(): number {
    return this.getElement()?.duration || 0;
  }
  override getIsLive(): boolean {
    return this.getDuration() === Number.POSITIVE_INFINITY;
  }
  override getDimensions(): Dimensions {
    const { videoWidth = 0, videoHeight = 0 } = this.getElement() ?? {};
    return { videoWidth, videoHeight };
  }
  override getBufferedRanges(): TimeRange[] {
    return toTimeRanges(this.getElement()?.buffered);
  }
  override getSeekableRange(): TimeRange {
    const ranges = toTimeRanges(this.getElement()?.seekable);
    return { start: ranges[0]?.start ?? 0, end: ranges.at(-1)?.end ?? 0 };
  }
  override getSourceUrl(): string | undefined {
    return this.getElement()?.currentSrc || undefined;
  }

  override getAudioTracks() {
    return this.audioTrackController?.getAudioTracks() ?? [];
  }
  override getCurrentAudioTrack() {
    return this.audioTrackController?.getCurrentAudioTrack();
  }
  override setCurrentAudioTrack(track: PlayerAudioTrack) {
    this.audioTrackController?.setCurrentAudioTrack(track);
  }

  override getTextTracks() {
    return this.textTrackController?.getTextTracks() ?? [];
  }
  override getCurrentTextTrack() {
    return this.textTrackController?.getCurrentTextTrack();
  }
  override setCurrentTextTrack(track?: PlayerTextTrack) {
    this.textTrackController?.setCurrentTextTrack(track);
  }
  override setHtmlTextTrackContainer(element: HTMLElement) {
    this.textTrackController?.setHtmlTextTrackContainer(element);
  }

  override getVolume(): number {
    return this.getElement()?.volume ?? super.getVolume();
  }
  override setVolume(volume: number) {
    const element = this.getElement();
    if (element) element.volume = clamp(volume, 0, 1);
  }
  override getIsMuted(): boolean {
    return this.getElement()?.muted ?? super.getIsMuted();
  }
  override setIsMuted(isMuted: boolean) {
    const element = this.getElement();
    if (element) element.muted = isMuted;
  }
  override getPlaybackRate(): number {
    return this.getElement()?.playbackRate ?? super.getPlaybackRate();
  }
  override setPlaybackRate(rate: number) {
    const element = this.getElement();
    // Set the default rate, too: the element returns to it when it gets a new source.
    if (element) Object.assign(element, { defaultPlaybackRate: rate, playbackRate: rate });
  }
  override getCanControlVolume(): boolean {
    return true;
  }

  override getIsPictureInPictureSupported(): boolean {
    return document.pictureInPictureEnabled ?? false;
  }
  override getIsPictureInPictureActive(): boolean {
    const element = this.getElement();
    return element !== undefined && document.pictureInPictureElement === element;
  }
  override async requestPictureInPicture() {
    await this.getElement()?.requestPictureInPicture();
  }
  override async exitPictureInPicture() {
    if (this.getIsPictureInPictureActive()) await document.exitPictureInPicture();
  }
}
