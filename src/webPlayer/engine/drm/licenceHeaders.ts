import { base64EncodeUint8Array } from '../../../foundation/bytes';
import type { KeySystem } from '../core/constants';

/**
 * Returns the headers that a licence request needs: the authorisation, the key system and, if known,
 * the key ids.
 */
export function licenceHeaders(
  authorisationToken: string,
  system: KeySystem,
  keyIds: string[] = [],
): Record<string, string> {
  const info = JSON.stringify({ system, key_ids: keyIds.length > 0 ? keyIds : undefined });
  return {
    Authorization: authorisationToken,
    'X-DRM-INFO': base64EncodeUint8Array(new TextEncoder().encode(info)),
  };
}
