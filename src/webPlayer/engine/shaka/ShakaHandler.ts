import { debounceTime, filter, fromEvent } from 'rxjs';
import { noop } from '../../../foundation/values';
import { changesOf } from '../core/changesOf';
import { type BandwidthUsage, ErrorTypes, ReadyStates } from '../core/constants';
import { HtmlVideoHandlerBase } from '../core/handlers/HtmlVideoHandlerBase';
import { AUTO_LEVEL } from '../core/levels';
import { type DeepPartial, mergeAll } from '../core/merge';
import type { Player } from '../core/Player';
import type { LoadRequest, ResolvedSource, TimeRange, VideoLevel } from '../core/types';
import { canPlayType } from './canPlayType';
import { createConfig, type ShakaHandlerOptions } from './config';
import {
  createEngine,
  type Engine,
  type EngineError,
  type EngineSettings,
  refusePages,
  reloadCaptions,
  TextDisplayer,
} from './engine';
import { isFatal, isOfKeys, isOvertaken, toPlayerError } from './errors';
import { SHAKA_HANDLER_ID } from './identity';
import { isCounted, NetworkErrorMonitor } from './NetworkErrorMonitor';
import { ShakaAudioTrackController } from './ShakaAudioTrackController';
import { ShakaDrm } from './ShakaDrm';
import { ShakaEvents } from './ShakaEvents';
import { ShakaLevels } from './ShakaLevels';

/** In seconds, until a part of the stream is asked for again. */
const RETRY_DELAY = 1;

/** In milliseconds, until captions that failed are asked for again. */
const CAPTION_RETRY_DELAY = 2000;

interface FailedDownload {
  request: { contentType?: string };
}

/** Plays DASH streams, in place of the other DASH handler. */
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
        streaming: { failureCallback: this.tryAgain },
        textDisplayFactory: (engine) => new TextDisplayer(engine),
      },
      this.options.shakaConfig,
    );
    engine.configure(shakaConfig);
    refusePages(engine);
    this.logger = createLogger('ShakaHandler');
    this.drm = new ShakaDrm({ config: config.drm, createLogger, engine, shakaConfig });
    this.levels = new ShakaLevels(engine, shakaConfig.abr?.restrictions?.maxBandwidth);
    this.audioTrackController = new ShakaAudioTrackController(engine, localization);
    this.configureEvents();
    this.init();
    // Before that nobody knows whether the stream has dates.
    fromEvent(engine, ShakaEvents.CAN_UPDATE_START_TIME).subscribe(() =>
      engine.updateStartTime(this.getStart()),
    );
    fromEvent(engine, ShakaEvents.ERROR).subscribe((event) =>
      this.handleError((event as CustomEvent<EngineError>).detail),
    );
    this.networkErrors.onSustainedNetworkError.subscribe(this.tellOfNetwork);
    fromEvent(engine, ShakaEvents.DOWNLOAD_FAILED)
      .pipe(
        filter((event) => (event as unknown as FailedDownload).request.contentType === 'text'),
        debounceTime(CAPTION_RETRY_DELAY),
      )
      .subscribe(() => reloadCaptions(engine));
  }

  protected override configureEvents() {
    super.configureEvents();
    this.onLevelChange = changesOf(this.levels.moments, () => this.readLevels());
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
    await this.start();
    await this.whenReady();
  }

  /** Anew where a key system failed: with the other one, if there is one. */
  private async start(failure?: EngineError) {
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
      // The set's clock may be wrong, and not every live stream says whom to ask.
      engine.configure('manifest.dash.clockSyncUri', source.url);
      this.levels.setCurrentLevel(AUTO_LEVEL);
      this.levels.limit(this.getMaxBandwidth());
      await engine.attach(element);
      await engine.load(source.url, null, 'application/dash+xml');
      // By then the engine has gone to the start: a seek before that would be lost.
      if (this.getReadyState() === ReadyStates.HAVE_NOTHING) await this.whenMetadataIsKnown();
    } catch (error) {
      this.fail(error as EngineError);
      return;
    }
    if (this.hasInitialAudioTrackSelection()) this.selectInitialAudioTrack();
    this.readySource.next({ isReady: true });
  }

  /** Nothing for the beginning of a film, and for what is on air. */
  private getStart(): number | null {
    const start = this.getStartPositionFromMediaInfo();
    const time = start instanceof Date ? this.dateToTime(start) : start;
    return time && time > 0 ? time : null;
  }

  private fail(error: EngineError) {
    if (isOvertaken(error)) return;
    this.emitError(toPlayerError(error, this.engine.getManifestType() !== null));
  }

  private handleError(error: EngineError) {
    // The others pass by themselves, or the monitor tells that they do not.
    if (!isFatal(error) || isCounted(error)) return;
    const keySystem = isOfKeys(error) ? this.engine.keySystem() : '';
    if (!keySystem) return this.fail(error);
    // A stream has several keys, and each of them fails.
    if (keySystem === this.failedKeySystem) return;
    if (this.failedKeySystem) return this.fail(error);
    this.failedKeySystem = keySystem;
    const startFrom = this.getCurrentTime() || this.mediaInfo?.startFrom;
    if (this.mediaInfo) this.mediaInfo = { ...this.mediaInfo, startFrom };
    this.start(error);
  }

  private readonly tryAgain = (error: EngineError) => {
    if (isCounted(error) && !this.hasGivenUp) this.engine.retryStreaming(RETRY_DELAY);
  };

  private readonly tellOfNetwork = () => {
    const message = 'Parts of the stream cannot be loaded.';
    this.reportIfStalled({ type: ErrorTypes.SOURCE_ERROR, message });
  };

  override async play() {
    this.isStarted = true;
    // An element that gets a source forgets that it shall play.
    if ((await this.whenReady()) && this.isStarted) await super.play();
  }

  override async seekTo(position: number | Date) {
    // The engine does not say yet where it begins, and would not go back from there at first.
    if (this.getReadyState() === ReadyStates.HAVE_NOTHING) await super.seekTo(position);
    if (await this.whenReady()) await super.seekTo(position);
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
    this.levels.limit(this.getMaxBandwidth());
  }
}
