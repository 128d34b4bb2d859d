import type { Item } from '../catalogue/model';
import type { Call } from '../core/routes';
import type { Claims } from '../core/tokens';
import { REALM, recordOf } from './records';

/** Where a record is asked for, when it does not matter by whom. */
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

/** A title for everybody: search and live messages know neither a viewer's lists nor the plans. */
export function publicRecordOf(item: Item, call: PublicCall): Record<string, unknown> {
  const fields = Object.entries(recordOf(item, { ...call, viewer: nobody, headers: {} }));
  return Object.fromEntries(fields.filter(([name]) => !personal.has(name)));
}
