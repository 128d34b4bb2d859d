import type { MediaInfo, QualityChangeRequestedEvent } from 'dashjs';
import { BehaviorSubject, filter, Subject, take, takeUntil } from 'rxjs';
import type { LevelChange } from '../core/events';
import { AUTO_LEVEL, createLevels } from '../core/levels';
import type { VideoLevel } from '../core/types';
import { type AppendedEvent, type DashEngine, keyIdOf, type VideoQuality } from './DashEngine';
import { isDrmKeyIdPlayable, type KeyStatuses } from './keyIds';

interface Options {
  capLevelToPlayerSize: boolean;
  /**
   * Bitrate limit for automatically chosen qualities, in kbit/s. Undefined, 0 or a negative value means
   * no limit.
   */
  configuredMaxBitrate?: number;
  dash: DashEngine;
}

/** State while no video is loaded. The only entry in the list of qualities is automatic quality. */
const initialState: LevelChange = {
  currentLevel: AUTO_LEVEL,
  currentLevelVariant: 0,
  levels: [AUTO_LEVEL],
  levelVariants: 1,
};

/**
 * The video qualities of a DASH stream: lists those that can be decrypted and applies the viewer's
 * choice.
 */
export class DashLevels {
  readonly state = new BehaviorSubject(initialState);
  private readonly resets = new Subject<void>();
  /** Bitrate limit for automatically chosen qualities, in bit/s. */
  private maxBandwidth = Number.POSITIVE_INFINITY;
  private keyStatuses?: KeyStatuses;
  private chosenLevel = AUTO_LEVEL;

  constructor(private readonly options: Options) {}

  /**
   * Reads the qualities of a new period of the stream. If the viewer has chosen a quality, selects the
   * most similar quality of this period.
   */
  startPeriod() {
    this.syncLevels();
    if (this.chosenLevel !== AUTO_LEVEL) this.setCurrentLevel(this.chosenLevel);
  }

  private syncLevels() {
    const { dash } = this.options;
    const qualities = dash.getQualities().filter(this.isPlayable);
    this.change({
      levels: createLevels(qualities.map((quality) => ({ ...quality, id: quality.index }))),
      levelVariants: dash.getTracks('video').length,
      frameRate: dash.getRepresentation('video')?.frameRate,
    });
  }

  setCurrentLevel(level: VideoLevel) {
    const { capLevelToPlayerSize, dash } = this.options;
    const isAuto = level.id === AUTO_LEVEL.id;
    const currentLevel = isAuto ? AUTO_LEVEL : this.findNearest(level);
    const quality = dash.getQualities().find(({ index }) => index === currentLevel?.id);
    // Ignore the choice while the qualities of the video aren't known yet.
    if (!currentLevel) return;
    this.chosenLevel = isAuto ? AUTO_LEVEL : level;
    this.change({ currentLevel });
    this.applyLimit();
    dash.isAdaptive = isAuto;
    dash.isLimitedBySize = isAuto && capLevelToPlayerSize;
    if (quality) dash.setQuality(quality);
  }

  private findNearest({ bitrate, height }: VideoLevel): VideoLevel | undefined {
    const known = this.state.value.levels.filter(({ id }) => id !== AUTO_LEVEL.id);
    const distance = (level: VideoLevel) => Math.abs(level.height - height);
    return known.sort(
      (a, b) =>
        distance(a) - distance(b) || Math.abs(a.bitrate - bitrate) - Math.abs(b.bitrate - bitrate),
    )[0];
  }

  setCurrentLevelVariant(index: number) {
    if (index < 0 || index >= this.state.value.levelVariants) {
      throw new Error('Invalid level variant!');
    }
    this.change({ currentLevelVariant: index });
  }

  handleQualityChangeRequested({ mediaType, newRepresentation }: QualityChangeRequestedEvent) {
    if (mediaType === 'video') this.change({ frameRate: newRepresentation.frameRate });
  }

  /**
   * Leaves out the qualities without a usable decryption key. If the current video track has no other
   * quality, switches to a video track that has one. Returns false if nothing can be played.
   */
  restrict(keyStatuses: KeyStatuses): boolean {
    const { dash } = this.options;
    this.keyStatuses = keyStatuses;
    dash.setKeyStatuses(keyStatuses);
    const qualities = dash.getQualities();
    const withoutKey = qualities.filter((quality) => !this.isPlayable(quality));
    dash.setKeyStatuses(
      Object.fromEntries(withoutKey.map(({ keyId = '' }) => [keyId, 'internal-error'])),
    );
    const current = dash.getCurrentQuality();
    if (current && !this.isPlayable(current)) this.leaveQuality(current);
    const isNonePlayable = qualities.length > 0 && withoutKey.length === qualities.length;
    const otherTrack = isNonePlayable
      ? dash.getTracks('video').find(this.isTrackPlayable)
      : undefined;
    if (otherTrack) dash.setCurrentTrack(otherTrack);
    this.syncLevels();
    const { currentLevel, levels } = this.state.value;
    if (!levels.some(({ id }) => id === currentLevel.id)) this.setCurrentLevel(AUTO_LEVEL);
    return !isNonePlayable || otherTrack !== undefined;
  }

  /**
   * Moves playback away from a quality whose decryption key is missing: seeks 10 ms ahead as soon as a
   * segment of another quality is buffered.
   */
  private leaveQuality({ name }: VideoQuality) {
    const { dash } = this.options;
    const isOther = ({ mediaType, representationId, segmentType }: AppendedEvent) =>
      mediaType === 'video' && segmentType === 'MediaSegment' && representationId !== name;
    const appended = dash.when('bytesAppendedEndFragment').pipe(filter(isOther), take(1));
    appended.pipe(takeUntil(this.resets)).subscribe(() => dash.nudge(0.01));
  }

  /**
   * Limits the bitrate of automatically chosen qualities, in bit/s. The limit of the configuration
   * still applies.
   */
  limitBandwidth(maxBandwidth: number) {
    this.maxBandwidth = maxBandwidth;
    this.applyLimit();
  }

  private applyLimit() {
    const { configuredMaxBitrate = 0, dash } = this.options;
    const configured =
      configuredMaxBitrate > 0 ? configuredMaxBitrate * 1000 : Number.POSITIVE_INFINITY;
    const isAuto = this.state.value.currentLevel.id === AUTO_LEVEL.id;
    // Lift the limits if the viewer has chosen a quality.
    dash.limitBitrate(isAuto ? Math.min(configured, this.maxBandwidth) : Number.POSITIVE_INFINITY);
  }

  private isPlayable = ({ keyId }: VideoQuality) => isDrmKeyIdPlayable(keyId, this.keyStatuses);
  private isTrackPlayable = (track: MediaInfo) =>
    isDrmKeyIdPlayable(keyIdOf(track), this.keyStatuses);

  private change(change: Partial<LevelChange>) {
    this.state.next({ ...this.state.value, ...change });
  }

  reset() {
    this.resets.next();
    this.chosenLevel = AUTO_LEVEL;
    this.keyStatuses = undefined;
    this.state.next(initialState);
  }

  destroy() {
    this.state.complete();
  }
}
