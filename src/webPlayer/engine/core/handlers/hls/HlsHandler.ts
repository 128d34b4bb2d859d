import { ErrorTypes as EngineErrors, type ErrorData, ErrorDetails, Events } from 'hls.js';
import { EMPTY, fromEvent, merge, Subject, switchMap } from 'rxjs';
import { isMissing, isWaitingFor } from '../../../../../platform/player/missingSegments';
import {
  type ErrorType,
  ErrorTypes,
  ReadyStates,
  TextTrackKinds,
  TextTrackModes,
} from '../../constants';
import { AUTO_LEVEL, createLevels } from '../../levels';
import { observeChanges } from '../../observeChanges';
import type { Player } from '../../Player';
import type { LoadRequest, TimeRange, VideoLevel } from '../../types';
import { HtmlVideoHandlerBase } from '../HtmlVideoHandlerBase';
import { canPlayHls } from './canPlayHls';
import { HlsAudioTrackController } from './HlsAudioTrackController';
import { HLS_HANDLER_ID } from './identity';
import { LimitedHls } from './LimitedHls';
import { createLicenceConfig } from './licences';
import { limitRequests } from './limitRequests';

/** Delay after an error before hls.js continues to load the stream. */
const RETRY_DELAY_MS = 1000;

function getErrorType({ type, details }: ErrorData): ErrorType {
  if (details.startsWith('manifest')) return ErrorTypes.TOTAL_FAILURE;
  // Treat an unreadable segment like a missing one: some servers send an error page in its place.
  const isMissing =
    type === EngineErrors.NETWORK_ERROR || details === ErrorDetails.FRAG_PARSING_ERROR;
  return isMissing ? ErrorTypes.SOURCE_ERROR : ErrorTypes.UNKNOWN;
}

/** Plays HLS with hls.js, in browsers that support Media Source Extensions. */
export class HlsHandler extends HtmlVideoHandlerBase<LimitedHls> {
  static readonly canPlayType = canPlayHls;

  private readonly hls: LimitedHls;
  /** Whether hls.js will continue to load after a delay. */
  private isRetrying = false;
  /**
   * Emits when the viewer selects a quality. hls.js reports only selections that change the current
   * quality.
   */
  private readonly levelSelected = new Subject<void>();

  constructor(player: Player) {
    super('HLS', HLS_HANDLER_ID, player);
    const { capLevelToPlayerSize, defaultBandwidthEstimate, requestLimiter } = player.getConfig();
    this.hls = new LimitedHls(
      { capLevelToPlayerSize, abrEwmaDefaultEstimate: defaultBandwidthEstimate },
      () => this.getMaxBandwidth(),
    );
    limitRequests(this.hls, requestLimiter);
    const { localization } = player.getServices();
    this.audioTrackController = new HlsAudioTrackController(this.hls, localization);
    this.hls.on(Events.ERROR, (_, error) => this.handleError(error));
    this.configureEvents();
    this.disableEmbeddedCaptions();
    this.init();
  }

  protected override configureEvents() {
    super.configureEvents();
    const { LEVEL_SWITCHING, LEVELS_UPDATED, MANIFEST_PARSED } = Events;
    const levelChanges = this.hls.when(MANIFEST_PARSED, LEVELS_UPDATED, LEVEL_SWITCHING);
    this.onLevelChange = observeChanges(merge(levelChanges, this.levelSelected), () =>
      this.readLevels(),
    );
  }

  protected override whenLiveWindowMoves() {
    return this.hls.when(Events.LEVEL_UPDATED);
  }

  /**
   * Disables the text tracks that hls.js adds for captions inside the video. hls.js activates these
   * tracks although the viewer hasn't selected them.
   */
  private disableEmbeddedCaptions() {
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
    Object.assign(hls.config, createLicenceConfig(drm));
    hls.once(Events.MANIFEST_PARSED, () => {
      // Ignore the stream's default subtitles: the viewer decides whether captions are shown.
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

  /**
   * Starts loading at the requested start position, if there is one. Does nothing before a playlist has
   * loaded, because a start date can't be converted to seconds until then. Returns whether loading has
   * started.
   */
  protected override seekToStart() {
    const element = this.getElement();
    const time = this.positionToTime(this.getStartPositionFromMediaInfo() ?? Number.NaN);
    if (!element || !this.hls.latestLevelDetails || Number.isNaN(time)) return false;
    const startTime = this.clampToSeekableRange(time);
    // Also set the current time of the video element, because `nudge` skips forwards or backwards from
    // this time.
    element.currentTime = startTime;
    this.hls.startLoad(startTime);
    return true;
  }

  override async seekTo(position: number | Date) {
    // Wait until the video can be played: hls.js would never start if it had to seek while it loads the
    // first segment.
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

  /**
   * Handles fatal errors of hls.js, which recovers from other errors itself. If a part of the stream
   * can't be loaded, the handler retries after a delay until `reportIfStalled` reports an error. After
   * all other fatal errors, the handler gives up at once.
   */
  private handleError(error: ErrorData) {
    if (!error.fatal) return;
    const playerError = { type: getErrorType(error), message: error.error.message };
    if (playerError.type !== ErrorTypes.SOURCE_ERROR || this.hls.levels.length === 0) {
      this.giveUp(playerError);
    } else {
      this.reportIfStalled(playerError);
      // Video and audio often fail at the same moment. hls.js could hang if it continued twice.
      if (this.isRetrying) return;
      this.isRetrying = true;
      setTimeout(() => {
        this.isRetrying = false;
        if (this.isDestroying || this.hasGivenUp) return;
        this.skipMissingSegment(error);
        this.resumeLoading();
      }, RETRY_DELAY_MS);
    }
  }

  /** Seeks to the end of a missing segment if the video waits for it. In live streams, hls.js does so itself. */
  private skipMissingSegment({ details, frag, response }: ErrorData) {
    const element = this.getElement();
    if (!element || !frag || frag.type === 'subtitle' || this.getIsLive()) return;
    if (details !== ErrorDetails.FRAG_LOAD_ERROR || !isMissing(response?.code)) return;
    // Seek a little further, because the browser rounds the time.
    if (isWaitingFor(frag, element)) element.currentTime = frag.end + 0.1;
  }

  /**
   * Continues to load at the viewer's position. Without a position, hls.js would move a live stream to
   * the live edge. Calls `startLoad` only once: a second call would cancel the segments that the first
   * one has requested, and hls.js may then stop loading.
   */
  private resumeLoading() {
    const { hls } = this;
    if (this.getReadyState() > ReadyStates.HAVE_NOTHING) {
      hls.startLoad(this.getCurrentTime(), true);
      return;
    }
    // Select the quality of a film's first segment now, if hls.js knows it. Otherwise, hls.js first requests the
    // playlist of the quality that it selected after the error. When this playlist arrives, hls.js cancels the first
    // segment and may stop loading.
    if (!this.getIsLive() && hls.startLevel >= 0) hls.nextLoadLevel = hls.startLevel;
    if (!this.seekToStart()) hls.startLoad(hls.startPosition);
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
  /**
   * Returns the range in which the viewer can seek. In live streams, the range ends some seconds before
   * the latest segment, so that playback doesn't stall.
   */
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
    return createLevels(this.hls.levels.map((level, id) => ({ ...level, id })));
  }
  override getCurrentLevel(): VideoLevel {
    const { manualLevel } = this.hls;
    return this.getLevels().find(({ id }) => id === manualLevel) ?? AUTO_LEVEL;
  }
  override setCurrentLevel({ id }: VideoLevel) {
    this.hls.nextLevel = id;
    this.levelSelected.next();
  }
  /** Returns the number of servers that offer the same qualities. */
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
