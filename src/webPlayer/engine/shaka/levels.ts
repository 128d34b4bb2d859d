import { AUTO_LEVEL } from '../config/autoLevel';
import type { VideoLevel } from '../core/types';
import type { Engine } from './engine';
import { bitrateOf, getQualities } from './variants';

/** As the viewer knows them, the lowest first. */
export const getLevels = (engine: Engine): VideoLevel[] => [
  ...getQualities(engine).flatMap((quality) => {
    const { videoId, height, width } = quality;
    if (videoId === null || !height || !width) return [];
    return { bitrate: bitrateOf(quality), height, id: videoId, label: `${height}p`, width };
  }),
  AUTO_LEVEL,
];

/** Seconds that are seen before the other quality comes: at once, the picture would stand still. */
const MARGIN = 4;

export function setLevel(engine: Engine, { id }: VideoLevel) {
  engine.configure({ abr: { enabled: id === AUTO_LEVEL.id } });
  const chosen = getQualities(engine).find(({ videoId }) => videoId === id);
  if (chosen) engine.selectVariantTrack(chosen, true, MARGIN);
}
