import { isKeySystemPlayReady } from '../core/keySystems';

/** What the set says of the keys that it was given, by the id of the key. */
export type KeyStatuses = Record<string, MediaKeyStatus>;

const playable: (MediaKeyStatus | undefined)[] = ['usable', 'status-pending'];

/** Their browsers count the first three fields of a PlayReady key id backwards. */
const withTurnedKeyIds = /(Edg|Ed|PlayStation 4?)\//;

export const uint8ArrayToHex = (bytes: Uint8Array): string =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');

export const hexToUint8Array = (hex: string): Uint8Array =>
  Uint8Array.from(hex.match(/../g) ?? [], (byte) => Number.parseInt(byte, 16));

/** The same id in the other order of bytes; nothing for what is no id. */
export function bigEndianToLittleEndianUuid(id: string): string | undefined {
  if (!/^[\da-f]{32}$/i.test(id)) return undefined;
  const turned = (from: number, to: number) =>
    id.slice(from, to).match(/../g)?.reverse().join('') ?? '';
  return turned(0, 8) + turned(8, 12) + turned(12, 16) + id.slice(16);
}

/** A key id of the set, as manifests write it. */
export function parseDrmStatusKeyId(keyId: BufferSource, keySystem?: string): string {
  const bytes = ArrayBuffer.isView(keyId)
    ? new Uint8Array(keyId.buffer, keyId.byteOffset, keyId.byteLength)
    : new Uint8Array(keyId);
  const id = uint8ArrayToHex(bytes);
  const isTurned = isKeySystemPlayReady(keySystem) && withTurnedKeyIds.test(navigator.userAgent);
  return (isTurned && bigEndianToLittleEndianUuid(id)) || id;
}

/** Without statuses, and without a key, nothing speaks against it. */
export function isDrmKeyIdPlayable(keyId?: string | null, statuses?: KeyStatuses): boolean {
  if (!statuses || typeof keyId !== 'string') return true;
  const id = keyId.replaceAll('-', '').toLowerCase();
  return playable.includes(statuses[id] ?? statuses[bigEndianToLittleEndianUuid(id) ?? '']);
}
