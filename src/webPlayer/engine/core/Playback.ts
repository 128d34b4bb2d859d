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
import { Place } from './Place';
import type { Player } from './Player';
import { Speed } from './Speed';
import { detectContentType } from './source/contentType';
import { findHandler } from './source/findHandler';
import { Sources } from './source/Sources';
import { initialStanding, standingAfter } from './standing';
import { errorToString } from './tools';
import type { LoadRequest, Playable, PlayerError, Source } from './types';
import type { Volume } from './Volume';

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

/** What ended a video; the player has told of it. */
class VideoFailure extends Error {}

/**
 * The way of a video through a player: from its request to the handler that plays it, and on through
 * failures, with all that the viewer wants of it meanwhile.
 */
export class Playback {
  /** Never missing: while nothing plays, one stands that does nothing. */
  handler: HandlerBase;
  mediaInfo?: LoadRequest;
  standing = initialStanding;
  hasFailed = false;
  readonly place;
  readonly speed;
  private readonly sources;
  private readonly handlerEnds = new Subject<void>();
  private cover?: Playable;
  /** Another one for each load: one that finds it changed has been overtaken. */
  private turn = {};
  /** What the viewer chose of this video, and need not choose again when it has to begin anew. */
  private readonly choices = new Map<string, () => void>();

  constructor(
    private readonly player: Player,
    private readonly volume: Volume,
    private readonly getHandlers: () => HandlerDefinition[],
  ) {
    this.sources = new Sources(player);
    this.place = new Place(player, this);
    this.speed = new Speed(player);
    this.handler = new FallbackHandler(player);
  }

  /** Done once the video can be seen. A later call takes the place of one that still waits. */
  async load(request: LoadRequest) {
    this.choices.clear();
    this.speed.reset();
    await this.reload(request);
  }

  /** The same video once more, with what the viewer has chosen of it. */
  async reload(request: LoadRequest) {
    this.unload();
    const { turn } = this;
    this.mediaInfo = request;
    this.place.reset(request.startFrom);
    if (request.autoplay === AutoplayOptions.YES) this.tellPlay();
    try {
      const { Handler, config } = await this.findHandlerFor(request.source);
      if (turn !== this.turn) return;
      this.takeOver(new Handler(this.player, config as never));
      await this.loadInto(this.handler, this.createResumeRequest() ?? request);
    } catch (error) {
      if (turn !== this.turn) return;
      if (!(error instanceof VideoFailure)) {
        this.fail({ type: ErrorTypes.TOTAL_FAILURE, message: errorToString(error) });
      }
      throw error;
    }
  }

  /** Lets go of the video, and of all that is known about it. */
  unload() {
    this.standIn();
    this.cover = undefined;
    this.turn = {};
    this.mediaInfo = undefined;
    this.place.reset();
    this.hasFailed = false;
  }

  /** The video as the viewer wants it by now, for whatever plays it next. */
  createResumeRequest(): LoadRequest | undefined {
    const isAtRest = this.standing.isPaused || this.standing.hasEnded;
    const autoplay = isAtRest ? AutoplayOptions.NO : AutoplayOptions.YES;
    return this.mediaInfo && { ...this.mediaInfo, autoplay, startFrom: this.place.getStart() };
  }

  private async findHandlerFor(source: Source) {
    const { url, contentType } = await this.sources.prepare(source);
    const type = contentType ?? (await detectContentType(url, this.player.getConfig()));
    return findHandler(this.getHandlers(), type);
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
    const { player } = this;
    this.settle();
    if (isFallbackHandler(this.handler)) return;
    player.emit(EventTypes.HANDLER_DESTROYING);
    if (this.handler.getElement()) player.emit(EventTypes.HANDLER_ELEMENT_DESTROYING);
    this.handlerEnds.next();
    this.handler.destroy();
    this.handler = new FallbackHandler(player);
    player.emit(EventTypes.LEVEL_CHANGE, this.handler.readLevels());
    player.emit(EventTypes.AUDIO_TRACK_CHANGE, { audioTracks: [] });
    player.emit(EventTypes.TEXT_TRACK_CHANGE, { textTracks: [] });
    this.speed.tell();
  }

  private takeOver(handler: HandlerBase) {
    const { place, player, speed, volume } = this;
    this.handler = handler;
    const bandwidthUsage = player.getCurrentBandwidthUsage();
    if (bandwidthUsage !== handler.getCurrentBandwidthUsage()) {
      handler.setCurrentBandwidthUsage(bandwidthUsage);
    }
    const listen = <Payload>(stream: Observable<Payload>, listener: (payload: Payload) => void) =>
      void stream.pipe(takeUntil(this.handlerEnds)).subscribe(listener);
    listen(handler.onElementCreated, () => {
      volume.applyTo(handler);
      speed.apply();
      player.emit(EventTypes.HANDLER_ELEMENT_CREATED, { handler });
    });
    // By the time that it tells, the viewer may have chosen again.
    listen(merge(handler.onPlay, handler.onPause), () => {
      if (this.cover) return;
      if (handler.getIsPaused()) this.tellPause();
      else this.tellPlay();
    });
    listen(merge(handler.onSeeking, handler.onTimeUpdate), () => place.remember());
    listen(handler.onTimeUpdate, () => speed.stayBehindLive());
    for (const [stream, type] of Object.entries(reports)) {
      const reported = handler[stream as keyof typeof reports] as Observable<never>;
      listen(reported, (payload) => {
        if (!this.standing.isPaused || !movements.includes(type)) player.emit(type, payload);
      });
    }
    listen(handler.onRateChange, () => speed.tell());
    listen(handler.onVolumeChange, (change) => volume.change(change));
    listen(handler.onDurationChange, (change) => {
      const seekableRange = player.getSeekableRange();
      const seekableDuration = seekableRange.end - seekableRange.start;
      player.emit(EventTypes.DURATION_CHANGE, { ...change, seekableRange, seekableDuration });
    });
    // The picture is there by then, whatever the engine understands by "ready".
    const whenLoaded = handler.onReady.pipe(
      switchMap(({ isReady }) => {
        if (!isReady) return EMPTY;
        return this.standing.hasLoaded ? of(undefined) : handler.onLoadedData.pipe(take(1));
      }),
    );
    listen(whenLoaded, () => player.emit(EventTypes.READY));
    listen(handler.onReady, ({ isReady }) => {
      if (isReady) for (const choose of this.choices.values()) choose();
    });
    listen(handler.onError, this.fail);
    player.emit(EventTypes.HANDLER_CREATED, { handler });
  }

  /** Notes how far the video has come. */
  follow(type: keyof PlayerEvents) {
    this.standing = standingAfter(this.standing, type);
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
    this.player.emit(EventTypes.ERROR, error);
  };

  /** Takes back what a video has told that does not go on. */
  private settle() {
    if (this.standing.isSeeking) this.player.emit(EventTypes.SEEKED);
    if (this.handler.getIsPictureInPictureActive()) {
      this.player.emit(EventTypes.PICTURE_IN_PICTURE_CHANGE, { isPictureInPictureActive: false });
    }
    this.tellPause();
  }

  /** At once, as the viewer wants it: the handler may have nothing to play yet, and tells it later. */
  private tellPlay() {
    if (!this.standing.isPaused) return;
    this.player.emit(EventTypes.PLAY);
    if (!this.standing.hasLoaded) this.player.emit(EventTypes.WAITING);
  }
  private tellPause() {
    const { isPaused, isWaiting } = this.standing;
    if (!isPaused || isWaiting) this.player.emit(EventTypes.PAUSE);
  }

  /** Now, and each time that the video has to begin anew. */
  choose(what: string, choose: () => void) {
    this.choices.set(what, choose);
    choose();
  }

  async play() {
    const request = this.createResumeRequest();
    if (!request) return;
    if (this.hasFailed) {
      // Another failure is told as an event.
      return this.reload({ ...request, autoplay: AutoplayOptions.YES }).catch(noop);
    }
    this.tellPlay();
    await this.getPlayable().play();
  }
  pause() {
    this.getPlayable().pause();
    this.tellPause();
  }
  /** The video waits under it, and the viewer plays and pauses that in its place. */
  interruptWith(cover?: Playable) {
    this.cover = cover;
    if (cover) this.handler.pause();
  }
  private getPlayable = () => this.cover ?? this.handler;
}
