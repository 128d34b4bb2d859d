/*
 * Reads the codecs of the current AVPlay streams for the debug overlay. Handlers of other engines
 * give undefined, whereas a Tizen handler gives an object in which null marks an unknown codec.
 */
import type { DebugInput } from '../core/debug/types';
import { AVPlayStreamType } from './avplay';
import { isTizenHandler } from './identity';
import { parseAudioTrackInfo, parseVideoTrackInfo } from './trackInfo';
import { tryOrUndefined } from './tryOrUndefined';

export const tizenInput: DebugInput = (_player, handler) => {
  if (!isTizenHandler(handler)) return undefined;
  // If the getter throws, the empty list makes both codecs null.
  const tracks = tryOrUndefined(() => handler.getEngine().getCurrentStreamInfo()) ?? [];
  const audio = tracks.find(({ type }) => type === AVPlayStreamType.AUDIO);
  const video = tracks.find(({ type }) => type === AVPlayStreamType.VIDEO);
  return {
    audioCodec: audio ? parseAudioTrackInfo(audio).fourCC : null,
    videoCodec: video ? parseVideoTrackInfo(video).fourCC : null,
  };
};
