import type { MediaInfo } from 'dashjs';
import type { DebugInput } from '../core/debug/types';
import { isDashHandler } from './identity';

/** Some streams write it as `video/mp4;codecs="avc1.4d401e"`. */
const codecOf = (track?: MediaInfo) =>
  /codecs="([^"]*)"/i.exec(track?.codec ?? '')?.[1] ?? track?.codec;

export const dashInput: DebugInput = (_player, handler) => {
  if (!isDashHandler(handler)) return undefined;
  const { dash } = handler;
  const audioTrack = dash.getCurrentTrack('audio');
  const throughput = dash.player.getAverageThroughput('video');
  return {
    audioCodec: codecOf(audioTrack),
    audioTrack: audioTrack?.lang,
    bandwidthEstimate: throughput && throughput * 1000,
    bufferedRanges: handler.getBufferedRanges(),
    currentTime: handler.getCurrentTime(),
    duration: handler.getDuration(),
    levelInfo: {
      availableLevels: dash
        .getQualities()
        .map(({ bitrate, height, width }) => ({ bitrate, height, width })),
      nextLoadLevel: dash.getCurrentQuality()?.index,
    },
    seekableRange: handler.getSeekableRange(),
    sourceUrl: dash.getSource(),
    videoCodec: codecOf(dash.getCurrentTrack('video')),
    ...handler.getDimensions(),
  };
};
