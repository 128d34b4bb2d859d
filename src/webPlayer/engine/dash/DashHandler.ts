import type { ErrorEvent, MediaPlayerClass } from 'dashjs';
import {
  delay,
  filter,
  firstValueFrom,
  type Observable,
  of,
  Subscription,
  switchMap,
  take,
  takeUntil,
  timer,
} from 'rxjs';
import { isWaitingFor } from '../../../platform/player/missingSegments';
import type { Range } from '../../../platform/player/range';
import { AutoplayOptions, type BandwidthUsage, ErrorTypes, ReadyStates } from '../core/constants';
import { HtmlVideoHandlerBase } from '../core/handlers/HtmlVideoHandlerBase';
import type { DeepPartial } from '../core/merge';
import { observeChanges } from '../core/observeChanges';
import type { Player } from '../core/Player';
import type { Logger } from '../core/services/Log';
import { detectContentType } from '../core/source/contentType';
import { errorToString } from '../core/tools';
import type { LoadRequest, TimeRange, VideoLevel } from '../core/types';
import { canPlayType, isSmoothStreaming } from './canPlayType';
import { createConfig, type DashHandlerOptions } from './config';
import { DashAudioTrackController } from './DashAudioTrackController';
import { type AppendedEvent, DashEngine } from './DashEngine';
import { DashKeys } from './DashKeys';
import { DashLevels } from './DashLevels';
import { DashTextTrackController } from './DashTextTrackController';
import {
  isHarmless,
  isKeyFailure,
  isManifestMissing,
  isSegmentMissing,
  missingSecondOf,
  missingSegmentOf,
  playerErrorOf,
  statusOf,
} from './errors';
import { DASH_HANDLER_FRIENDLY_NAME, DASH_HANDLER_ID } from './identity';
import { WidevinePlayReady } from './WidevinePlayReady';

/** Delay before loading continues after dash.js has given up on a request, in milliseconds. */
const RETRY_DELAY_MS = 1000;

/** Maximum delay before a manifest that has failed is loaded again, in milliseconds. */
const MAX_MANIFEST_DELAY_MS = 8000;

/**
 * Time after which the player no longer waits for a new manifest before a seek to the live edge, in
 * milliseconds.
 */
const LIVE_EDGE_TIMEOUT_MS = 5000;

/** Whether an event is about video or audio, not about subtitles or the header of a stream. */
const isVideoData = ({ mediaType, segmentType }: AppendedEvent) =>
  mediaType !== 'text' && segmentType === 'MediaSegment';

/** Plays DASH and Smooth Streaming with dash.js. */
export class DashHandler extends HtmlVideoHandlerBase<MediaPlayerClass> {
  static canPlayType = canPlayType;

  readonly dash = new DashEngine();
  private readonly options: DashHandlerOptions;
  private readonly logger: Logger;
  private readonly keys = new DashKeys(this.dash);
  private readonly levels: DashLevels;
  private listeners = new Subscription();
  private isLive = false;
  /** The segment of the last failed request. Undefined if the request failed for another reason than a missing file. */
  private missingSegment?: Range;
  /** Pending reload of the video with another key system. */
  private reloading?: Promise<void>;

  constructor(player: Player, options?: DeepPartial<DashHandlerOptions>) {
    super(DASH_HANDLER_FRIENDLY_NAME, DASH_HANDLER_ID, player);
    const config = player.getConfig();
    const { localization, log } = player.getServices();
    this.logger = log.createLogger('DashHandler');
    this.options = createConfig(options, config);
    this.levels = new DashLevels({
      capLevelToPlayerSize: config.capLevelToPlayerSize,
      configuredMaxBitrate: this.options.dashConfig.streaming?.abr?.maxBitrate?.video,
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
    // Listen to dash.js for the end of the video: the video element sometimes doesn't report the end,
    // and sometimes reports an end after each period.
    const ended = this.dash.when('playbackEnded').pipe(
      filter(({ isLast }) => isLast),
      switchMap(() => (this.getIsSeeking() ? this.onSeeked : of(undefined))),
    );
    this.onEnded = this.onPlaying.pipe(switchMap(() => ended.pipe(take(1))));
    this.onLevelChange = observeChanges(this.levels.state, () => this.readLevels());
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
    await this.loadSource(request);
    await this.reloading;
  }

  private async loadSource(request: LoadRequest) {
    await super.load(request);
    const { contentType, drm, url } = await this.resolveSource(request.source);
    const config = this.getPlayer().getConfig();
    const isSmooth = isSmoothStreaming(contentType ?? (await detectContentType(url, config)));
    if (isSmooth) await import('dashjs/mss');
    const element = this.getElement();
    // Stop if another video was requested, or the player was closed, in the meantime.
    if (!element || this.mediaInfo !== request) return;
    this.dash.attachElement(element, config.requestLimiter, isSmooth);
    this.dash.configure(this.options.dashConfig);
    this.levels.limitBandwidth(this.getMaxBandwidth());
    const selectedKeySystem = this.keys.getSelectedKeySystem();
    await new WidevinePlayReady(this.dash, config.drm).init({
      ...this.options,
      drm,
      selectedKeySystem,
    });
    if (this.mediaInfo !== request) return;
    this.listen();
    // Pass undefined instead of 0: otherwise a live stream would begin with its oldest segment.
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
      if (remainingAdaptationSets.length > 0) return;
      // Report an error if the device can decode none of the video tracks, or none of the audio tracks.
      // Otherwise dash.js would play the film without a picture or without sound.
      const message = 'This device cannot decode the video or the audio.';
      this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
    });
    // Handle only the first event, because dash.js sends one for each period.
    on(dash.when('streamInitialized').pipe(take(1)), this.handleStreamInitialized);
    on(dash.when('error'), this.handleError);
    on(dash.when('bytesAppendedEndFragment').pipe(filter(isVideoData)), () =>
      this.getPlayer().getConfig().requestLimiter.reset(),
    );
    // Resume loading after a delay: dash.js stops when the requests to all servers have failed.
    on(dash.when('urlResolutionFailed').pipe(delay(RETRY_DELAY_MS)), () => {
      this.skipMissingSegment();
      dash.resumeLoading();
    });
    let manifestFailures = 0;
    on(dash.when('manifestLoaded'), () => {
      manifestFailures = 0;
    });
    const manifestDue = dash.when('error').pipe(
      filter(isManifestMissing),
      switchMap(() =>
        timer(Math.min(RETRY_DELAY_MS * 2 ** manifestFailures++, MAX_MANIFEST_DELAY_MS)),
      ),
    );
    // While the video is paused, dash.js doesn't need a new manifest. Afterwards it loads one itself.
    on(manifestDue, () => this.isLive && !this.getIsPaused() && dash.reloadManifest());
    on(dash.when('periodSwitchCompleted'), () => levels.startPeriod());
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
    this.seekToStart();
    // Check the key statuses again: a licence may have arrived before the stream was ready.
    this.handleKeyStatusChanged();
    this.readySource.next({ isReady: true });
  };

  /** Seeks to a start date in a recording. dash.js accepts dates only for live streams. */
  protected override seekToStart() {
    const start = this.getStartPositionFromMediaInfo();
    const time = start instanceof Date && !this.isLive ? this.dateToTime(start) : Number.NaN;
    if (!Number.isNaN(time)) this.dash.seek(time);
  }

  private readonly handleKeyStatusChanged = () => {
    const statuses = this.keys.getStatuses();
    if (!statuses || this.levels.restrict(statuses)) return;
    const message = 'No playable stream found due to DRM restrictions.';
    this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
  };

  private readonly handleError = async (event: ErrorEvent) => {
    // Log only the message: the logger removes confidential URLs from messages, but not from the event.
    this.logger.error(`dash.js reported an error: ${playerErrorOf(event).message}`);
    if (isHarmless(event)) return;
    if (isSegmentMissing(event) || isManifestMissing(event)) {
      this.getPlayer().getConfig().requestLimiter.noteFailedRequest(statusOf(event));
    }
    this.missingSegment = missingSegmentOf(event);
    const { mediaInfo } = this;
    const missingSecond = missingSecondOf(event);
    if (missingSecond !== undefined && (await this.isBeyondEnd(missingSecond))) return;
    if (!mediaInfo || this.mediaInfo !== mediaInfo) return;
    const canSwitchKeySystem = isKeyFailure(event) && this.keys.hasAnotherKeySystem();
    const isMissing = isSegmentMissing(event) || (isManifestMissing(event) && this.isLive);
    if (canSwitchKeySystem) this.switchKeySystem(mediaInfo);
    else if (!isMissing) this.emitError(playerErrorOf(event));
    else this.reportIfStalled(playerErrorOf(event));
  };

  /**
   * Seeks to the end of a missing segment if the video waits for it, for example after a seek. Does nothing in live
   * streams, whose next segment may not be available yet.
   */
  private skipMissingSegment() {
    const { missingSegment } = this;
    const element = this.getElement();
    if (this.isLive || !element || !missingSegment || !isWaitingFor(missingSegment, element))
      return;
    // Seek a little further, because the browser rounds the time.
    this.dash.seek(missingSegment.end + 0.1);
  }

  protected override stopLoading() {
    this.dash.stopLoading();
  }

  /**
   * Whether a missing segment is after the end of the stream. When a live stream ends, dash.js requests
   * further segments before it knows the end.
   */
  private async isBeyondEnd(second: number) {
    const end = this.isLive ? await this.dash.reloadManifest() : this.getDuration();
    return Boolean(end) && second >= Number(end);
  }

  /** Reloads the video with another key system and continues at the same position. */
  private switchKeySystem(request: LoadRequest) {
    const failed = this.keys.getSelectedKeySystem();
    this.logger.warn(`Switching to another DRM system in case ${failed} is down...`);
    const hasBegun = this.getReadyState() > ReadyStates.HAVE_NOTHING;
    const startFrom = hasBegun ? this.getCurrentTime() : request.startFrom;
    const autoplay = this.isStarted ? AutoplayOptions.YES : AutoplayOptions.NO;
    this.reset();
    this.reloading = this.loadSource({ ...request, autoplay, startFrom }).catch((error) =>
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
      // Wait for the metadata: while dash.js recovers from a media error, it would override the seek
      // with the previous position.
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

  /** dash.js calculates the live edge from the clock until a new manifest says that the stream has ended. */
  override async updateLiveEdge() {
    if (!this.isLive) return;
    const timeout = new Promise((resolve) => setTimeout(resolve, LIVE_EDGE_TIMEOUT_MS));
    await Promise.race([this.dash.reloadManifest(), timeout]);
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
    this.levels.limitBandwidth(this.getMaxBandwidth());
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
