import type { DebugInput } from '../core/debug/types';
import { isShakaHandler } from './identity';
import { activeOf, getQualities, pictureOf } from './variants';

export const shakaInput: DebugInput = (_player, handler) => {
  if (!isShakaHandler(handler)) return undefined;
  const engine = handler.getEngine();
  const active = activeOf(engine.getVariantTracks());
  const qualities = getQualities(engine);
  const place = qualities.findIndex(({ active }) => active);
  return {
    audioCodec: active?.audioCodec ?? null,
    bandwidthEstimate: engine.getStats().estimatedBandwidth || 0,
    levelInfo: {
      availableLevels: qualities.map(pictureOf),
      nextLoadLevel: place < 0 ? null : place,
    },
    videoCodec: active?.videoCodec ?? null,
  };
};
