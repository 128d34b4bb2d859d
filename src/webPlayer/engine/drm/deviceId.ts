import { uint8ArrayToHex } from '../../../foundation/bytes';
import { webStorage } from '../core/browser/webStorage';

const STORAGE_KEY = 'TAVIK_DEVICE';

/** Older browsers make none by themselves. */
function randomUuid(): string {
  const digits = uint8ArrayToHex(crypto.getRandomValues(new Uint8Array(16)));
  // "4" and "a" mark it as a random one.
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})/, '$1-$2-4$3-a$4-');
}

/** The licence service counts the sets of a viewer by it. */
export function getDeviceId(): string {
  const known = webStorage.get(STORAGE_KEY);
  if (known) return known;
  const id = randomUuid();
  webStorage.set(STORAGE_KEY, id);
  return id;
}
