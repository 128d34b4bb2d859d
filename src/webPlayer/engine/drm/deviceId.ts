import { uint8ArrayToHex } from '../../../foundation/bytes';
import { webStorage } from '../core/browser/webStorage';

const STORAGE_KEY = 'TAVIK_DEVICE';

/** Returns a random UUID. Older browsers have no `crypto.randomUUID`. */
function randomUuid(): string {
  const digits = uint8ArrayToHex(crypto.getRandomValues(new Uint8Array(16)));
  // Set the digits that mark the UUID as a random one: "4" for the version and "a" for the variant.
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})/, '$1-$2-4$3-a$4-');
}

/**
 * Returns the stored id of this device, or creates one. The licence service uses it to count the
 * devices of a viewer.
 */
export function getDeviceId(): string {
  const stored = webStorage.get(STORAGE_KEY);
  if (stored) return stored;
  const id = randomUuid();
  webStorage.set(STORAGE_KEY, id);
  return id;
}
