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
import { changesOf } from '../changesOf';
import { CanPlaySource, ReadyStates } from '../constants';
import { HandlerBase } from '../handlers/HandlerBase';
import type { Player } from '../Player';
import { detectContentType } from '../source/contentType';
import type { LoadRequest, PlayerTextTrack, TimeRange } from '../types';
import type {
  CastScript,
  CastSession,
  ChromecastBreak,
  RemotePlayer,
  RemotePlayerController,
} from './castScript';
import { createCastRequest } from './createCastRequest';

const CHROMECAST_HANDLER_ID = 'chromecast';

interface ChromecastConfig {
  script: CastScript;
  session: CastSession;
  /** The captions that the viewer has chosen. */
  textTrack?: PlayerTextTrack;
}

const atRest: RemotePlayer = {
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

/** Lets a receiver play, and tells what it does. */
export class ChromecastHandler extends HandlerBase<RemotePlayer> {
  /** The receiver finds out by itself. */
  static canPlayType = () => CanPlaySource.PROBABLY;

  /** The receiver is not asked before it has the video: it would tell of the one before. */
  private remote = { ...atRest };
  private controller?: RemotePlayerController;
  private readonly connected = new Subject<RemotePlayerController>();
  private readonly ended = new Subject<void>();
  private readonly changes: Observable<unknown>;
  /** It stays so when the receiver is left. */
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
    const { ANY_CHANGE } = config.script.RemotePlayerEventType;
    this.changes = this.connected.pipe(
      switchMap((controller) =>
        fromEventPattern(
          (listener) => controller.addEventListener(ANY_CHANGE, listener),
          (listener) => controller.removeEventListener(ANY_CHANGE, listener),
        ).pipe(startWith(undefined)),
      ),
      takeUntil(this.ended),
      share(),
    );

    const { PlayerState, IdleReason } = config.script.media;
    const isFinished = () => config.session.getMediaSession()?.idleReason === IdleReason.FINISHED;
    this.onPlay = this.whenState(PlayerState.PLAYING);
    this.onPlaying = this.whenState(PlayerState.PLAYING);
    this.onPause = this.whenState(PlayerState.PAUSED);
    this.onWaiting = this.whenState(PlayerState.BUFFERING);
    this.onEnded = this.whenState(PlayerState.IDLE).pipe(filter(isFinished));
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
    this.onIsSkippableStateChange = this.when(() => {
      const { currentBreakClipTime, whenSkippable } = this.remote;
      const seen = currentBreakClipTime ?? 0;
      return {
        isAdSkippable: whenSkippable != null && whenSkippable >= 0 && seen >= whenSkippable,
      };
    });
  }

  private when<Value>(read: () => Value): Observable<Value> {
    return changesOf(this.changes, read);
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
    const { session, script, textTrack } = this.config;
    const source = await this.resolveSource(request.source);
    const contentType =
      source.contentType ?? (await detectContentType(source.url, this.getPlayer().getConfig()));
    // The receiver may have been asked for the next video by now.
    if (this.isDestroying) return;
    const media = { ...source, contentType, textTracks: this.getExternalTextTracks(source) };
    await session.loadMedia(createCastRequest(script.media, media, request, textTrack));
    this.remote = new script.RemotePlayer();
    this.controller = new script.RemotePlayerController(this.remote);
    if (this.isDestroying) return this.controller.stop();
    this.onLoadedData.next(undefined);
    this.readySource.next({ isReady: true });
    this.connected.next(this.controller);
    const { startFrom } = request;
    if (startFrom instanceof Date && this.getStartDate()) await this.seekTo(startFrom);
  }

  override destroy() {
    this.ended.next();
    // The next video may never come, and nobody could pause this one any more.
    this.controller?.stop();
    super.destroy();
  }

  override async play() {
    if (this.getIsPaused()) this.controller?.playOrPause();
  }
  override pause() {
    if (!this.getIsPaused()) this.controller?.playOrPause();
  }
  override async seekTo(position: number | Date) {
    this.remote.currentTime = this.positionToTime(position);
    this.controller?.seek();
  }

  /** Once the receiver is left, only what was saved tells where it was. */
  private getLastState() {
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
    this.isLive ||= Boolean(this.remote.liveSeekableRange);
    return this.isLive;
  }
  override getSeekableRange(): TimeRange {
    const { start, end } = this.remote.liveSeekableRange ?? { start: 0, end: this.remote.duration };
    return { start, end };
  }

  getBreaks = (): ChromecastBreak[] => this.remote.mediaInfo?.breaks ?? [];
  getIsPlayingBreak = () => this.remote.isPlayingBreak;
  private getClickThroughUrl() {
    const { breakClipId, isPlayingBreak, mediaInfo } = this.remote;
    const clip = mediaInfo?.breakClips?.find(({ id }) => id === breakClipId);
    return (isPlayingBreak && clip?.clickThroughUrl) || undefined;
  }
}

export const isChromecastHandler = (handler: HandlerBase): handler is ChromecastHandler =>
  handler.getId() === CHROMECAST_HANDLER_ID;
