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
import { noop } from '../../../foundation/values';
import type { HandlerDefinition } from './config';
import { AutoplayOptions, ErrorTypes } from './constants';
import { EventTypes, type PlayerEvents } from './events';
import { FallbackHandler, isFallbackHandler } from './handlers/FallbackHandler';
import type { HandlerBase } from './handlers/HandlerBase';
import { PlaybackPosition } from './PlaybackPosition';
import type { Player } from './Player';
import { initialPlaybackState, playbackStateAfter } from './playbackState';
import { Speed } from './Speed';
import { detectContentType } from './source/contentType';
import { findHandler } from './source/findHandler';
import { Sources } from './source/Sources';
import { errorToString } from './tools';
import type { LoadRequest, Playable, PlayerError, Source } from './types';
import type { Volume } from './Volume';

/** Maps observables of the handler to the events that the player emits for them. */
const forwardedEvents = {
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

/**
 * Events that are ignored while the video is paused: engines may report them after the viewer has
 * paused.
 */
const ignoredWhilePaused: (keyof PlayerEvents)[] = [EventTypes.PLAYING, EventTypes.WAITING];

/**
 * Whether the video can still be played after this error without being loaded again. That is only the
 * case if the browser has blocked autoplay.
 */
const isRecoverable = ({ type }: PlayerError) => type === ErrorTypes.AUTO_PLAY_FAILURE;

/**
 * Thrown when a video fails to load and the player has already emitted the error. Keeps the error from
 * being emitted twice.
 */
class ReportedFailure extends Error {}

/**
 * Chooses a handler for each video and controls playback with it. After a failure, `play` reloads the
 * video at the same position, with the selected quality and tracks.
 */
export class Playback {
  /**
   * Handler of the current video. While no video is loaded, this is a `FallbackHandler`, which does
   * nothing.
   */
  handler: HandlerBase;
  mediaInfo?: LoadRequest;
  state = initialPlaybackState;
  hasFailed = false;
  readonly position;
  readonly speed;
  private readonly sources;
  private readonly handlerRemoved = new Subject<void>();
  private interruption?: Playable;
  /**
   * Identifies the current load. `reload` and `unload` replace this object, so that an earlier load
   * that is still pending knows that it has to stop.
   */
  private currentLoad = {};
  /**
   * Functions that apply the viewer's choices again when the video is reloaded. The key is the kind of
   * choice: `level`, `audio` or `captions`.
   */
  private readonly selections = new Map<string, () => void>();

  constructor(
    private readonly player: Player,
    private readonly volume: Volume,
    private readonly getHandlers: () => HandlerDefinition[],
  ) {
    this.sources = new Sources(player);
    this.position = new PlaybackPosition(player, this);
    this.speed = new Speed(player);
    this.handler = new FallbackHandler(player);
  }

  /**
   * Loads a video. The promise resolves when the video can be played, or when it is removed or replaced
   * before that. It rejects if the video can't be loaded.
   */
  async load(request: LoadRequest) {
    this.selections.clear();
    this.speed.reset();
    await this.reload(request);
  }

  /** Loads a video like `load`, but keeps the selected quality, tracks and playback rate. */
  async reload(request: LoadRequest) {
    this.unload();
    const { currentLoad } = this;
    this.mediaInfo = request;
    this.position.reset(request.startFrom);
    if (request.autoplay === AutoplayOptions.YES) this.emitPlay();
    try {
      const { Handler, config } = await this.findHandlerFor(request.source);
      if (currentLoad !== this.currentLoad) return;
      this.attachHandler(new Handler(this.player, config as never));
      await this.loadWith(this.handler, this.createResumeRequest() ?? request);
    } catch (error) {
      if (currentLoad !== this.currentLoad) return;
      if (!(error instanceof ReportedFailure)) {
        this.fail({ type: ErrorTypes.TOTAL_FAILURE, message: errorToString(error) });
      }
      throw error;
    }
  }

  /** Removes the current video and forgets its position. */
  unload() {
    this.removeHandler();
    this.interruption = undefined;
    this.currentLoad = {};
    this.mediaInfo = undefined;
    this.position.reset();
    this.hasFailed = false;
  }

  /**
   * Returns a load request that continues the current video at its current position. Autoplay is off if
   * the video is paused or has ended.
   */
  createResumeRequest(): LoadRequest | undefined {
    const isInactive = this.state.isPaused || this.state.hasEnded;
    const autoplay = isInactive ? AutoplayOptions.NO : AutoplayOptions.YES;
    return (
      this.mediaInfo && { ...this.mediaInfo, autoplay, startFrom: this.position.getStartPosition() }
    );
  }

  private async findHandlerFor(source: Source) {
    const { url, contentType } = await this.sources.prepare(source);
    const type = contentType ?? (await detectContentType(url, this.player.getConfig()));
    return findHandler(this.getHandlers(), type);
  }

  /**
   * Returns the URL, the DRM options and the text tracks of a source. Called by the handler that plays
   * the source.
   */
  resolveSource = (source: Source) => this.sources.resolve(source);

  /**
   * Loads the video and waits until it can be played. Throws if the video fails, and returns early if
   * the handler is removed.
   */
  private async loadWith(handler: HandlerBase, request: LoadRequest) {
    const failure = handler.onError.pipe(
      filter((error) => !isRecoverable(error)),
      map(({ message }) => {
        throw new ReportedFailure(message);
      }),
    );
    const end = merge(
      defer(() => handler.load(request)),
      failure,
    ).pipe(takeUntil(this.handlerRemoved), defaultIfEmpty(undefined));
    await firstValueFrom(end);
  }

  /**
   * Removes the current handler and its video. Also emits change events, so that the controls don't
   * show the tracks and qualities of the removed video.
   */
  private removeHandler() {
    const { player } = this;
    this.emitFinalEvents();
    if (isFallbackHandler(this.handler)) return;
    player.emit(EventTypes.HANDLER_DESTROYING);
    if (this.handler.getElement()) player.emit(EventTypes.HANDLER_ELEMENT_DESTROYING);
    this.handlerRemoved.next();
    this.handler.destroy();
    this.handler = new FallbackHandler(player);
    player.emit(EventTypes.LEVEL_CHANGE, this.handler.readLevels());
    player.emit(EventTypes.AUDIO_TRACK_CHANGE, { audioTracks: [] });
    player.emit(EventTypes.TEXT_TRACK_CHANGE, { textTracks: [] });
    this.speed.emitChange();
  }

  private attachHandler(handler: HandlerBase) {
    const { position, player, speed, volume } = this;
    this.handler = handler;
    const bandwidthUsage = player.getCurrentBandwidthUsage();
    if (bandwidthUsage !== handler.getCurrentBandwidthUsage()) {
      handler.setCurrentBandwidthUsage(bandwidthUsage);
    }
    const listen = <Payload>(stream: Observable<Payload>, listener: (payload: Payload) => void) =>
      void stream.pipe(takeUntil(this.handlerRemoved)).subscribe(listener);
    listen(handler.onElementCreated, () => {
      volume.applyTo(handler);
      speed.apply();
      player.emit(EventTypes.HANDLER_ELEMENT_CREATED, { handler });
    });
    // Read the current state instead of the event's type: events arrive late, and the viewer may have
    // paused or resumed the video again.
    listen(merge(handler.onPlay, handler.onPause), () => {
      if (this.interruption || this.hasFailed) return;
      if (handler.getIsPaused()) this.emitPause();
      else this.emitPlay();
      position.update();
    });
    listen(merge(handler.onSeeking, handler.onTimeUpdate), () => position.update());
    listen(handler.onTimeUpdate, () => speed.slowDownAtLiveEdge());
    for (const [stream, type] of Object.entries(forwardedEvents)) {
      const reported = handler[stream as keyof typeof forwardedEvents] as Observable<never>;
      listen(reported, (payload) => {
        if (!this.state.isPaused || !ignoredWhilePaused.includes(type)) player.emit(type, payload);
      });
    }
    listen(handler.onRateChange, () => speed.emitChange());
    listen(handler.onVolumeChange, (change) => volume.change(change));
    listen(handler.onDurationChange, (change) => {
      const seekableRange = player.getSeekableRange();
      const seekableDuration = seekableRange.end - seekableRange.start;
      player.emit(EventTypes.DURATION_CHANGE, { ...change, seekableRange, seekableDuration });
    });
    // Emit `READY` only when the first frame has loaded: some engines report that they are ready before
    // that.
    const whenLoaded = handler.onReady.pipe(
      switchMap(({ isReady }) => {
        if (!isReady) return EMPTY;
        return this.state.hasLoaded ? of(undefined) : handler.onLoadedData.pipe(take(1));
      }),
    );
    listen(whenLoaded, () => player.emit(EventTypes.READY));
    listen(handler.onReady, ({ isReady }) => {
      if (isReady) for (const apply of this.selections.values()) apply();
    });
    listen(handler.onError, this.fail);
    player.emit(EventTypes.HANDLER_CREATED, { handler });
  }

  /** Updates the playback state when the player emits an event. */
  updateState(type: keyof PlayerEvents) {
    this.state = playbackStateAfter(this.state, type);
  }

  /**
   * Emits an error. Ignores all errors after the video has failed, because they are only consequences
   * of the failure.
   */
  private readonly fail = (error: PlayerError) => {
    if (this.hasFailed) return;
    const { isPaused } = this.state;
    if (!isRecoverable(error)) {
      this.hasFailed = true;
      this.handler.pause();
      this.emitFinalEvents();
    }
    // Emit `PAUSE` when autoplay is blocked: otherwise the controls would keep waiting for the first
    // frame.
    if (error.type === ErrorTypes.AUTO_PLAY_FAILURE) this.emitPause();
    this.player.emit(EventTypes.ERROR, error);
    // Keep waiting if the video will be reloaded. The viewer can pause it in the meantime.
    if (this.hasFailed && !isPaused && this.player.getConfig().isReloadedAfterFailure) {
      this.player.emit(EventTypes.PLAY);
      this.player.emit(EventTypes.WAITING);
    }
  };

  /**
   * Emits `SEEKED`, `PAUSE` and the end of picture-in-picture if necessary, because a failed or removed
   * handler may not emit them itself.
   */
  private emitFinalEvents() {
    if (this.state.isSeeking) this.player.emit(EventTypes.SEEKED);
    if (this.handler.getIsPictureInPictureActive()) {
      this.player.emit(EventTypes.PICTURE_IN_PICTURE_CHANGE, { isPictureInPictureActive: false });
    }
    this.emitPause();
  }

  /** Emits `PLAY` at once, so that the controls react while the handler is still loading the video. */
  private emitPlay() {
    if (!this.state.isPaused) return;
    this.player.emit(EventTypes.PLAY);
    if (!this.state.hasLoaded) this.player.emit(EventTypes.WAITING);
  }
  private emitPause() {
    const { isPaused, isWaiting } = this.state;
    if (!isPaused || isWaiting) this.player.emit(EventTypes.PAUSE);
  }

  /**
   * Calls `apply`, which selects a quality or a track, now and each time the video is reloaded. A later
   * call with the same `kind` replaces `apply`.
   */
  select(kind: string, apply: () => void) {
    this.selections.set(kind, apply);
    apply();
  }

  async play() {
    const request = this.createResumeRequest();
    if (!request) return;
    if (this.hasFailed) {
      // Ignore the rejection: the player also reports the failure as an event.
      return this.reload({ ...request, autoplay: AutoplayOptions.YES }).catch(noop);
    }
    this.emitPlay();
    await this.getPlayable().play();
  }
  pause() {
    this.getPlayable().pause();
    this.emitPause();
  }
  /**
   * Pauses the video and passes further calls of `play` and `pause` to an interruption, such as an
   * advertisement. To continue the video, call this method with undefined and then call `play`.
   */
  interruptWith(interruption?: Playable) {
    this.interruption = interruption;
    if (interruption) this.handler.pause();
  }
  private getPlayable = () => this.interruption ?? this.handler;
}
