import type { Item } from '../catalogue/model';
import type { Call } from '../core/routes';
import type { Claims } from '../core/tokens';
import { REALM, recordOf } from './records';

/** The parts of a request that don't depend on the viewer. */
export type PublicCall = Pick<Call, 'world' | 'origin'>;

export const nobody: Claims = { sub: '', aud: REALM };

const personal = new Set([
  'accessLevel',
  'availablePurchases',
  'favourite',
  'favouriteChannel',
  'licenceIds',
  'watchedAt',
  'watchProgress',
]);

/**
 * Returns the record of a title without the fields that depend on the viewer. Search results and
 * realtime messages are the same for all viewers.
 */
export function publicRecordOf(item: Item, call: PublicCall): Record<string, unknown> {
  const fields = Object.entries(recordOf(item, { ...call, viewer: nobody, headers: {} }));
  return Object.fromEntries(fields.filter(([name]) => !personal.has(name)));
}
