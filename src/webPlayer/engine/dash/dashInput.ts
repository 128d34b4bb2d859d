import type { MediaInfo } from 'dashjs';
import type { DebugInput } from '../core/debug/types';
import { isDashHandler } from './identity';

/**
 * Returns the codec of a track, such as `avc1.4d401e`. Some streams state it within a MIME type:
 * `video/mp4;codecs="avc1.4d401e"`.
 */
const codecOf = (track?: MediaInfo) =>
  /codecs="([^"]*)"/i.exec(track?.codec ?? '')?.[1] ?? track?.codec;

export const dashInput: DebugInput = (_player, handler) => {
  if (!isDashHandler(handler)) return undefined;
  const { dash } = handler;
  const throughput = dash.player.getAverageThroughput('video');
  return {
    audioCodec: codecOf(dash.getCurrentTrack('audio')),
    bandwidthEstimate: throughput && throughput * 1000,
    levelInfo: {
      availableLevels: dash.getQualities(),
      nextLoadLevel: dash.getCurrentQuality()?.index,
    },
    videoCodec: codecOf(dash.getCurrentTrack('video')),
  };
};
