import type { LicenceEntry } from '../../../lib/store/licence/model';
import { PurchaseApi } from '../../../libraries/IAPManager/PurchaseApi';
import { CardPaymentApi } from './CardPaymentApi';

async function hasChanged({ licence, licenceStatus }: LicenceEntry) {
  const entries = await PurchaseApi.getLicences();
  const now = entries.find((entry) => entry.licence.id === licence.id);
  return now !== undefined && now.licenceStatus?.status !== licenceStatus?.status;
}

/**
 * Pays the basket with the plan in it. When the answer was lost, the money may have gone all the same:
 * then the plan itself tells, so that nobody is asked to pay again.
 */
export async function payWithCard(entry: LicenceEntry, cardId: string) {
  try {
    await CardPaymentApi.payWithCard(cardId);
  } catch (error) {
    if (!(await hasChanged(entry).catch(() => false))) throw error;
  }
}
