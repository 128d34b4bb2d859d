import { ErrorTypes as EngineErrors, type ErrorData, ErrorDetails, Events } from 'hls.js';
import { EMPTY, fromEvent, merge, Subject, switchMap } from 'rxjs';
import { changesOf } from '../../changesOf';
import { type ErrorType, ErrorTypes, TextTrackKinds, TextTrackModes } from '../../constants';
import { AUTO_LEVEL, levelsFrom } from '../../levels';
import type { Player } from '../../Player';
import type { LoadRequest, TimeRange, VideoLevel } from '../../types';
import { HtmlVideoHandlerBase } from '../HtmlVideoHandlerBase';
import { canPlayHls } from './canPlayHls';
import { HlsAudioTrackController } from './HlsAudioTrackController';
import { HLS_HANDLER_ID } from './identity';
import { LimitedHls } from './LimitedHls';
import { licencesFrom } from './licences';

/** In milliseconds, until a part of the stream is asked for again. */
const RETRY_DELAY = 1000;

function typeOf({ type, details }: ErrorData): ErrorType {
  if (details.startsWith('manifest')) return ErrorTypes.TOTAL_FAILURE;
  // What comes in place of a segment may be the page of a server in trouble.
  const isMissing =
    type === EngineErrors.NETWORK_ERROR || details === ErrorDetails.FRAG_PARSING_ERROR;
  return isMissing ? ErrorTypes.SOURCE_ERROR : ErrorTypes.UNKNOWN;
}

/** Plays HLS where the page may feed the picture itself. */
export class HlsHandler extends HtmlVideoHandlerBase<LimitedHls> {
  static readonly canPlayType = canPlayHls;

  private readonly hls: LimitedHls;
  /** The engine is silent about a choice that does not change the picture. */
  private readonly levelChosen = new Subject<void>();

  constructor(player: Player) {
    super('HLS', HLS_HANDLER_ID, player);
    const { capLevelToPlayerSize, defaultBandwidthEstimate } = player.getConfig();
    this.hls = new LimitedHls(
      { capLevelToPlayerSize, abrEwmaDefaultEstimate: defaultBandwidthEstimate },
      () => this.getMaxBandwidth(),
    );
    const { localization } = player.getServices();
    this.audioTrackController = new HlsAudioTrackController(this.hls, localization);
    this.hls.on(Events.ERROR, (_, error) => this.handleError(error));
    this.configureEvents();
    this.keepCaptionsOff();
    this.init();
  }

  protected override configureEvents() {
    super.configureEvents();
    const { LEVEL_SWITCHING, LEVELS_UPDATED, MANIFEST_PARSED } = Events;
    const moments = this.hls.told(MANIFEST_PARSED, LEVELS_UPDATED, LEVEL_SWITCHING);
    this.onLevelChange = changesOf(merge(moments, this.levelChosen), () => this.readLevels());
  }

  protected override whenLiveWindowMoves() {
    return this.hls.told(Events.LEVEL_UPDATED);
  }

  /** Texts within the picture come as a track that is switched on, though nobody has chosen it. */
  private keepCaptionsOff() {
    const added = this.elementSource.pipe(
      switchMap((element) =>
        element ? fromEvent<TrackEvent>(element.textTracks, 'addtrack') : EMPTY,
      ),
    );
    added.subscribe(({ track }) => {
      if (track?.mode === TextTrackModes.HIDDEN && track.kind === TextTrackKinds.CAPTIONS) {
        track.mode = TextTrackModes.DISABLED;
      }
    });
  }

  override getEngine() {
    return this.hls;
  }

  override async load(request: LoadRequest) {
    await super.load(request);
    const { url, drm } = await this.resolveSource(request.source);
    const element = this.getElement();
    if (!element) return;
    const { hls } = this;
    Object.assign(hls.config, licencesFrom(drm));
    hls.once(Events.MANIFEST_PARSED, () => {
      // Captions are the viewer's choice, not the stream's.
      hls.subtitleTrack = -1;
    });
    hls.once(Events.AUDIO_TRACKS_UPDATED, () => {
      if (this.hasInitialAudioTrackSelection()) this.selectInitialAudioTrack();
    });
    hls.once(Events.LEVEL_UPDATED, () => this.seekToStart());
    hls.attachMedia(element);
    hls.loadSource(url);
    await this.whenMetadataIsKnown();
    this.readySource.next({ isReady: true });
  }

  /** Only a playlist tells where a date is. The engine has asked for no picture by then. */
  protected override seekToStart() {
    const element = this.getElement();
    const time = this.positionToTime(this.getStartPositionFromMediaInfo() ?? Number.NaN);
    if (!element || !this.hls.latestLevelDetails || Number.isNaN(time)) return;
    const begin = this.clampToSeekableRange(time);
    // The viewer may go on from there before the picture comes.
    element.currentTime = begin;
    this.hls.startLoad(begin);
  }

  override async seekTo(position: number | Date) {
    // Sent elsewhere while it asks for its first piece, the engine would never begin.
    if (this.hls.latestLevelDetails) await this.whenReady();
    await super.seekTo(position);
  }

  override reset() {
    this.hls.stopLoad();
    this.hls.detachMedia();
    super.reset();
  }

  override destroy() {
    this.startDestroying();
    this.hls.destroy();
    super.destroy();
  }

  /** What the engine gets over by itself is no error. */
  private handleError(error: ErrorData) {
    if (!error.fatal) return;
    const told = { type: typeOf(error), message: error.error.message };
    if (told.type !== ErrorTypes.SOURCE_ERROR || this.hls.levels.length === 0) {
      this.giveUp(told);
    } else {
      this.reportIfStalled(told);
      setTimeout(() => {
        if (!this.isDestroying && !this.hasGivenUp) this.hls.startLoad();
      }, RETRY_DELAY);
    }
  }

  protected override stopLoading() {
    this.hls.stopLoad();
  }

  override getSourceUrl() {
    return this.hls.url ?? undefined;
  }

  override getIsLive() {
    return this.hls.latestLevelDetails?.live ?? false;
  }
  /** A live stream ends where enough of it is there to go on without a break. */
  override getSeekableRange(): TimeRange {
    const { latestLevelDetails: details, liveSyncPosition } = this.hls;
    if (!details) return super.getSeekableRange();
    const { fragmentStart: start, edge, live } = details;
    return { start, end: (live && liveSyncPosition) || edge };
  }
  override getStartDate() {
    const [first] = this.hls.latestLevelDetails?.fragments ?? [];
    return first?.programDateTime
      ? new Date(first.programDateTime - first.start * 1000)
      : undefined;
  }
  override getTargetDuration() {
    return this.hls.latestLevelDetails?.targetduration ?? super.getTargetDuration();
  }

  override getLevels(): VideoLevel[] {
    return levelsFrom(this.hls.levels.map((level, id) => ({ ...level, id })));
  }
  override getCurrentLevel(): VideoLevel {
    const { manualLevel } = this.hls;
    return this.getLevels().find(({ id }) => id === manualLevel) ?? AUTO_LEVEL;
  }
  override setCurrentLevel({ id }: VideoLevel) {
    this.hls.nextLevel = id;
    this.levelChosen.next();
  }
  /** A playlist may name the same levels several times, each time on another server. */
  override getLevelVariants(): number {
    return Math.max(this.hls.pathways.length, 1);
  }
  override getCurrentLevelVariant(): number {
    return Math.max(this.hls.pathways.indexOf(this.hls.loadLevelObj?.pathwayId ?? ''), 0);
  }
  override setCurrentLevelVariant(index: number) {
    const { pathways } = this.hls;
    const chosen = pathways[index];
    if (!chosen) throw new Error('Invalid level variant!');
    this.hls.pathwayPriority = [chosen, ...pathways];
  }
  override getFrameRate(): number | undefined {
    return this.hls.loadLevelObj?.frameRate || undefined;
  }
}
