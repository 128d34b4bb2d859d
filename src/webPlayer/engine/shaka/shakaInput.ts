import type { DebugInput } from '../core/debug/types';
import { isShakaHandler } from './identity';
import { activeOf, getQualities, pictureOf } from './variants';

export const shakaInput: DebugInput = (_player, handler) => {
  if (!isShakaHandler(handler)) return undefined;
  const engine = handler.getEngine();
  const active = activeOf(engine.getVariantTracks());
  const qualities = getQualities(engine);
  const current = activeOf(qualities);
  const levels = qualities.map(pictureOf);
  const place = levels.findIndex(
    ({ bitrate }) => current && bitrate === pictureOf(current).bitrate,
  );
  return {
    audioCodec: active?.audioCodec ?? null,
    audioTrack: active?.language ?? null,
    bandwidthEstimate: engine.getStats().estimatedBandwidth || 0,
    bufferedRanges: handler.getBufferedRanges(),
    currentTime: handler.getCurrentTime(),
    duration: engine.isLive() ? undefined : engine.getMediaElement()?.duration,
    levelInfo: { availableLevels: levels, nextLoadLevel: place < 0 ? null : place },
    seekableRange: handler.getSeekableRange(),
    sourceUrl: engine.getAssetUri() ?? undefined,
    videoCodec: active?.videoCodec ?? null,
    ...handler.getDimensions(),
  };
};
