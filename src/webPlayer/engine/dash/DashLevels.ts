import type { MediaInfo, QualityChangeRequestedEvent } from 'dashjs';
import { BehaviorSubject, filter, Subject, take, takeUntil } from 'rxjs';
import type { LevelChange } from '../core/events';
import { AUTO_LEVEL, levelsFrom } from '../core/levels';
import type { VideoLevel } from '../core/types';
import { type AppendedEvent, type DashEngine, keyIdOf, type VideoQuality } from './DashEngine';
import { isDrmKeyIdPlayable, type KeyStatuses } from './keyIds';

interface Options {
  capLevelToPlayerSize: boolean;
  /** In kbit/s, as the engine counts; nothing, or less than 1, for none. */
  configuredMaximum?: number;
  dash: DashEngine;
}

/** While nothing is loaded. */
const atRest: LevelChange = {
  currentLevel: AUTO_LEVEL,
  currentLevelVariant: 0,
  levels: [AUTO_LEVEL],
  levelVariants: 1,
};

/** The qualities of the picture: those that there are, those that may be played, and the chosen one. */
export class DashLevels {
  readonly state = new BehaviorSubject(atRest);
  private readonly ends = new Subject<void>();
  /** In bit/s. */
  private maxBandwidth = Number.POSITIVE_INFINITY;
  private keyStatuses?: KeyStatuses;
  private chosen = AUTO_LEVEL;

  constructor(private readonly options: Options) {}

  /** Each part of a stream has qualities of its own. */
  beginPart() {
    this.syncLevels();
    if (this.chosen !== AUTO_LEVEL) this.setCurrentLevel(this.chosen);
  }

  private syncLevels() {
    const { dash } = this.options;
    const qualities = dash.getQualities().filter(this.isPlayable);
    this.change({
      levels: levelsFrom(qualities.map((quality) => ({ ...quality, id: quality.index }))),
      levelVariants: dash.getTracks('video').length,
      frameRate: dash.getRepresentation('video')?.frameRate,
    });
  }

  setCurrentLevel(level: VideoLevel) {
    const { capLevelToPlayerSize, dash } = this.options;
    const isAuto = level.id === AUTO_LEVEL.id;
    const currentLevel = isAuto ? AUTO_LEVEL : this.findNearest(level);
    const quality = dash.getQualities().find(({ index }) => index === currentLevel?.id);
    // Nothing is known of the video yet.
    if (!currentLevel) return;
    this.chosen = isAuto ? AUTO_LEVEL : level;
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
      (one, other) =>
        distance(one) - distance(other) ||
        Math.abs(one.bitrate - bitrate) - Math.abs(other.bitrate - bitrate),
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
   * Leaves out the qualities without a usable key. If the current track has no other quality, switches to a
   * track that has one. Returns whether there is anything left to play.
   */
  restrict(keyStatuses: KeyStatuses): boolean {
    const { dash } = this.options;
    this.keyStatuses = keyStatuses;
    dash.setKeyStatuses(keyStatuses);
    const qualities = dash.getQualities();
    const missing = qualities.filter((quality) => !this.isPlayable(quality));
    dash.setKeyStatuses(
      Object.fromEntries(missing.map(({ keyId = '' }) => [keyId, 'internal-error'])),
    );
    const current = dash.getCurrentQuality();
    if (current && !this.isPlayable(current)) this.leave(current);
    const hasNone = qualities.length > 0 && missing.length === qualities.length;
    const otherTrack = hasNone ? dash.getTracks('video').find(this.isTrackPlayable) : undefined;
    if (otherTrack) dash.setCurrentTrack(otherTrack);
    this.syncLevels();
    const { currentLevel, levels } = this.state.value;
    if (!levels.some(({ id }) => id === currentLevel.id)) this.setCurrentLevel(AUTO_LEVEL);
    return !hasNone || otherTrack !== undefined;
  }

  /** The decoder waits for the missing key until it is moved on, once there is another picture. */
  private leave({ name }: VideoQuality) {
    const { dash } = this.options;
    const isOther = ({ mediaType, representationId, segmentType }: AppendedEvent) =>
      mediaType === 'video' && segmentType === 'MediaSegment' && representationId !== name;
    const appended = dash.when('bytesAppendedEndFragment').pipe(filter(isOther), take(1));
    appended.pipe(takeUntil(this.ends)).subscribe(() => dash.nudge(0.01));
  }

  /** On top of what the configuration allows. */
  limit(maxBandwidth: number) {
    this.maxBandwidth = maxBandwidth;
    this.applyLimit();
  }

  private applyLimit() {
    const { configuredMaximum = 0, dash } = this.options;
    const configured = configuredMaximum > 0 ? configuredMaximum * 1000 : Number.POSITIVE_INFINITY;
    const isAuto = this.state.value.currentLevel.id === AUTO_LEVEL.id;
    // Who chooses a quality gets it.
    dash.limitBitrate(isAuto ? Math.min(configured, this.maxBandwidth) : Number.POSITIVE_INFINITY);
  }

  private isPlayable = ({ keyId }: VideoQuality) => isDrmKeyIdPlayable(keyId, this.keyStatuses);
  private isTrackPlayable = (track: MediaInfo) =>
    isDrmKeyIdPlayable(keyIdOf(track), this.keyStatuses);

  private change(change: Partial<LevelChange>) {
    this.state.next({ ...this.state.value, ...change });
  }

  reset() {
    this.ends.next();
    this.chosen = AUTO_LEVEL;
    this.keyStatuses = undefined;
    this.state.next(atRest);
  }

  destroy() {
    this.state.complete();
  }
}
