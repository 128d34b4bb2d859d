import type { DebugInput } from '../core/debug/types';
import { AVPlayStreamType } from './avplay';
import { isTizenHandler } from './identity';
import { quietly } from './quietly';
import { parseAudioTrackInfo, parseVideoTrackInfo } from './trackInfo';

export const tizenInput: DebugInput = (_player, handler) => {
  if (!isTizenHandler(handler)) return undefined;
  const tracks = quietly(() => handler.getEngine().getCurrentStreamInfo()) ?? [];
  const audio = tracks.find(({ type }) => type === AVPlayStreamType.AUDIO);
  const video = tracks.find(({ type }) => type === AVPlayStreamType.VIDEO);
  return {
    audioCodec: audio ? parseAudioTrackInfo(audio).fourCC : null,
    videoCodec: video ? parseVideoTrackInfo(video).fourCC : null,
  };
};
