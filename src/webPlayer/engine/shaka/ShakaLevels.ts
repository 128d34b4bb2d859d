import {
  BehaviorSubject,
  distinctUntilChanged,
  fromEvent,
  map,
  merge,
  type Observable,
} from 'rxjs';
import { AUTO_LEVEL } from '../config/autoLevel';
import type { LevelChange } from '../core/events';
import { compareLevelChangeEvents } from '../core/handlers/HtmlVideoHandlerBase';
import type { VideoLevel } from '../core/types';
import type { Engine } from './engine';
import { ShakaEvents } from './ShakaEvents';
import { activeOf, bitrateOf, getQualities } from './variants';

/** Seconds that are seen before the chosen quality comes: at once, the picture would stand still. */
const MARGIN = 4;

/** The qualities of the picture, and which of them the engine may choose. */
export class ShakaLevels {
  readonly onChange: Observable<LevelChange>;
  private readonly chosen = new BehaviorSubject(AUTO_LEVEL);

  constructor(
    private readonly engine: Engine,
    /** In bit/s, with the sound. */
    private readonly maxBandwidth = Number.POSITIVE_INFINITY,
  ) {
    const { ADAPTATION, TRACKS_CHANGED, VARIANT_CHANGED } = ShakaEvents;
    const changes = [TRACKS_CHANGED, VARIANT_CHANGED, ADAPTATION].map((type) =>
      fromEvent(engine, type),
    );
    this.onChange = merge(this.chosen, ...changes).pipe(
      map(() => ({
        currentLevel: this.getCurrentLevel(),
        currentLevelVariant: 0,
        frameRate: this.getFrameRate(),
        levels: this.getLevels(),
        levelVariants: 1,
      })),
      distinctUntilChanged(compareLevelChangeEvents),
    );
  }

  getLevels(): VideoLevel[] {
    const levels = getQualities(this.engine).flatMap((quality) => {
      const { videoId, height, width } = quality;
      if (videoId === null || !height || !width) return [];
      return { bitrate: bitrateOf(quality), height, id: videoId, label: `${height}p`, width };
    });
    return [...levels, AUTO_LEVEL];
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
  limit(maxBandwidth = Number.POSITIVE_INFINITY) {
    const restrictions = { maxBandwidth: Math.min(maxBandwidth, this.maxBandwidth) };
    this.engine.configure({ abr: { restrictions } });
  }

  destroy() {
    this.chosen.complete();
  }
}
