import { getStore } from '../core/holder';
import type { Licence } from '../core/licences';
import { storeChange } from '../core/recentChanges';
import { getAccountId } from './getAccountId';
import { LicenceStatus } from './vocabulary';

/**
 * Remembers for one minute that the account has bought a plan on this device. The service may still send
 * older lists of plans and older titles, and the viewer must not pay a second time because of them. Does
 * nothing if another account has signed in.
 */
export function storePurchase(account: string | undefined, id: Licence['id']) {
  if (account !== getAccountId()) return;
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  const entry = licences.find(({ licence }) => licence.id === id);
  // If the plan isn't loaded, assume that it had expired. An expired plan in a list then counts as
  // outdated, not as a plan that has ended since the purchase.
  const status = entry
    ? (entry.licenceStatus?.status ?? LicenceStatus.INACTIVE)
    : LicenceStatus.EXPIRED;
  const statusBeforePurchase = entry?.statusBeforePurchase ?? status;
  storeChange({ licence: { id } }, { statusBeforePurchase });
}
