import { bytesOf, uint8ArrayToHex } from '../../../foundation/bytes';
import { isKeySystemPlayReady } from '../drm/keySystems';

/** The status of each decryption key on this device, by key id. */
export type KeyStatuses = Record<string, MediaKeyStatus>;

const playableStatuses: (MediaKeyStatus | undefined)[] = ['usable', 'status-pending'];

/** Browsers that report PlayReady key ids with the bytes of the first three fields reversed. */
const browsersWithReversedKeyIds = /(Edg|Ed|PlayStation 4?)\//;

/**
 * Converts a key id to the other byte order, by reversing the bytes of its first three fields. Returns
 * undefined if `id` isn't a key id.
 */
export function bigEndianToLittleEndianUuid(id: string): string | undefined {
  if (!/^[\da-f]{32}$/i.test(id)) return undefined;
  const reversed = (from: number, to: number) =>
    id.slice(from, to).match(/../g)?.reverse().join('') ?? '';
  return reversed(0, 8) + reversed(8, 12) + reversed(12, 16) + id.slice(16);
}

/** Converts a key id that the browser reports to hexadecimal digits in the byte order of manifests. */
export function parseDrmStatusKeyId(keyId: BufferSource, keySystem?: string): string {
  const id = uint8ArrayToHex(bytesOf(keyId));
  const isReversed =
    isKeySystemPlayReady(keySystem) && browsersWithReversedKeyIds.test(navigator.userAgent);
  return (isReversed && bigEndianToLittleEndianUuid(id)) || id;
}

/**
 * Whether a quality can be decrypted with the key that has this id. Also true if the quality isn't
 * encrypted, or if no key status is known yet.
 */
export function isDrmKeyIdPlayable(keyId?: string | null, statuses?: KeyStatuses): boolean {
  if (!statuses || typeof keyId !== 'string') return true;
  const id = keyId.replaceAll('-', '').toLowerCase();
  return playableStatuses.includes(statuses[id] ?? statuses[bigEndianToLittleEndianUuid(id) ?? '']);
}
