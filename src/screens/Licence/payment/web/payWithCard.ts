import { failureOf, isRefusal } from '../../../../lib/store/core/failures';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { isLicenceActive } from '../../../../lib/store/licence/planRules';
import { PurchaseApi } from '../../../../libraries/IAPManager/PurchaseApi';
import { findActiveLicence } from '../../licenceRules';
import { CardPaymentApi } from './CardPaymentApi';

const LOOKS = 6;
const PAUSE = 5_000;

async function isPaid({ licence }: LicenceEntry): Promise<boolean> {
  const entries = await PurchaseApi.getLicences().catch(() => []);
  const entry = entries.find((one) => one.licence.id === licence.id);
  // What was bought may begin with a free trial.
  return Boolean(entry && (isLicenceActive(entry) || findActiveLicence(entry)));
}

/**
 * Pays the plan that `fillBasket` puts into the basket. Answers whether the viewer has it. When the
 * service's answer was lost, the money may have gone all the same: then the plan itself tells, for
 * which the service is given time.
 */
export async function payWithCard(
  entry: LicenceEntry,
  cardId: string,
  fillBasket: () => Promise<void>,
): Promise<boolean> {
  // Another set may have paid for it meanwhile, or a payment before this one that took its time.
  if (await isPaid(entry)) return true;
  await fillBasket();
  try {
    await CardPaymentApi.payWithCard(cardId);
    return true;
  } catch (error) {
    if (isRefusal(failureOf(error))) throw error;
  }
  for (let look = 1; look <= LOOKS; look += 1) {
    if (look > 1) await new Promise((resolve) => setTimeout(resolve, PAUSE));
    if (await isPaid(entry)) return true;
  }
  return false;
}
