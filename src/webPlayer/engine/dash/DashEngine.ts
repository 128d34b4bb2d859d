import {
  type AdaptationSetRemovedNoCapabilitiesEvent,
  type ErrorEvent,
  type FragmentRequest,
  type KeyErrorEvent,
  type KeySystem,
  type KeySystemAccess,
  type KeySystemInfo,
  type MediaInfo,
  MediaPlayer,
  type MediaPlayerClass,
  type MediaPlayerSettingClass,
  type MediaSettings,
  type MediaType,
  type ProtectionDataSet,
  type QualityChangeRequestedEvent,
  type Representation,
  type SessionToken,
  type StreamInfo,
} from 'dashjs';
import { filter, fromEventPattern, type Observable } from 'rxjs';
import { hexToUint8Array } from '../../../foundation/bytes';
import { getKeyFromValue } from '../../../foundation/values';
import { isMissing } from '../../../platform/player/missingSegments';
import type { RequestLimiter } from '../../../platform/player/requestLimiter';
import type { DeepPartial } from '../core/merge';
import { isMedia } from '../core/source/isMedia';
import { isManifestMissing } from './errors';
import type { KeyStatuses } from './keyIds';
import { fixManifest, type Manifest } from './manifest';
import { plainTextTtmlParser } from './plainTtml';

type RequestInterceptor = Parameters<MediaPlayerClass['addRequestInterceptor']>[0];
type ResponseInterceptor = Parameters<MediaPlayerClass['addResponseInterceptor']>[0];

/** The dash.js event for a segment that was added to the buffer and can now be played. */
export interface AppendedEvent {
  mediaType: MediaType;
  representationId: string;
  segmentType: string;
}

/** The dash.js events that the player uses, by name, with their payloads. */
interface DashEvents {
  adaptationSetRemovedNoCapabilities: AdaptationSetRemovedNoCapabilitiesEvent;
  allTextTracksAdded: unknown;
  bytesAppendedEndFragment: AppendedEvent;
  currentTrackChanged: { newMediaInfo: MediaInfo };
  dynamicToStatic: unknown;
  error: ErrorEvent;
  manifestLoaded: { data: Manifest };
  metricAdded: { metric: string };
  periodSwitchCompleted: { toStreamInfo: StreamInfo };
  playbackEnded: { isLast: boolean };
  public_keyError: KeyErrorEvent;
  public_keyMessage: { data: { sessionToken: SessionToken } };
  public_keyStatusesChanged: unknown;
  public_keySystemSelected: { data?: KeySystemAccess | null };
  qualityChangeRequested: QualityChangeRequestedEvent;
  streamInitialized: unknown;
  streamInitializing: { mediaInfo: MediaInfo; streamInfo: StreamInfo };
  urlResolutionFailed: unknown;
}

/**
 * A quality of a DASH video, with the id of its decryption key. `DashLevels` converts it to the
 * player's own format, `VideoLevel`.
 */
export interface VideoQuality {
  bitrate: number;
  height: number;
  /** Position in the list of all qualities, which begins with the lowest bitrate. */
  index: number;
  /** Id of the key that decrypts this quality. Undefined if it isn't encrypted. */
  keyId?: string;
  name: string;
  width: number;
}

export function keyIdOf(track: MediaInfo | null): string | undefined {
  const named = ({ cencDefaultKid }: { cencDefaultKid?: string }) => cencDefaultKid;
  return track?.contentProtection?.find(named)?.cencDefaultKid;
}

const qualityOf = (representation: Representation): VideoQuality => ({
  bitrate: representation.bandwidth,
  height: representation.height,
  index: representation.absoluteIndex,
  keyId: keyIdOf(representation.mediaInfo),
  name: representation.id,
  width: representation.width,
});

type DashResponse = Parameters<ResponseInterceptor>[0];

/** A request for a segment. Other requests have only some of the properties. */
type SegmentRequest = Partial<
  FragmentRequest & { availabilityTimeComplete: boolean; retryAttempts: number }
>;

const getRequest = ({ request }: DashResponse): SegmentRequest =>
  (request.customData as { request?: SegmentRequest }).request ?? {};

const toEmptyResponse = (response: DashResponse): DashResponse => ({
  ...response,
  status: 200,
  data: new ArrayBuffer(0),
});

/**
 * Corrects responses before dash.js reads them. For example, missing captions are replaced by empty
 * captions, because dash.js would stop the video otherwise.
 */
const correctResponse: ResponseInterceptor = async (response) => {
  const { mediaType } = getRequest(response);
  const { data, status } = response;
  if (mediaType === 'text') return status === 200 ? response : toEmptyResponse(response);
  // Treat a segment as missing if the server sent something else, such as an error page, which the
  // video decoder can't read.
  const isWrongContent = mediaType && data instanceof ArrayBuffer && !isMedia(data);
  return isWrongContent && status && status < 400 ? { ...response, status: 404 } : response;
};

/**
 * Returns an interceptor that delays requests while the server of the stream fails. dash.js itself
 * would repeat them without end.
 */
const delayRequests =
  ({ whenAvailable }: RequestLimiter): RequestInterceptor =>
  (request) =>
    new Promise((resolve) => {
      let isCancelled = false;
      // dash.js calls this function if it doesn't need the request any more, for example after a seek.
      const abort = () => {
        isCancelled = true;
      };
      Object.assign(request.customData ?? {}, { abort });
      whenAvailable().then(() => isCancelled || resolve(request));
    });

/**
 * Returns an interceptor that reports each server error (5xx) for video and audio to the limiter. dash.js
 * itself reports a failure only after several attempts.
 */
const reportServerErrors =
  ({ noteFailedRequest }: RequestLimiter): ResponseInterceptor =>
  async (response) => {
    const { mediaType } = getRequest(response);
    const { status = 0 } = response;
    const isForVideo = mediaType && mediaType !== 'text';
    if (isForVideo && status >= 500) noteFailedRequest(status);
    return response;
  };

/** Number of retries after which a segment counts as missing. Until then, the server may still receive it. */
const MIN_RETRIES = 3;

/**
 * Maximum distance between the video and a missing segment, in seconds, at which the segment is skipped. At a
 * larger distance, dash.js still has time to request the segment from other servers.
 */
const MAX_SKIP_DISTANCE = 5;

/**
 * Returns an interceptor that replaces a missing segment by an empty one once the video has almost reached it. The
 * video then continues with the next segment.
 */
const skipMissingSegments =
  (element: HTMLVideoElement): ResponseInterceptor =>
  async (response) => {
    const request = getRequest(response);
    const { availabilityTimeComplete, retryAttempts = 0, startTime = 0, type } = request;
    const canSkip =
      type === 'MediaSegment' &&
      isMissing(response.status) &&
      retryAttempts >= MIN_RETRIES &&
      startTime - element.currentTime < MAX_SKIP_DISTANCE &&
      // Before the first frame, dash.js can't jump to the next segment.
      element.readyState > HTMLMediaElement.HAVE_METADATA &&
      // In streams with low latency, dash.js requests segments before they are complete.
      availabilityTimeComplete !== false;
    return canSkip ? toEmptyResponse(response) : response;
  };

/**
 * Wraps dash.js for the player. While no stream is loaded, most getters return undefined or an empty
 * list, where dash.js would throw.
 */
export class DashEngine {
  readonly player: MediaPlayerClass = MediaPlayer().create();

  constructor() {
    this.player.extend('TTMLParser', plainTextTtmlParser, true);
    this.player.initialize(undefined, undefined, false);
    this.when('manifestLoaded').subscribe(({ data }) => fixManifest(data));
    this.when('periodSwitchCompleted').subscribe(({ toStreamInfo }) =>
      this.loadFromStart(toStreamInfo),
    );
    // Tell dash.js that the update of the manifest has ended if it has failed. Otherwise, dash.js would wait
    // for its end and never load the manifest again.
    this.when('error')
      .pipe(filter(isManifestMissing))
      .subscribe(() => this.player.trigger('streamsComposed' as never, {}, {}));
  }

  /**
   * Makes dash.js load a new period from the start of the period. If the period wasn't preloaded,
   * dash.js would begin at second 0 of the stream, where the period has no segments.
   */
  private loadFromStart({ start }: StreamInfo) {
    for (const loader of this.player.getActiveStream()?.getStreamProcessors() ?? []) {
      if (loader.getBufferingTime() < start) loader.setExplicitBufferingTime(start);
    }
  }

  when<Type extends keyof DashEvents>(type: Type): Observable<DashEvents[Type]> {
    const { player } = this;
    return fromEventPattern(
      (listener) => player.on(type, listener),
      (listener) => player.off(type, listener),
    );
  }

  /** Returns the name that dash.js has for an error code, such as "DOWNLOAD_ERROR_ID_MANIFEST_CODE". */
  getErrorName(code: number): string | undefined {
    return getKeyFromValue(MediaPlayer.errors, code);
  }

  attachElement(element: HTMLVideoElement, limiter: RequestLimiter, isSmoothStreaming: boolean) {
    this.player.attachView(element);
    // Remove the default time server, which belongs to a third party. Otherwise dash.js would request
    // the time there for streams that don't name a server of their own.
    this.player.clearDefaultUTCTimingSources();
    this.player.addRequestInterceptor(delayRequests(limiter));
    this.player.addResponseInterceptor(reportServerErrors(limiter));
    this.player.addResponseInterceptor(correctResponse);
    // For Smooth Streaming, dash.js can't read empty segments.
    if (!isSmoothStreaming) this.player.addResponseInterceptor(skipMissingSegments(element));
  }

  /**
   * Loads a stream and starts at a position in seconds. For live streams, `start` can also be the date
   * at which the position was broadcast.
   */
  attachSource(url: string, start?: number | Date) {
    this.player.attachSource(
      url,
      start instanceof Date ? `posix:${start.getTime() / 1000}` : start,
    );
  }

  /** Releases the stream and the video element, and resets all settings. */
  reset() {
    this.player.reset();
  }

  destroy() {
    this.player.destroy();
  }

  configure(settings: DeepPartial<MediaPlayerSettingClass>) {
    this.player.updateSettings(settings as MediaPlayerSettingClass);
  }

  /**
   * Limits the bitrate that dash.js may choose for the video, in bit/s. `Infinity` removes the limit.
   */
  limitBitrate(maxBitrate: number) {
    // dash.js expects kbit/s, or -1 for no limit.
    const video = Number.isFinite(maxBitrate) ? maxBitrate / 1000 : -1;
    this.configure({ streaming: { abr: { maxBitrate: { video } } } });
  }

  /** Whether dash.js chooses the video quality itself. */
  set isAdaptive(video: boolean) {
    this.configure({ streaming: { abr: { autoSwitchBitrate: { video } } } });
  }

  /** Whether dash.js leaves out qualities that are larger than the video element. */
  set isLimitedBySize(limitBitrateByPortal: boolean) {
    this.configure({ streaming: { abr: { limitBitrateByPortal } } });
  }

  get hasSource(): boolean {
    return this.player.isReady();
  }

  getTracks(type: MediaType): MediaInfo[] {
    return this.hasSource ? this.player.getTracksFor(type) : [];
  }

  /** Returns the tracks of a period, even if the period doesn't play yet. */
  getTracksOfPeriod(period: StreamInfo, type: MediaType): MediaInfo[] {
    return this.player.getDashAdapter().getAllMediaInfoForType(period, type);
  }

  /**
   * Sets the properties, such as the language, by which dash.js selects a track for each new period.
   */
  setInitialTrack(type: MediaType, settings: MediaSettings) {
    this.player.setInitialMediaSettingsFor(type, settings);
  }

  getCurrentTrack(type: MediaType): MediaInfo | undefined {
    return (this.hasSource && this.player.getCurrentTrackFor(type)) || undefined;
  }

  setCurrentTrack(track: MediaInfo) {
    this.player.setCurrentTrack(track);
  }

  setTextTrack(track: MediaInfo) {
    const { accessibility, lang, roles } = track;
    // Select a similar text track for later periods, too. dash.js ignores `setTextTrack` for a period
    // that it is already preparing.
    this.setInitialTrack('text', {
      accessibility: accessibility?.[0],
      lang: lang ?? undefined,
      role: roles?.[0],
    });
    this.player.setTextTrack(this.getTracks('text').indexOf(track));
  }

  /** Stops loading a text track. Does nothing if dash.js is loading another text track. */
  stopTextTrack(track: MediaInfo) {
    const isCurrent =
      this.player.getCurrentTextTrackIndex() === this.getTracks('text').indexOf(track);
    if (isCurrent) this.player.setTextTrack(-1);
  }

  /** Returns all qualities of the video, including those above the bitrate limit. */
  getQualities(): VideoQuality[] {
    return this.hasSource
      ? this.player.getRepresentationsByTypeUnfiltered('video').map(qualityOf)
      : [];
  }

  getCurrentQuality(): VideoQuality | undefined {
    const current = this.getRepresentation('video');
    return current && qualityOf(current);
  }

  setQuality({ bitrate, name }: VideoQuality) {
    // Replace the buffered video when the quality is lowered, so that the viewer sees the change at
    // once. dash.js itself replaces the buffer only when the quality is raised.
    const isLower = bitrate < (this.getRepresentation('video')?.bandwidth ?? 0);
    this.player.setRepresentationForTypeById('video', name, isLower);
  }

  /** Returns the current quality of the video or the audio. */
  getRepresentation(type: 'audio' | 'video'): Representation | undefined {
    return (this.hasSource && this.player.getCurrentRepresentationForType(type)) || undefined;
  }

  /** Returns the duration of a segment in seconds, or undefined while no segment is known. */
  getSegmentDuration(): number | undefined {
    const current = this.getRepresentation('video') ?? this.getRepresentation('audio');
    return current?.segmentDuration || undefined;
  }

  getSource(): string | undefined {
    const source = this.hasSource && this.player.getSource();
    return typeof source === 'string' ? source : undefined;
  }

  /** Seeks to a position in seconds. Returns false if the video is at this position already. */
  seek(time: number): boolean {
    this.player.seekToPresentationTime(time);
    return this.player.isSeeking();
  }

  nudge(seconds: number) {
    this.seek(this.player.getVideoElement().currentTime + seconds);
  }

  /** Resumes loading after dash.js has stopped because of failed requests. */
  resumeLoading() {
    this.player.getActiveStream()?.startScheduleControllers();
  }

  /** Stops loading. The data in the buffer can still be played. */
  stopLoading() {
    this.player.getActiveStream()?.deactivate(true);
  }

  /**
   * Reloads the manifest. Returns the second at which the stream ends, or undefined while a live stream
   * continues.
   */
  async reloadManifest(): Promise<number | undefined> {
    const manifest = await new Promise<{ mediaPresentationDuration?: number } | null>((resolve) =>
      this.player.refreshManifest(resolve),
    );
    return manifest?.mediaPresentationDuration;
  }

  /**
   * Returns the time range of a live stream that can be played, in seconds. Undefined while dash.js
   * doesn't know the range.
   */
  getWindow() {
    if (!this.hasSource) return undefined;
    const { size, start, startAsUtc } = this.player.getDvrWindow();
    if (!size) return undefined;
    return {
      start,
      // End some seconds before the latest segment, so that playback at the live edge doesn't stall.
      end: Math.max(start, this.player.getDvrSeekOffset(size)),
      startDate: new Date((startAsUtc - start) * 1000),
    };
  }

  /** Returns the time at which second 0 of a recording was broadcast. Undefined for films. */
  getRecordingStart(): Date | undefined {
    const { manifestInfo } = this.player.getActiveStream()?.getStreamInfo() ?? {};
    const { availableFrom, loadedTime } = manifestInfo ?? {};
    // Ignore the year 1970, which the manifests of films contain instead of a broadcast time. If a manifest
    // contains no time, dash.js returns the time at which it has loaded the manifest.
    const isKnown = availableFrom?.getTime() && availableFrom.getTime() !== loadedTime?.getTime();
    return isKnown ? availableFrom : undefined;
  }

  getKeySystems(): KeySystem[] {
    return this.player.getProtectionController().getKeySystems();
  }

  /**
   * Returns the UUIDs of the key systems that can decrypt a track and for which a licence server is
   * known.
   */
  getOfferedKeySystems(track: MediaInfo): string[] {
    const known = this.player
      .getProtectionController()
      .getSupportedKeySystemMetadataFromContentProtection(
        track.contentProtection,
      ) as KeySystemInfo[];
    return known.filter(({ protData }) => protData).map(({ ks }) => ks.uuid);
  }

  setProtectionData(data: ProtectionDataSet) {
    this.player.setProtectionData(data);
  }

  /**
   * Passes the statuses of the decryption keys to dash.js, which then avoids the qualities without a
   * usable key.
   */
  setKeyStatuses(statuses: KeyStatuses) {
    const parsedKeyStatuses = Object.entries(statuses).map(([keyId, status]) => ({
      // Append a byte, which dash.js ignores. Without it, dash.js would reverse the byte order of the
      // id on some devices.
      keyId: hexToUint8Array(`${keyId.replaceAll('-', '')}00`),
      status,
    }));
    this.player
      .getProtectionController()
      .updateKeyStatusesMap({ parsedKeyStatuses, sessionToken: {} });
  }
}
