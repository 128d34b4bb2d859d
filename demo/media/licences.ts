import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import type { Call } from '../core/routes';
import { memoizePerWorld } from '../core/world';
import { trackNames } from './clips';
import type { Stream } from './streams';

/** The restrictions for DRM licences that tests have set with `POST /control/licences`. */
export const licenceRestrictionsOf = memoizePerWorld(() => ({
  now: {} as { without?: unknown[]; refusedSystem?: string },
}));

function keySystemOf({ headers }: Call) {
  const info = Buffer.from(String(headers['x-drm-info'] ?? ''), 'base64').toString();
  return info && (JSON.parse(info) as { system: string }).system;
}

/** Returns a DRM licence with the requested keys, in the JSON format of the "ClearKey" key system. */
export function licenceFor({ keyOf }: Stream, call: Call) {
  const { without = [], refusedSystem } = licenceRestrictionsOf(call).now;
  if (refusedSystem && refusedSystem === keySystemOf(call)) {
    throw new HttpError(403, `No licences for "${refusedSystem}"`);
  }
  // Unencrypted streams are offered with DRM data as well: return a licence without keys for them.
  if (!keyOf) return { keys: [], type: 'temporary' };

  const { kids } = validateFields(call.body, { kids: 'list' });
  const available = trackNames.filter((track) => !without.includes(track)).map(keyOf);
  const keys = kids.flatMap((kid) => {
    const key = available.find(({ id }) => id.toString('base64url') === kid);
    return key ? { kty: 'oct', kid, k: key.value.toString('base64url') } : [];
  });
  return { keys, type: 'temporary' };
}
