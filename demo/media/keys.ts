import { createHmac } from 'node:crypto';
import type { World } from '../core/world';
import { type TrackName, videoTracks } from './clips';

export interface Key {
  /** Identifies the key in manifests and in requests for DRM licences. */
  id: Buffer;
  value: Buffer;
}

/**
 * Returns a function that returns the encryption key of a track. Each video quality has its own key, so
 * that a DRM licence can leave one out. All audio tracks share one key.
 */
export const keysOf =
  (path: string, world: World) =>
  (track: TrackName): Key => {
    const name = track in videoTracks ? track : 'sound';
    const bytes = createHmac('sha256', world.secrets.tokens).update(`key ${path} ${name}`).digest();
    return { id: bytes.subarray(0, 16), value: bytes.subarray(16) };
  };
