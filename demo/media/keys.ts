import { createHmac } from 'node:crypto';
import type { World } from '../core/world';
import { pictureTracks, type TrackName } from './clips';

export interface Key {
  /** What a player calls it. */
  id: Buffer;
  value: Buffer;
}

/** Each quality has a key of its own, so that a licence can leave one out; all languages share one. */
export const keysOf =
  (place: string, world: World) =>
  (track: TrackName): Key => {
    const name = track in pictureTracks ? track : 'sound';
    const bytes = createHmac('sha256', world.secrets.tokens)
      .update(`key ${place} ${name}`)
      .digest();
    return { id: bytes.subarray(0, 16), value: bytes.subarray(16) };
  };
