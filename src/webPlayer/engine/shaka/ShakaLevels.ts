import { BehaviorSubject, fromEvent, merge, type Observable } from 'rxjs';
import { AUTO_LEVEL, levelsFrom } from '../core/levels';
import type { VideoLevel } from '../core/types';
import type { Engine } from './engine';
import { ShakaEvents } from './ShakaEvents';
import { activeOf, getQualities, pictureOf } from './variants';

/** Seconds that are seen before the chosen quality comes: at once, the picture would stand still. */
const MARGIN = 4;

/** The qualities of the picture, and which of them the engine may choose. */
export class ShakaLevels {
  /** When they may have changed. */
  readonly moments: Observable<unknown>;
  private readonly chosen = new BehaviorSubject(AUTO_LEVEL);

  constructor(
    private readonly engine: Engine,
    /** In bit/s, with the sound. */
    private readonly maxBandwidth = Number.POSITIVE_INFINITY,
  ) {
    const { ADAPTATION, TRACKS_CHANGED, VARIANT_CHANGED } = ShakaEvents;
    const types = [TRACKS_CHANGED, VARIANT_CHANGED, ADAPTATION];
    this.moments = merge(this.chosen, ...types.map((type) => fromEvent(engine, type)));
  }

  getLevels(): VideoLevel[] {
    const qualities = getQualities(this.engine);
    return levelsFrom(qualities.map((one) => ({ ...pictureOf(one), id: one.videoId })));
  }

  getCurrentLevel = () => this.chosen.value;

  setCurrentLevel(level: VideoLevel) {
    const isAuto = level.id === AUTO_LEVEL.id;
    const quality = getQualities(this.engine).find(({ videoId }) => videoId === level.id);
    // One of another video, or of this one before it is known.
    if (!quality && !isAuto) return;
    this.engine.configure({ abr: { enabled: isAuto } });
    if (quality) this.engine.selectVariantTrack(quality, true, MARGIN);
    this.chosen.next(level);
  }

  getFrameRate = () => activeOf(this.engine.getVariantTracks())?.frameRate ?? undefined;

  /** On top of what the configuration allows. */
  limit(maxBandwidth: number) {
    const restrictions = { maxBandwidth: Math.min(maxBandwidth, this.maxBandwidth) };
    this.engine.configure({ abr: { restrictions } });
  }

  destroy() {
    this.chosen.complete();
  }
}
