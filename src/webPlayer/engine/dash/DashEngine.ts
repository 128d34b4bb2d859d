import {
  type AdaptationSetRemovedNoCapabilitiesEvent,
  type ErrorEvent,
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
import { fromEventPattern, type Observable } from 'rxjs';
import { hexToUint8Array } from '../../../foundation/bytes';
import { getKeyFromValue } from '../../../foundation/values';
import type { DeepPartial } from '../core/merge';
import { isMedia } from '../core/source/isMedia';
import type { KeyStatuses } from './keyIds';
import { type Manifest, mendManifest } from './manifest';
import { plainTtml } from './plainTtml';

type ResponseInterceptor = Parameters<MediaPlayerClass['addResponseInterceptor']>[0];

/** A segment can be played from now on. */
export interface AppendedEvent {
  mediaType: MediaType;
  representationId: string;
  segmentType: string;
}

/** What the engine tells, by its own names, as far as somebody listens. */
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

/** One quality of the picture. */
export interface VideoQuality {
  bitrate: number;
  height: number;
  /** Its place among all qualities, of which the first has the lowest bitrate. */
  index: number;
  /** What decrypts it; nothing for a clear one. */
  keyId?: string;
  name: string;
  width: number;
}

export function keyIdOf(track: MediaInfo | null): string | undefined {
  const named = ({ cencDefaultKid }: { cencDefaultKid?: string }) => cencDefaultKid;
  return track?.contentProtection?.find(named)?.cencDefaultKid;
}

const qualityOf = (one: Representation): VideoQuality => ({
  bitrate: one.bandwidth,
  height: one.height,
  index: one.absoluteIndex,
  keyId: keyIdOf(one.mediaInfo),
  name: one.id,
  width: one.width,
});

/** A caption that is missing counts as one without a text: the engine would stop the picture, too. */
const checkSegment: ResponseInterceptor = async (response) => {
  const { request } = response.request.customData as { request?: { mediaType?: string } };
  const { data, status } = response;
  if (request?.mediaType === 'text') {
    return status === 200 ? response : { ...response, status: 200, data: new ArrayBuffer(0) };
  }
  // The engine would feed it to the decoder, and ask for the whole film at once.
  const isOther = request?.mediaType && data instanceof ArrayBuffer && !isMedia(data);
  return isOther ? { ...response, status: 404 } : response;
};

/** All that this player knows of its engine, which throws at most questions before it has a source. */
export class DashEngine {
  readonly player: MediaPlayerClass = MediaPlayer().create();

  constructor() {
    this.player.extend('TTMLParser', plainTtml, true);
    this.player.initialize(undefined, undefined, false);
    this.when('manifestLoaded').subscribe(({ data }) => mendManifest(data));
    this.when('periodSwitchCompleted').subscribe(({ toStreamInfo }) =>
      this.beginPart(toStreamInfo),
    );
  }

  /** What was not loaded in advance is asked for from second 0, where a later part has nothing. */
  private beginPart({ start }: StreamInfo) {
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

  /** What the engine calls an error, such as "DOWNLOAD_ERROR_ID_MANIFEST_CODE". */
  nameOf(code: number): string | undefined {
    return getKeyFromValue(MediaPlayer.errors, code);
  }

  attachElement(element: HTMLVideoElement) {
    this.player.attachView(element);
    // It would ask somebody else's server for the time where a stream names none.
    this.player.clearDefaultUTCTimingSources();
    this.player.addResponseInterceptor(checkSegment);
  }

  /** Begins at a second of the stream, or at what was on air at a certain time. */
  attachSource(url: string, start?: number | Date) {
    this.player.attachSource(
      url,
      start instanceof Date ? `posix:${start.getTime() / 1000}` : start,
    );
  }

  /** Lets go of everything, and forgets all settings. */
  reset() {
    this.player.reset();
  }

  destroy() {
    this.player.destroy();
  }

  configure(settings: DeepPartial<MediaPlayerSettingClass>) {
    this.player.updateSettings(settings as MediaPlayerSettingClass);
  }

  /** In bit/s. The engine counts in kbit/s, and knows no limit as -1. */
  limitBitrate(maximum: number) {
    const video = Number.isFinite(maximum) ? maximum / 1000 : -1;
    this.configure({ streaming: { abr: { maxBitrate: { video } } } });
  }

  /** Whether the engine chooses the quality of the picture by itself. */
  set isAdaptive(video: boolean) {
    this.configure({ streaming: { abr: { autoSwitchBitrate: { video } } } });
  }

  /** Whether the engine chooses nothing better than the element can show. */
  set isLimitedBySize(limitBitrateByPortal: boolean) {
    this.configure({ streaming: { abr: { limitBitrateByPortal } } });
  }

  get hasSource(): boolean {
    return this.player.isReady();
  }

  getTracks(type: MediaType): MediaInfo[] {
    return this.hasSource ? this.player.getTracksFor(type) : [];
  }

  /** Those of a part of the stream that may not play yet. */
  getTracksOf(part: StreamInfo, type: MediaType): MediaInfo[] {
    return this.player.getDashAdapter().getAllMediaInfoForType(part, type);
  }

  /** Among the tracks that are like this, the engine chooses one for the next part that begins. */
  beginWith(type: MediaType, like: MediaSettings) {
    this.player.setInitialMediaSettingsFor(type, like);
  }

  getCurrentTrack(type: MediaType): MediaInfo | undefined {
    return (this.hasSource && this.player.getCurrentTrackFor(type)) || undefined;
  }

  setCurrentTrack(track: MediaInfo) {
    this.player.setCurrentTrack(track);
  }

  /** Other parts begin with one like it: while the engine prepares a part, it hears of no choice. */
  setTextTrack(track: MediaInfo) {
    const { accessibility, lang, roles } = track;
    this.beginWith('text', {
      accessibility: accessibility?.[0],
      lang: lang ?? undefined,
      role: roles?.[0],
    });
    this.player.setTextTrack(this.getTracks('text').indexOf(track));
  }

  /** Loads no more of it, if it is the one that is being loaded. */
  leaveTextTrack(track: MediaInfo) {
    const isCurrent =
      this.player.getCurrentTextTrackIndex() === this.getTracks('text').indexOf(track);
    if (isCurrent) this.player.setTextTrack(-1);
  }

  /** All of them, also those that a limit forbids at the time. */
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
    // Else a lower quality comes only after all that has been loaded, a minute later.
    const isLower = bitrate < (this.getRepresentation('video')?.bandwidth ?? 0);
    this.player.setRepresentationForTypeById('video', name, isLower);
  }

  /** What is being played of the picture or of the sound. */
  getRepresentation(type: 'audio' | 'video'): Representation | undefined {
    return (this.hasSource && this.player.getCurrentRepresentationForType(type)) || undefined;
  }

  /** In seconds; nothing while no segment is known. */
  getSegmentDuration(): number | undefined {
    const current = this.getRepresentation('video') ?? this.getRepresentation('audio');
    return current?.segmentDuration || undefined;
  }

  getSource(): string | undefined {
    const source = this.hasSource && this.player.getSource();
    return typeof source === 'string' ? source : undefined;
  }

  /** Gives whether it has a way to go. */
  seek(time: number): boolean {
    this.player.seekToPresentationTime(time);
    return this.player.isSeeking();
  }

  nudge(seconds: number) {
    this.seek(this.player.getVideoElement().currentTime + seconds);
  }

  /** Asks for more of the stream, after it has given up. */
  goOn() {
    this.player.getActiveStream()?.startScheduleControllers();
  }

  /** Asks for nothing more of the stream. What is there stays. */
  stop() {
    this.player.getActiveStream()?.deactivate(true);
  }

  /** Reads the manifest anew. Gives the second at which the stream ends, if it has come to that. */
  async askForEnd(): Promise<number | undefined> {
    const manifest = await new Promise<{ mediaPresentationDuration?: number } | null>((resolve) =>
      this.player.refreshManifest(resolve),
    );
    return manifest?.mediaPresentationDuration;
  }

  /** What can be seen of a live stream; nothing before the engine has measured it. */
  getWindow() {
    if (!this.hasSource) return undefined;
    const { size, start, startAsUtc } = this.player.getDvrWindow();
    if (!size) return undefined;
    return {
      start,
      // The latest seconds are kept back, so that there is something to load in advance.
      end: Math.max(start, this.player.getDvrSeekOffset(size)),
      startDate: new Date((startAsUtc - start) * 1000),
    };
  }

  /** When the second 0 of a recording was on air. */
  getRecordingStart(): Date | undefined {
    const { manifestInfo } = this.player.getActiveStream()?.getStreamInfo() ?? {};
    // Films have 1970 there.
    return manifestInfo?.availableFrom?.getTime() ? manifestInfo.availableFrom : undefined;
  }

  getKeySystems(): KeySystem[] {
    return this.player.getProtectionController().getKeySystems();
  }

  /** The key systems that a track names and that licences were offered for. */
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

  /** It plays around the keys that it hears no good of. */
  setKeyStatuses(statuses: KeyStatuses) {
    const parsedKeyStatuses = Object.entries(statuses).map(([keyId, status]) => ({
      // Ids of the usual length would be turned around on some sets; the rest is not read.
      keyId: hexToUint8Array(`${keyId.replaceAll('-', '')}00`),
      status,
    }));
    this.player
      .getProtectionController()
      .updateKeyStatusesMap({ parsedKeyStatuses, sessionToken: {} });
  }
}
