import type { DebugInput } from '../core/debug/types';
import { isShakaHandler } from './identity';
import { findActive, getQualities, videoPropertiesOf } from './variants';

export const shakaInput: DebugInput = (_player, handler) => {
  if (!isShakaHandler(handler)) return undefined;
  const engine = handler.getEngine();
  const active = findActive(engine.getVariantTracks());
  const qualities = getQualities(engine);
  const index = qualities.findIndex(({ active }) => active);
  return {
    audioCodec: active?.audioCodec ?? null,
    bandwidthEstimate: engine.getStats().estimatedBandwidth || 0,
    levelInfo: {
      availableLevels: qualities.map(videoPropertiesOf),
      nextLoadLevel: index < 0 ? null : index,
    },
    videoCodec: active?.videoCodec ?? null,
  };
};
