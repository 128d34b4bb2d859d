import type { ErrorEvent, MediaPlayerClass } from 'dashjs';
import {
  debounceTime,
  delay,
  filter,
  firstValueFrom,
  type Observable,
  of,
  Subscription,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';
import { changesOf } from '../core/changesOf';
import { AutoplayOptions, type BandwidthUsage, ErrorTypes, ReadyStates } from '../core/constants';
import { HtmlVideoHandlerBase } from '../core/handlers/HtmlVideoHandlerBase';
import type { DeepPartial } from '../core/merge';
import type { Player } from '../core/Player';
import type { Logger } from '../core/services/Log';
import { detectContentType } from '../core/source/contentType';
import { errorToString } from '../core/tools';
import type { LoadRequest, TimeRange, VideoLevel } from '../core/types';
import { canPlayType, isSmoothStreaming } from './canPlayType';
import { createConfig, type DashHandlerOptions } from './config';
import { DashAudioTrackController } from './DashAudioTrackController';
import { DashEngine } from './DashEngine';
import { DashKeys } from './DashKeys';
import { DashLevels } from './DashLevels';
import { DashTextTrackController } from './DashTextTrackController';
import {
  isHarmless,
  isKeyFailure,
  isManifestMissing,
  isSegmentMissing,
  missingSecondOf,
  playerErrorOf,
} from './errors';
import { DASH_HANDLER_FRIENDLY_NAME, DASH_HANDLER_ID } from './identity';
import { WidevinePlayReady } from './WidevinePlayReady';

/** In milliseconds, until a server that failed is asked again. */
const RETRY_DELAY = 1000;

/** Plays DASH and Smooth Streaming. */
export class DashHandler extends HtmlVideoHandlerBase<MediaPlayerClass> {
  static canPlayType = canPlayType;

  readonly dash = new DashEngine();
  private readonly options: DashHandlerOptions;
  private readonly logger: Logger;
  private readonly keys = new DashKeys(this.dash);
  private readonly levels: DashLevels;
  private listeners = new Subscription();
  private isLive = false;
  /** The same video once more, with another key system. */
  private reloading?: Promise<void>;

  constructor(player: Player, options?: DeepPartial<DashHandlerOptions>) {
    super(DASH_HANDLER_FRIENDLY_NAME, DASH_HANDLER_ID, player);
    const config = player.getConfig();
    const { localization, log } = player.getServices();
    this.logger = log.createLogger('DashHandler');
    this.options = createConfig(options, config);
    this.levels = new DashLevels({
      capLevelToPlayerSize: config.capLevelToPlayerSize,
      configuredMaximum: this.options.dashConfig.streaming?.abr?.maxBitrate?.video,
      dash: this.dash,
    });
    this.audioTrackController = new DashAudioTrackController(
      this.dash,
      localization,
      config.defaultInitialAudioTrack,
    );
    this.textTrackController = new DashTextTrackController({
      ...this.getTextTrackOptions(),
      dash: this.dash,
    });
    this.configureEvents();
    this.init();
  }

  protected override configureEvents() {
    super.configureEvents();
    // The element misses some ends, and takes that of each part for the last.
    const ended = this.dash.when('playbackEnded').pipe(
      filter(({ isLast }) => isLast),
      switchMap(() => (this.getIsSeeking() ? this.onSeeked : of(undefined))),
    );
    this.onEnded = this.onPlaying.pipe(switchMap(() => ended.pipe(take(1))));
    this.onLevelChange = changesOf(this.levels.state, () => this.readLevels());
  }

  protected override whenLiveWindowMoves() {
    return this.dash.when('metricAdded').pipe(filter(({ metric }) => metric === 'DVRInfo'));
  }

  override getEngine() {
    return this.dash.player;
  }

  getEngineVersion() {
    return this.dash.player.getVersion();
  }

  override async load(request: LoadRequest) {
    this.reloading = undefined;
    await this.begin(request);
    await this.reloading;
  }

  private async begin(request: LoadRequest) {
    await super.load(request);
    const { contentType, drm, url } = await this.resolveSource(request.source);
    const config = this.getPlayer().getConfig();
    if (isSmoothStreaming(contentType ?? (await detectContentType(url, config)))) {
      await import('dashjs/mss');
    }
    const element = this.getElement();
    // Somebody may have lost interest meanwhile.
    if (!element || this.mediaInfo !== request) return;
    this.dash.attachElement(element);
    this.dash.configure(this.options.dashConfig);
    this.levels.limit(this.getMaxBandwidth());
    const selectedKeySystem = this.keys.getSelectedKeySystem();
    await new WidevinePlayReady(this.dash, config.drm).init({
      ...this.options,
      drm,
      selectedKeySystem,
    });
    if (this.mediaInfo !== request) return;
    this.listen();
    // A live stream would begin with what is oldest.
    this.dash.attachSource(url, this.getStartPositionFromMediaInfo() || undefined);
    await this.whenReady();
  }

  private listen() {
    const { dash, keys, levels } = this;
    const listeners = new Subscription();
    const on = <Payload>(stream: Observable<Payload>, listener: (payload: Payload) => void) =>
      listeners.add(stream.subscribe(listener));
    on(dash.when('streamInitializing'), ({ streamInfo }) => {
      this.isLive = streamInfo.manifestInfo.duration === Number.POSITIVE_INFINITY;
    });
    on(dash.when('dynamicToStatic'), () => {
      this.isLive = false;
    });
    on(dash.when('adaptationSetRemovedNoCapabilities'), ({ remainingAdaptationSets }) => {
      // The engine would be content with the sound alone, or with a silent picture.
      if (remainingAdaptationSets.length > 0) return;
      const message = 'This set cannot decode the picture or the sound.';
      this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
    });
    // Each part of a stream tells it.
    on(dash.when('streamInitialized').pipe(take(1)), this.handleStreamInitialized);
    on(dash.when('error'), this.handleError);
    // Each server has failed by then, and the engine asks no more.
    on(dash.when('urlResolutionFailed').pipe(delay(RETRY_DELAY)), () => dash.goOn());
    const windowLost = dash
      .when('error')
      .pipe(filter(isManifestMissing), debounceTime(RETRY_DELAY));
    on(windowLost, () => this.isLive && dash.askForEnd());
    on(dash.when('periodSwitchCompleted'), () => levels.beginPart());
    on(dash.when('qualityChangeRequested'), (event) => levels.handleQualityChangeRequested(event));
    on(dash.when('public_keyMessage'), ({ data }) => keys.addSession(data.sessionToken));
    on(dash.when('public_keyStatusesChanged'), this.handleKeyStatusChanged);
    on(dash.when('public_keySystemSelected'), ({ data }) =>
      keys.updateKeySystemSelected(data?.selectedSystemString ?? data?.keySystem.systemString),
    );
    this.listeners = listeners;
  }

  private readonly handleStreamInitialized = () => {
    if (!this.dash.getSegmentDuration()) {
      const message = 'Failed to get target duration. Defaulting to';
      this.logger.debug(`${message} ${this.getTargetDuration()}s.`);
    }
    // Some licences are quicker than the stream.
    this.handleKeyStatusChanged();
    this.readySource.next({ isReady: true });
  };

  private readonly handleKeyStatusChanged = () => {
    const statuses = this.keys.getStatuses();
    if (!statuses || this.levels.restrict(statuses)) return;
    const message = 'No playable stream found due to DRM restrictions.';
    this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
  };

  private readonly handleError = async (event: ErrorEvent) => {
    // The rest of what it tells holds the whole request.
    this.logger.error(`The engine tells of trouble: ${playerErrorOf(event).message}`);
    if (isHarmless(event)) return;
    const { mediaInfo } = this;
    const missing = missingSecondOf(event);
    if (missing !== undefined && (await this.isBeyondEnd(missing))) return;
    if (!mediaInfo || this.mediaInfo !== mediaInfo) return;
    const canGoOn = isKeyFailure(event) && this.keys.hasAnotherKeySystem();
    const isMissing = isSegmentMissing(event) || (isManifestMissing(event) && this.isLive);
    if (canGoOn) this.switchKeySystem(mediaInfo);
    else if (!isMissing) this.emitError(playerErrorOf(event));
    else this.reportIfStalled(playerErrorOf(event));
  };

  protected override stopLoading() {
    this.dash.stop();
  }

  /** As a live stream ends, the engine asks for more before it hears of that. */
  private async isBeyondEnd(second: number) {
    const end = this.isLive ? await this.dash.askForEnd() : this.getDuration();
    return Boolean(end) && second >= Number(end);
  }

  /** Goes on where the video was. */
  private switchKeySystem(request: LoadRequest) {
    const failed = this.keys.getSelectedKeySystem();
    this.logger.warn(`Switching to another DRM system in case ${failed} is down...`);
    const hasBegun = this.getReadyState() > ReadyStates.HAVE_NOTHING;
    const startFrom = hasBegun ? this.getCurrentTime() : request.startFrom;
    const autoplay = this.isStarted ? AutoplayOptions.YES : AutoplayOptions.NO;
    this.reset();
    this.reloading = this.begin({ ...request, autoplay, startFrom }).catch((error) =>
      this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message: errorToString(error) }),
    );
  }

  override async play() {
    this.isStarted = true;
    if ((await this.whenReady()) && this.isStarted) await super.play();
  }

  override async seekTo(position: number | Date) {
    try {
      if (!(await this.whenReady())) return;
      // While the engine recovers from a media error, it would override the seek with the previous position.
      if (this.getReadyState() === ReadyStates.HAVE_NOTHING) await this.whenMetadataIsKnown();
      const time = this.positionToTime(position);
      const { start, end } = this.getSeekableRange();
      const isSeeking = this.dash.seek(end > start ? this.clampToSeekableRange(time) : time);
      const seeked = this.onSeeked.pipe(takeUntil(this.onReset));
      if (isSeeking) await firstValueFrom(seeked, { defaultValue: undefined });
    } catch (error) {
      this.logger.error(`Failed to perform seek operation! ${errorToString(error)}`);
    }
  }

  override getIsLive() {
    return this.isLive;
  }

  override getSeekableRange(): TimeRange {
    const window = this.getWindow();
    return window ? { start: window.start, end: window.end } : super.getSeekableRange();
  }

  override getStartDate() {
    return this.isLive ? this.getWindow()?.startDate : this.dash.getRecordingStart();
  }

  override getTargetDuration() {
    return this.dash.getSegmentDuration() ?? super.getTargetDuration();
  }

  private getWindow() {
    return this.isLive ? this.dash.getWindow() : undefined;
  }

  override getLevels() {
    return this.levels.state.value.levels;
  }
  override getCurrentLevel() {
    return this.levels.state.value.currentLevel;
  }
  override setCurrentLevel(level: VideoLevel) {
    this.levels.setCurrentLevel(level);
  }
  override getLevelVariants() {
    return this.levels.state.value.levelVariants;
  }
  override getCurrentLevelVariant() {
    return this.levels.state.value.currentLevelVariant;
  }
  override setCurrentLevelVariant(index: number) {
    this.levels.setCurrentLevelVariant(index);
  }
  override getFrameRate() {
    return this.levels.state.value.frameRate;
  }
  override setCurrentBandwidthUsage(usage: BandwidthUsage) {
    super.setCurrentBandwidthUsage(usage);
    this.levels.limit(this.getMaxBandwidth());
  }

  override getSourceUrl() {
    return this.dash.getSource() ?? super.getSourceUrl();
  }

  override reset() {
    this.listeners.unsubscribe();
    this.levels.reset();
    this.keys.reset();
    this.dash.reset();
    super.reset();
  }

  override destroy() {
    this.startDestroying();
    this.reset();
    this.levels.destroy();
    super.destroy();
    this.dash.destroy();
  }
}
