import { BehaviorSubject, fromEvent, merge, type Observable } from 'rxjs';
import { AUTO_LEVEL, createLevels } from '../core/levels';
import type { VideoLevel } from '../core/types';
import type { Engine } from './engine';
import { ShakaEvents } from './ShakaEvents';
import { byBandwidth, findActive, getQualities, type Quality, videoPropertiesOf } from './variants';

/**
 * Seconds of buffered video that are kept when the viewer chooses another quality. Without them, the
 * video would stall until the new quality is loaded.
 */
const SAFE_MARGIN_SECONDS = 4;

/**
 * The video qualities of a stream. Applies the viewer's choice and the bitrate limits to Shaka Player.
 */
export class ShakaLevels {
  /** Emits when the list of qualities or the chosen quality may have changed. */
  readonly changes: Observable<unknown>;
  private readonly chosenLevel = new BehaviorSubject(AUTO_LEVEL);
  /**
   * All qualities of the stream, by id. This list is needed because Shaka Player leaves out a quality
   * for half a minute after an error.
   */
  private readonly knownQualities = new Map<number, Quality>();

  constructor(
    private readonly engine: Engine,
    /** Configured bitrate limit for video and audio together, in bit/s. */
    private readonly maxBandwidth = Number.POSITIVE_INFINITY,
  ) {
    const { ADAPTATION, KEY_STATUS_CHANGED, LOADING, TRACKS_CHANGED, VARIANT_CHANGED } =
      ShakaEvents;
    const types = [TRACKS_CHANGED, VARIANT_CHANGED, ADAPTATION];
    this.changes = merge(this.chosenLevel, ...types.map((type) => fromEvent(engine, type)));
    fromEvent(engine, TRACKS_CHANGED).subscribe(this.applyChosenLevel);
    // Clear the known qualities when a video is loaded or its keys change. `getLevels` then collects
    // them again, without those that have no usable key.
    merge(fromEvent(engine, LOADING), fromEvent(engine, KEY_STATUS_CHANGED)).subscribe(() =>
      this.knownQualities.clear(),
    );
  }

  getLevels(): VideoLevel[] {
    for (const quality of getQualities(this.engine))
      this.knownQualities.set(quality.videoId, quality);
    const qualities = [...this.knownQualities.values()].sort(byBandwidth);
    return createLevels(qualities.map((one) => ({ ...videoPropertiesOf(one), id: one.videoId })));
  }

  getCurrentLevel = () => this.chosenLevel.value;

  setCurrentLevel(level: VideoLevel) {
    const isAuto = level.id === AUTO_LEVEL.id;
    // Ignore a quality that isn't among those of the current video.
    if (!isAuto && !this.getLevels().some(({ id }) => id === level.id)) return;
    this.engine.configure({ abr: { enabled: isAuto } });
    this.chosenLevel.next(level);
    this.applyChosenLevel();
  }

  /**
   * Makes Shaka Player switch to the chosen quality. Called again when Shaka Player's list of qualities
   * changes, because the chosen quality may be missing from it for a while.
   */
  private readonly applyChosenLevel = () => {
    const { id } = this.chosenLevel.value;
    const quality = getQualities(this.engine).find(({ videoId }) => videoId === id);
    if (quality && !quality.active)
      this.engine.selectVariantTrack(quality, true, SAFE_MARGIN_SECONDS);
  };

  getFrameRate = () => findActive(this.engine.getVariantTracks())?.frameRate ?? undefined;

  /**
   * Limits the bitrate of automatically chosen qualities, in bit/s. The limit of the configuration
   * still applies.
   */
  limitBandwidth(maxBandwidth: number) {
    const restrictions = { maxBandwidth: Math.min(maxBandwidth, this.maxBandwidth) };
    this.engine.configure({ abr: { restrictions } });
  }

  destroy() {
    this.chosenLevel.complete();
  }
}
