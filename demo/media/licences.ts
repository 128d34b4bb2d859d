import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import type { Call } from '../core/routes';
import { memoizePerWorld } from '../core/world';
import { trackNames } from './clips';
import type { Stream } from './streams';

/** What the control addresses ask of licences. */
export const licenceWishesOf = memoizePerWorld(() => ({
  now: {} as { without?: unknown[]; refusedSystem?: string },
}));

function systemOf({ headers }: Call) {
  const about = Buffer.from(String(headers['x-drm-info'] ?? ''), 'base64').toString();
  return about && (JSON.parse(about) as { system: string }).system;
}

/** The keys of an encrypted stream that a player asks for, as the "ClearKey" of browsers reads them. */
export function licenceFor({ keyOf }: Stream, call: Call) {
  const { without = [], refusedSystem } = licenceWishesOf(call).now;
  if (refusedSystem && refusedSystem === systemOf(call)) {
    throw new HttpError(403, `No licences for "${refusedSystem}"`);
  }
  // Where nothing is encrypted, a licence holds no keys.
  if (!keyOf) return { keys: [], type: 'temporary' };

  const { kids } = validateFields(call.body, { kids: 'list' });
  const open = trackNames.filter((track) => !without.includes(track)).map(keyOf);
  const keys = kids.flatMap((kid) => {
    const key = open.find(({ id }) => id.toString('base64url') === kid);
    return key ? { kty: 'oct', kid, k: key.value.toString('base64url') } : [];
  });
  return { keys, type: 'temporary' };
}
