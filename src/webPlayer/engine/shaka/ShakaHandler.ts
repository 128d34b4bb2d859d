import { debounceTime, filter, fromEvent } from 'rxjs';
import { noop } from '../../../foundation/values';
import { limitRequests } from '../../../platform/player/limitRequests';
import { seekVideo } from '../../../platform/player/seekVideo';
import { type BandwidthUsage, ErrorTypes, ReadyStates } from '../core/constants';
import { HtmlVideoHandlerBase } from '../core/handlers/HtmlVideoHandlerBase';
import { AUTO_LEVEL } from '../core/levels';
import { type DeepPartial, mergeAll } from '../core/merge';
import { observeChanges } from '../core/observeChanges';
import type { Player } from '../core/Player';
import type { LoadRequest, ResolvedSource, TimeRange, VideoLevel } from '../core/types';
import { canPlayType } from './canPlayType';
import { createConfig, type ShakaHandlerOptions } from './config';
import {
  createEngine,
  type Engine,
  type EngineError,
  type EngineSettings,
  rejectNonMedia,
  reloadCaptions,
  TextDisplayer,
} from './engine';
import { isCancelled, isDrmError, isFatal, toPlayerError } from './errors';
import { SHAKA_HANDLER_ID } from './identity';
import { isNetworkError, NetworkErrorMonitor } from './NetworkErrorMonitor';
import { ShakaAudioTrackController } from './ShakaAudioTrackController';
import { ShakaDrm } from './ShakaDrm';
import { ShakaEvents } from './ShakaEvents';
import { ShakaLevels } from './ShakaLevels';

/** Delay before failed segments are requested again, in seconds. */
const RETRY_DELAY_SECONDS = 1;

/** Delay before failed captions are requested again, in milliseconds. */
const CAPTION_RETRY_DELAY_MS = 2000;

interface FailedDownload {
  request: { contentType?: string };
}

/** Plays DASH streams with Shaka Player. An alternative to `DashHandler`. */
export class ShakaHandler extends HtmlVideoHandlerBase<Engine> {
  static canPlayType = canPlayType;

  private readonly engine = createEngine();
  private readonly options: ShakaHandlerOptions;
  private readonly drm: ShakaDrm;
  private readonly networkErrors = new NetworkErrorMonitor(this.engine);
  private readonly levels: ShakaLevels;
  private readonly logger;
  private source?: ResolvedSource;
  private failedKeySystem?: string;

  constructor(player: Player, options?: DeepPartial<ShakaHandlerOptions>) {
    super('Shaka', SHAKA_HANDLER_ID, player);
    const { engine } = this;
    const config = player.getConfig();
    const { localization, log } = player.getServices();
    const { createLogger } = log;
    this.options = createConfig(options);
    const shakaConfig = mergeAll<DeepPartial<EngineSettings>>(
      {
        abr: {
          defaultBandwidthEstimate: config.defaultBandwidthEstimate,
          restrictToElementSize: config.capLevelToPlayerSize,
        },
        streaming: { failureCallback: this.retryFailedRequests },
        textDisplayFactory: (engine) => new TextDisplayer(engine),
      },
      this.options.shakaConfig,
    );
    engine.configure(shakaConfig);
    rejectNonMedia(engine);
    limitRequests(engine, config.requestLimiter);
    this.logger = createLogger('ShakaHandler');
    this.drm = new ShakaDrm({ config: config.drm, createLogger, engine, shakaConfig });
    this.levels = new ShakaLevels(engine, shakaConfig.abr?.restrictions?.maxBandwidth);
    this.audioTrackController = new ShakaAudioTrackController(engine, localization);
    this.configureEvents();
    this.init();
    // Set the start position only after the manifest is loaded, because a start date can't be converted
    // to seconds before that.
    fromEvent(engine, ShakaEvents.CAN_UPDATE_START_TIME).subscribe(() =>
      engine.updateStartTime(this.getStartTime()),
    );
    fromEvent(engine, ShakaEvents.ERROR).subscribe((event) =>
      this.handleError((event as CustomEvent<EngineError>).detail),
    );
    this.networkErrors.onSustainedNetworkError.subscribe(this.reportNetworkFailure);
    fromEvent(engine, ShakaEvents.DOWNLOAD_FAILED)
      .pipe(
        filter((event) => (event as unknown as FailedDownload).request.contentType === 'text'),
        debounceTime(CAPTION_RETRY_DELAY_MS),
      )
      .subscribe(() => reloadCaptions(engine));
  }

  protected override configureEvents() {
    super.configureEvents();
    this.onLevelChange = observeChanges(this.levels.changes, () => this.readLevels());
  }

  protected override whenLiveWindowMoves() {
    return fromEvent(this.engine, ShakaEvents.MANIFEST_UPDATED);
  }

  override getEngine(): Engine {
    return this.engine;
  }

  override async load(request: LoadRequest) {
    await super.load(request);
    this.source = await this.resolveSource(request.source);
    await this.startStream();
    await this.whenReady();
  }

  /**
   * Loads the stream. Pass `failure` if a key system has failed: the stream is then loaded with another
   * key system. If there is none, `failure` is reported.
   */
  private async startStream(failure?: EngineError) {
    const { engine, source, options, failedKeySystem } = this;
    try {
      const request = { ...options, drm: source?.drm, selectedKeySystem: failedKeySystem };
      const hasKeySystem = await this.drm.init(request);
      if (failure) {
        if (!hasKeySystem) throw failure;
        const message = `Switching to another DRM system in case ${failedKeySystem} is down...`;
        this.logger.warn(message);
      }
      const element = this.getElement();
      if (!source || !element) return;
      // Synchronise the clock with the server of the stream, because the clock of the device may be
      // wrong and not every live stream names a time server.
      engine.configure('manifest.dash.clockSyncUri', source.url);
      this.levels.setCurrentLevel(AUTO_LEVEL);
      this.levels.limitBandwidth(this.getMaxBandwidth());
      await engine.attach(element);
      await engine.load(source.url, null, 'application/dash+xml');
      // Wait until Shaka Player has moved to the start position. Before that, a seek of the viewer
      // would be overridden.
      if (this.getReadyState() === ReadyStates.HAVE_NOTHING) await this.whenMetadataIsKnown();
    } catch (error) {
      this.fail(error as EngineError);
      return;
    }
    if (this.hasInitialAudioTrackSelection()) this.selectInitialAudioTrack();
    this.readySource.next({ isReady: true });
  }

  /**
   * Returns the start position in seconds, or null to start a film at its beginning and a live stream
   * at the live edge.
   */
  private getStartTime(): number | null {
    const start = this.getStartPositionFromMediaInfo();
    const time = start instanceof Date ? this.dateToTime(start) : start;
    return time && time > 0 ? time : null;
  }

  private fail(error: EngineError) {
    if (isCancelled(error)) return;
    this.emitError(toPlayerError(error, this.engine.getManifestType() !== null));
  }

  private handleError(error: EngineError) {
    // Ignore errors that don't stop playback, and network errors: `retryFailedRequests` repeats the
    // requests, and `NetworkErrorMonitor` reports failures that persist.
    if (!isFatal(error) || isNetworkError(error)) return;
    const keySystem = isDrmError(error) ? this.engine.keySystem() : '';
    if (!keySystem) return this.fail(error);
    // Ignore further errors of the key system that was already replaced: a stream has several keys, and
    // each of them fails.
    if (keySystem === this.failedKeySystem) return;
    if (this.failedKeySystem) return this.fail(error);
    this.failedKeySystem = keySystem;
    const startFrom = this.getCurrentTime() || this.mediaInfo?.startFrom;
    if (this.mediaInfo) this.mediaInfo = { ...this.mediaInfo, startFrom };
    this.startStream(error);
  }

  private readonly retryFailedRequests = (error: EngineError) => {
    if (isNetworkError(error) && !this.hasGivenUp) this.engine.retryStreaming(RETRY_DELAY_SECONDS);
  };

  private readonly reportNetworkFailure = () => {
    const message = 'Segments of the stream cannot be loaded.';
    this.reportIfStalled({ type: ErrorTypes.SOURCE_ERROR, message });
  };

  override async play() {
    this.isStarted = true;
    // Wait until the stream is loaded, because the video element is paused when it gets a new source.
    if ((await this.whenReady()) && this.isStarted) await super.play();
  }

  override async seekTo(position: number | Date) {
    // Change the start position as well if nothing is loaded yet. Otherwise Shaka Player would first
    // move to the previous start position.
    if (this.getReadyState() === ReadyStates.HAVE_NOTHING) await super.seekTo(position);
    if (await this.whenReady()) await super.seekTo(position);
  }

  protected override moveElement(element: HTMLVideoElement, time: number) {
    seekVideo(this.engine, element, time);
  }

  override reset() {
    this.failedKeySystem = undefined;
    this.engine.unload().catch(noop);
    super.reset();
  }

  override destroy() {
    this.startDestroying();
    this.networkErrors.destroy();
    this.levels.destroy();
    this.engine.destroy().catch(noop);
    super.destroy();
  }

  override getIsLive(): boolean {
    return this.engine.isLive();
  }
  override getDuration(): number {
    return this.getIsLive() ? Number.POSITIVE_INFINITY : super.getDuration();
  }
  override getSeekableRange(): TimeRange {
    return this.getIsLive() ? this.engine.seekRange() : super.getSeekableRange();
  }
  override getStartDate(): Date | undefined {
    return (this.getIsLive() && this.engine.getPresentationStartTimeAsDate()) || undefined;
  }
  override getTargetDuration(): number {
    return this.engine.getStats().maxSegmentDuration || super.getTargetDuration();
  }
  override getSourceUrl(): string | undefined {
    return this.engine.getAssetUri() ?? undefined;
  }

  override getLevels() {
    return this.levels.getLevels();
  }
  override getCurrentLevel() {
    return this.levels.getCurrentLevel();
  }
  override setCurrentLevel(level: VideoLevel) {
    this.levels.setCurrentLevel(level);
  }
  override getFrameRate() {
    return this.levels.getFrameRate();
  }
  override setCurrentBandwidthUsage(usage: BandwidthUsage) {
    super.setCurrentBandwidthUsage(usage);
    this.levels.limitBandwidth(this.getMaxBandwidth());
  }
}
