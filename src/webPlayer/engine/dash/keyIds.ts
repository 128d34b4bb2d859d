import { bytesOf, uint8ArrayToHex } from '../../../foundation/bytes';
import { isKeySystemPlayReady } from '../drm/keySystems';

/** What the set says of the keys that it was given, by the id of the key. */
export type KeyStatuses = Record<string, MediaKeyStatus>;

const playable: (MediaKeyStatus | undefined)[] = ['usable', 'status-pending'];

/** Their browsers count the first three fields of a PlayReady key id backwards. */
const withTurnedKeyIds = /(Edg|Ed|PlayStation 4?)\//;

/** The same id in the other order of bytes; nothing for what is no id. */
export function bigEndianToLittleEndianUuid(id: string): string | undefined {
  if (!/^[\da-f]{32}$/i.test(id)) return undefined;
  const turned = (from: number, to: number) =>
    id.slice(from, to).match(/../g)?.reverse().join('') ?? '';
  return turned(0, 8) + turned(8, 12) + turned(12, 16) + id.slice(16);
}

/** A key id of the set, as manifests write it. */
export function parseDrmStatusKeyId(keyId: BufferSource, keySystem?: string): string {
  const id = uint8ArrayToHex(bytesOf(keyId));
  const isTurned = isKeySystemPlayReady(keySystem) && withTurnedKeyIds.test(navigator.userAgent);
  return (isTurned && bigEndianToLittleEndianUuid(id)) || id;
}

/** Without statuses, and without a key, nothing speaks against it. */
export function isDrmKeyIdPlayable(keyId?: string | null, statuses?: KeyStatuses): boolean {
  if (!statuses || typeof keyId !== 'string') return true;
  const id = keyId.replaceAll('-', '').toLowerCase();
  return playable.includes(statuses[id] ?? statuses[bigEndianToLittleEndianUuid(id) ?? '']);
}
