import type { Item } from './catalogue/model';
import type { Call } from './core/routes';
import type { Claims } from './core/tokens';
import { REALM, recordOf } from './records';

/** Where a record is asked for, when it does not matter by whom. */
export type Place = Pick<Call, 'world' | 'origin'>;

export const nobody: Claims = { sub: '', aud: REALM };

/** A title for everybody: search and live messages know neither a viewer's list nor the plan. */
export function publicRecordOf(item: Item, place: Place) {
  const record: Record<string, unknown> = recordOf(item, { ...place, viewer: nobody });
  const { favourite, accessLevel, licenceIds, ...forEverybody } = record;
  return forEverybody;
}
