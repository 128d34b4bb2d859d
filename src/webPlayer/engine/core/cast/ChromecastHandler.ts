/*
 * Controls a video on a cast receiver and translates the receiver's state into the events and
 * getters of a player handler. `load()` sends the video to the receiver, then creates a remote
 * player and its controller, and announces the controller. From then on, each change that the
 * controller reports makes the observables read `remote` again. Commands go the other way, through
 * the controller. `destroy()` ends the observation first and then stops the receiver.
 */
import {
  BehaviorSubject,
  filter,
  fromEventPattern,
  map,
  type Observable,
  Subject,
  share,
  startWith,
  switchMap,
  takeUntil,
} from 'rxjs';
import { CanPlaySource, ReadyStates } from '../constants';
import { HandlerBase } from '../handlers/HandlerBase';
import { observeChanges } from '../observeChanges';
import type { Player } from '../Player';
import { detectContentType } from '../source/contentType';
import type { LoadRequest, PlayerTextTrack, TimeRange } from '../types';
import type {
  CastSdk,
  CastSession,
  ChromecastBreak,
  RemotePlayer,
  RemotePlayerController,
} from './castSdk';
import { createCastRequest } from './createCastRequest';

/**
 * Must differ from the ids of other handlers, because `isChromecastHandler` relies on it alone.
 */
const CHROMECAST_HANDLER_ID = 'chromecast';

interface ChromecastConfig {
  sdk: CastSdk;
  session: CastSession;
  /** The text track that was shown when casting began. */
  textTrack?: PlayerTextTrack;
}

/**
 * State before the receiver has loaded the video. Each handler works on a copy, since `seekTo()`
 * writes to `remote` even before there is a controller.
 */
const initialState: RemotePlayer = {
  isPaused: true,
  playerState: null,
  currentTime: 0,
  duration: 0,
  mediaInfo: null,
  isPlayingBreak: false,
  breakClipId: null,
  currentBreakClipTime: null,
  savedPlayerState: null,
};

/** Plays videos on a cast receiver, and reports the receiver's state. */
export class ChromecastHandler extends HandlerBase<RemotePlayer> {
  /** Accepts every source: only the receiver knows what it can play. */
  static canPlayType = () => CanPlaySource.PROBABLY;

  /**
   * The receiver's state. Updated only after the receiver has loaded the video: before that, it would
   * be the state of the previous video.
   */
  private remote = { ...initialState };
  /**
   * Undefined until the receiver has loaded the video. Until then, play and pause have no effect.
   */
  private controller?: RemotePlayerController;
  private readonly controllerReady = new Subject<RemotePlayerController>();
  private readonly destroyed = new Subject<void>();
  private readonly remoteChanges: Observable<unknown>;
  /** Whether the video is live. Stays true after the receiver has disconnected. */
  private isLive = false;
  private readonly readySource = new BehaviorSubject({ isReady: false });

  override onReady = this.readySource.asObservable();
  override onLoadStart = new Subject<undefined>();
  override onLoadedData = new Subject<undefined>();
  readonly onBreaksChange;
  readonly onIsPlayingBreakChange;
  readonly onIsPlayingClickableBreakChange;
  readonly onIsSkippableStateChange;

  constructor(
    player: Player,
    private readonly config: ChromecastConfig,
  ) {
    super('Chromecast', CHROMECAST_HANDLER_ID, player);
    const { ANY_CHANGE } = config.sdk.RemotePlayerEventType;
    // `share` lets all events use one listener on the controller, and `startWith` triggers a first
    // reading as soon as there is a controller. `controllerReady` doesn't replay its value, so
    // something must have subscribed before `load()` emits it.
    this.remoteChanges = this.controllerReady.pipe(
      switchMap((controller) =>
        fromEventPattern(
          (listener) => controller.addEventListener(ANY_CHANGE, listener),
          (listener) => controller.removeEventListener(ANY_CHANGE, listener),
        ).pipe(startWith(undefined)),
      ),
      takeUntil(this.destroyed),
      share(),
    );

    const { PlayerState, IdleReason } = config.sdk.media;
    // The receiver also becomes idle when a video is stopped or fails. Only this reason means that
    // it was played to the end.
    const isFinished = () => config.session.getMediaSession()?.idleReason === IdleReason.FINISHED;
    this.onPlay = this.whenState(PlayerState.PLAYING);
    this.onPlaying = this.whenState(PlayerState.PLAYING);
    this.onPause = this.whenState(PlayerState.PAUSED);
    this.onWaiting = this.whenState(PlayerState.BUFFERING);
    this.onEnded = this.whenState(PlayerState.IDLE).pipe(filter(isFinished));
    // The time only serves to detect a change. Listeners get no value with the event.
    this.onTimeUpdate = this.when(() => this.remote.currentTime).pipe(map(() => undefined));
    this.onDurationChange = this.when(() => ({
      canDvr: this.getCanDvr(),
      duration: this.getDuration(),
      isLive: this.getIsLive(),
      seekableDuration: this.getSeekableDuration(),
      seekableRange: this.getSeekableRange(),
    }));
    this.onBreaksChange = this.when(() => ({ breaks: this.getBreaks() }));
    this.onIsPlayingBreakChange = this.when(() => ({ isPlayingBreak: this.getIsPlayingBreak() }));
    this.onIsPlayingClickableBreakChange = this.when(() => {
      const clickThroughUrl = this.getClickThroughUrl();
      return { isPlayingClickableBreak: clickThroughUrl !== undefined, clickThroughUrl };
    });
    // With `whenSkippable` 5, the ad can be skipped from second 5 of the clip. A missing or
    // negative value means that it can't be skipped, and a missing clip time counts as 0.
    this.onIsSkippableStateChange = this.when(() => {
      const { currentBreakClipTime, whenSkippable } = this.remote;
      const watchedSeconds = currentBreakClipTime ?? 0;
      return {
        isAdSkippable:
          whenSkippable != null && whenSkippable >= 0 && watchedSeconds >= whenSkippable,
      };
    });
  }

  /**
   * `read` must access `this.remote` anew on each call, because `load()` replaces that object.
   */
  private when<Value>(read: () => Value): Observable<Value> {
    return observeChanges(this.remoteChanges, read);
  }

  private whenState(state: string): Observable<undefined> {
    return this.when(() => this.remote.playerState).pipe(
      filter((current) => current === state),
      map(() => undefined),
    );
  }

  override getEngine() {
    return this.remote;
  }

  override async load(request: LoadRequest) {
    await super.load(request);
    this.onLoadStart.next(undefined);
    const { session, sdk, textTrack } = this.config;
    const source = await this.resolveSource(request.source);
    const contentType =
      source.contentType ?? (await detectContentType(source.url, this.getPlayer().getConfig()));
    // Stop if the handler has been destroyed: the receiver may already be loading the next video.
    if (this.isDestroying) return;
    // The content type and the text tracks come after the spread so that they replace those of the
    // source.
    const media = { ...source, contentType, textTracks: this.getExternalTextTracks(source) };
    await session.loadMedia(createCastRequest(sdk.media, media, request, textTrack));
    this.remote = new sdk.RemotePlayer();
    this.controller = new sdk.RemotePlayerController(this.remote);
    // The handler may have been destroyed while the receiver was loading. `destroy()` had no
    // controller for this video then, so the receiver has to be stopped here.
    if (this.isDestroying) return this.controller.stop();
    this.onLoadedData.next(undefined);
    // Set this before the controller is announced: that triggers the first readings at once, and
    // they should find the handler ready.
    this.readySource.next({ isReady: true });
    this.controllerReady.next(this.controller);
    const { startFrom } = request;
    // A date can be converted to a position only now, when the receiver has reported the start
    // time of the stream. Without a start time, the date is ignored here.
    if (startFrom instanceof Date && this.getStartDate()) await this.seekTo(startFrom);
  }

  override destroy() {
    // End the observation before stopping the receiver, so that the stop isn't reported as an
    // event of the video.
    this.destroyed.next();
    // Stop the Chromecast receiver even if another video follows. If that video failed to load, the
    // receiver would keep playing the previous video, and the viewer couldn't pause it any more.
    this.controller?.stop();
    super.destroy();
  }

  override async play() {
    // The controller can only toggle. Without this check, `play()` would pause a video that is
    // already playing.
    if (this.getIsPaused()) this.controller?.playOrPause();
  }
  override pause() {
    if (!this.getIsPaused()) this.controller?.playOrPause();
  }
  override async seekTo(position: number | Date) {
    // `seek()` takes no argument but reads the target from `remote.currentTime`, so this
    // assignment has to come first.
    this.remote.currentTime = this.positionToTime(position);
    this.controller?.seek();
  }

  /**
   * Returns the current state of the cast receiver or, if the receiver has disconnected, its last known
   * state.
   */
  private getLastState() {
    // The position, the pause state and the start date are read through this method, so that they
    // are still available when playback returns to the device.
    return this.remote.savedPlayerState ?? this.remote;
  }
  override getIsPaused() {
    return this.getLastState().isPaused;
  }
  override getCurrentTime() {
    return this.getLastState().currentTime;
  }
  override getStartDate() {
    const start = this.getLastState().mediaInfo?.startAbsoluteTime;
    // The receiver counts in seconds, `Date` in milliseconds.
    return start ? new Date(start * 1000) : undefined;
  }
  override getReadyState() {
    const { isReady } = this.readySource.value;
    return isReady ? ReadyStates.HAVE_ENOUGH_DATA : ReadyStates.HAVE_NOTHING;
  }
  override getDuration() {
    return this.getIsLive() ? Number.POSITIVE_INFINITY : this.remote.duration;
  }
  override getIsLive() {
    // The live range may be gone after a disconnection, so a video once recognized as live remains
    // so. `getDuration()` depends on this, too.
    this.isLive ||= Boolean(this.remote.liveSeekableRange);
    return this.isLive;
  }
  override getSeekableRange(): TimeRange {
    // A video that isn't live can be sought from 0 to its duration, which is 0 until the receiver
    // has loaded it.
    const { start, end } = this.remote.liveSeekableRange ?? { start: 0, end: this.remote.duration };
    return { start, end };
  }

  getBreaks = (): ChromecastBreak[] => this.remote.mediaInfo?.breaks ?? [];
  getIsPlayingBreak = () => this.remote.isPlayingBreak;
  private getClickThroughUrl() {
    const { breakClipId, isPlayingBreak, mediaInfo } = this.remote;
    const clip = mediaInfo?.breakClips?.find(({ id }) => id === breakClipId);
    // `||` also turns `false` and an empty URL into undefined, the one value that
    // `onIsPlayingClickableBreakChange` treats as not clickable.
    return (isPlayingBreak && clip?.clickThroughUrl) || undefined;
  }
}

export const isChromecastHandler = (handler: HandlerBase): handler is ChromecastHandler =>
  handler.getId() === CHROMECAST_HANDLER_ID;
