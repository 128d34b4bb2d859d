import { BehaviorSubject, fromEvent, merge, type Observable } from 'rxjs';
import { AUTO_LEVEL, levelsFrom } from '../core/levels';
import type { VideoLevel } from '../core/types';
import type { Engine } from './engine';
import { ShakaEvents } from './ShakaEvents';
import { activeOf, byBandwidth, getQualities, pictureOf, type Quality } from './variants';

/** Seconds that are seen before the chosen quality comes: at once, the picture would stand still. */
const MARGIN = 4;

/** The qualities of the picture, and which of them the engine may choose. */
export class ShakaLevels {
  /** When they may have changed. */
  readonly moments: Observable<unknown>;
  private readonly chosen = new BehaviorSubject(AUTO_LEVEL);
  /** All of the stream: the engine leaves out for half a minute what gave it trouble. */
  private readonly known = new Map<number, Quality>();

  constructor(
    private readonly engine: Engine,
    /** In bit/s, with the sound. */
    private readonly maxBandwidth = Number.POSITIVE_INFINITY,
  ) {
    const { ADAPTATION, KEY_STATUS_CHANGED, LOADING, TRACKS_CHANGED, VARIANT_CHANGED } =
      ShakaEvents;
    const types = [TRACKS_CHANGED, VARIANT_CHANGED, ADAPTATION];
    this.moments = merge(this.chosen, ...types.map((type) => fromEvent(engine, type)));
    fromEvent(engine, TRACKS_CHANGED).subscribe(this.select);
    // What lacks a key is left out for good.
    merge(fromEvent(engine, LOADING), fromEvent(engine, KEY_STATUS_CHANGED)).subscribe(() =>
      this.known.clear(),
    );
  }

  getLevels(): VideoLevel[] {
    for (const quality of getQualities(this.engine)) this.known.set(quality.videoId, quality);
    const qualities = [...this.known.values()].sort(byBandwidth);
    return levelsFrom(qualities.map((one) => ({ ...pictureOf(one), id: one.videoId })));
  }

  getCurrentLevel = () => this.chosen.value;

  setCurrentLevel(level: VideoLevel) {
    const isAuto = level.id === AUTO_LEVEL.id;
    // One of another video, or of this one before it is known.
    if (!isAuto && !this.getLevels().some(({ id }) => id === level.id)) return;
    this.engine.configure({ abr: { enabled: isAuto } });
    this.chosen.next(level);
    this.select();
  }

  /** What the engine leaves out at the time is seen once it is back. */
  private readonly select = () => {
    const { id } = this.chosen.value;
    const quality = getQualities(this.engine).find(({ videoId }) => videoId === id);
    if (quality && !quality.active) this.engine.selectVariantTrack(quality, true, MARGIN);
  };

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
