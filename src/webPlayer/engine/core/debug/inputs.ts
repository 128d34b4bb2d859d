import type Hls from 'hls.js';
import { isHlsHandler } from '../handlers/hls/identity';
import type { DebugInput } from './types';

/** Reads the debug data that every handler provides. Other inputs add the data of a single engine. */
export const handlerInput: DebugInput = (_, handler) => ({
  ...handler.getDimensions(),
  audioTrack: handler.getCurrentAudioTrack()?.lang,
  bufferedRanges: handler.getBufferedRanges(),
  currentTime: handler.getCurrentTime(),
  duration: handler.getDuration(),
  handlerType: handler.getFriendlyName(),
  seekableRange: handler.getSeekableRange(),
  sourceUrl: handler.getSourceUrl(),
});

export const hlsInput: DebugInput = (_, handler) => {
  const hls = isHlsHandler(handler) && (handler.getEngine() as Hls | undefined);
  if (!hls) return undefined;
  const { currentLevel, levels, loadLevel, nextLevel, nextLoadLevel } = hls;
  const playing = levels[currentLevel];
  const isChanging = nextLevel !== currentLevel;
  return {
    audioCodec: playing?.audioCodec,
    bandwidthEstimate: hls.bandwidthEstimate,
    levelInfo: {
      availableLevels: levels,
      currentLevel,
      loadLevel,
      nextLevel: isChanging ? nextLevel : null,
      nextLoadLevel,
    },
    videoCodec: playing?.videoCodec,
  };
};
