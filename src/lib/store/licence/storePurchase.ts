import type { Licence } from '../core/licences';
import { storeChange } from '../core/recentChanges';
import { getAccountId } from './getAccountId';
import type { LicenceEntry } from './model';
import { isPurchaseActive } from './planRules';

/**
 * Remembers for one minute that the account has bought a plan on this device. The service may still send
 * older lists of plans and older titles, and the viewer must not pay a second time because of them. Does
 * nothing if another account has signed in.
 */
export function storePurchase(account: string | undefined, id: Licence['id']) {
  if (account !== getAccountId()) return;
  storeChange({ licence: { id } }, { isNewPurchase: true });
}

/** Remembers which new purchases a list of plans contains. If later lists lack them, they have ended. */
export function storeListedPurchases(entries: LicenceEntry[]) {
  const listedAt = Date.now();
  for (const entry of entries) {
    if (entry.isNewPurchase && isPurchaseActive(entry)) storeChange(entry, { listedAt });
  }
}
