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
import { changesOf } from '../changesOf';
import { BEGINNING, ErrorTypes, ReadyStates } from '../constants';
import { clamp } from '../tools';
import type { AudioTracks } from '../tracks/AudioTrackController';
import { firstWanted } from '../tracks/firstWanted';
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

/** In milliseconds; the network may come back. */
const PATIENCE = 5000;

/** In milliseconds. A slow network brings something sooner, whatever the engine makes of it. */
const LONGEST_WAIT = 45_000;

const rangesOf = (ranges?: TimeRanges): TimeRange[] =>
  Array.from({ length: ranges?.length ?? 0 }, (_, place) => ({
    start: ranges?.start(place) ?? 0,
    end: ranges?.end(place) ?? 0,
  }));

/**
 * Plays on a video element of its own. A subclass calls `configureEvents` and then `init` when it is
 * built: it may put streams of its own in place of the element's.
 */
export class HtmlVideoHandlerBase<Engine = unknown> extends HandlerBase<Engine> {
  readonly elementSource = new BehaviorSubject<HTMLVideoElement | undefined>(undefined);
  protected readonly readySource = new BehaviorSubject({ isReady: false });
  /** That of the element, for engines that bring none of their own. */
  protected textTrackController?: TextTrackController;
  /** For engines that know the languages of their streams. */
  protected audioTrackController?: AudioTracks;
  /**
   * When the picture last moved, or the network was last known to be down, by `performance.now()`: the
   * device's clock may be corrected meanwhile.
   */
  private lastSeen = Number.NEGATIVE_INFINITY;
  protected hasGivenUp = false;

  /** Says where everything that it tells comes from. */
  protected configureEvents() {
    const { elementSource } = this;
    this.onElementCreated = elementSource.pipe(filter((element) => element !== undefined));
    this.onReady = this.readySource;
    this.bindMediaEvents((type) => this.when(type));
    const windowMoved = merge(this.when('progress'), this.whenLiveWindowMoves()).pipe(
      // That of a live stream does so all the time, which is worth telling once a segment.
      throttle(() => (this.getIsLive() ? timer(this.getTargetDuration() * 1000) : of(0)), {
        leading: true,
        trailing: true,
      }),
    );
    this.onDurationChange = changesOf(
      merge(this.when('durationchange', 'loadedmetadata'), windowMoved),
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

  /** Tells when another piece of a live stream can be seen, where the engine knows. */
  protected whenLiveWindowMoves(): Observable<unknown> {
    return EMPTY;
  }

  /** Begins to listen, once the streams are what they shall be. */
  protected init() {
    const { defaultInitialTextTrack } = this.getPlayer().getConfig();
    this.textTrackController ??= new TextTrackController(this.getTextTrackOptions());
    this.textTrackController.start(defaultInitialTextTrack, this.onReady);
    this.onTextTrackChange = this.textTrackController.onTextTrackChange;
    this.when('loadstart', 'timeupdate').subscribe(() => {
      this.lastSeen = performance.now();
    });
    // A new source pauses the element, also when the engine attaches it to recover from a media error.
    // Wait for `loadstart`, so that `play` is fired after it.
    this.when('loadstart').subscribe(() => this.handleAutoplay());
    this.whenStuck().subscribe(() =>
      this.reportIfStalled({
        type: ErrorTypes.SOURCE_ERROR,
        message: 'The picture does not come.',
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

  /** The element's events, whichever element it has at the time. */
  protected when(...types: string[]): Observable<undefined> {
    return this.elementSource.pipe(
      switchMap((element) =>
        element ? merge(...types.map((type) => fromEvent(element, type))) : EMPTY,
      ),
      map(() => undefined),
      share(),
    );
  }

  /** Waits until the element knows the duration of its source, or until the source is released. */
  protected async whenMetadataIsKnown() {
    const known = this.when('loadedmetadata').pipe(takeUntil(this.onReset));
    await firstValueFrom(known, { defaultValue: undefined });
  }

  /** Nothing when the source was let go of before. */
  protected whenReady() {
    const ready = this.readySource.pipe(
      filter(({ isReady }) => isReady),
      takeUntil(this.onReset),
    );
    return firstValueFrom(ready, { defaultValue: undefined });
  }

  /**
   * What does not arrive ends a video only some seconds after there is nothing left to see, and not
   * while nobody answers. Until it has given up, the engine asks again, and calls this should that fail.
   */
  protected async reportIfStalled(failure: PlayerError) {
    const hasPicture = () => this.getReadyState() >= ReadyStates.HAVE_FUTURE_DATA;
    if (hasPicture()) return;
    if (await this.getPlayer().getConfig().isConnectionLost()) this.lastSeen = performance.now();
    // It may have come, or nobody may want it any more.
    if (hasPicture() || this.isDestroying || performance.now() - this.lastSeen < PATIENCE) return;
    this.giveUp(failure);
  }

  /** The video shall begin, or its picture move, and nothing has come for a long time. */
  private whenStuck() {
    const signs = merge(
      this.when('loadstart', 'play', 'pause', 'seeking', 'progress', 'timeupdate', 'waiting'),
      this.readySource,
      this.onReset,
    );
    const isWaiting = () => {
      const state = this.getReadyState();
      if (state === ReadyStates.HAVE_NOTHING) return Boolean(this.mediaInfo) && !this.isDestroying;
      return !this.getIsPaused() && state < ReadyStates.HAVE_FUTURE_DATA;
    };
    return signs.pipe(switchMap(() => (isWaiting() ? timer(LONGEST_WAIT, LONGEST_WAIT) : EMPTY)));
  }

  protected giveUp(failure: PlayerError) {
    this.hasGivenUp = true;
    this.stopLoading();
    this.emitError(failure);
  }

  /** Loads nothing more of the stream. What is there stays. */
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
    // Only this lets go of what has been loaded.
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
      // It is no refusal when somebody paused or loaded something else meanwhile.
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
    // Of a file that its server only sends whole, nothing but the beginning can be had again.
    const isWithinReach = end > start ? !Number.isNaN(time) : time <= start + BEGINNING;
    if (element && isWithinReach) element.currentTime = this.clampToSeekableRange(time);
  }

  /** Called again when the viewer seeks before there is anything to see. */
  protected seekToStart() {}

  /** Nothing for a source that begins where it usually does. */
  protected getStartPositionFromMediaInfo(): number | Date | undefined {
    return this.mediaInfo?.startFrom;
  }

  protected hasInitialAudioTrackSelection(): boolean {
    return this.getPlayer().getConfig().defaultInitialAudioTrack.length > 0;
  }

  protected selectInitialAudioTrack() {
    const wishes = this.getPlayer().getConfig().defaultInitialAudioTrack;
    const track = firstWanted(this.getAudioTracks(), wishes);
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
    return rangesOf(this.getElement()?.buffered);
  }
  override getSeekableRange(): TimeRange {
    const ranges = rangesOf(this.getElement()?.seekable);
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
    // An element that gets a source goes back to the default.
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
