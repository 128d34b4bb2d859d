import { $tokens } from '../../../../foundation/tokens';
import { failureOf, isRejection } from '../../../../lib/store/core/failures';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { isLicenceActive } from '../../../../lib/store/licence/planRules';
import { PurchaseApi } from '../../../../libraries/IAPManager/PurchaseApi';
import { TRANSLATION_LABELS } from '../../../../localisation/labelKeys';
import { canBeBought, findActiveLicence } from '../../licenceRules';
import { CardPaymentApi, notPaid } from './CardPaymentApi';

/** How often the client looks for the plan after a payment. */
const MAX_CHECKS = 6;
const CHECK_INTERVAL_MS = 5_000;

/** Returns the plan as the service has it now, and whether it is paid or can be bought. */
async function loadPlan({ licence }: LicenceEntry) {
  const all = await PurchaseApi.getLicences();
  const entry = all.find((one) => one.licence.id === licence.id);
  return {
    // A plan that was bought may begin with a free trial.
    isPaid: Boolean(entry && (isLicenceActive(entry) || findActiveLicence(entry))),
    isForSale: Boolean(entry && canBeBought(entry, all)),
  };
}

const isPaid = (entry: LicenceEntry) =>
  loadPlan(entry).then(
    (plan) => plan.isPaid,
    () => false,
  );

/**
 * Pays the plan that `fillBasket` puts into the basket. Returns whether the viewer has the plan, since
 * the answer to a payment proves nothing: it may be lost although the money is gone, and another device
 * may have changed the basket. The service is given some time to activate the plan.
 */
export async function payWithCard(
  entry: LicenceEntry,
  cardId: string,
  fillBasket: () => Promise<void>,
): Promise<boolean> {
  const { session } = $tokens;
  // Load the plans again: those on the screen may be older than a purchase on another device, or than an
  // earlier payment that took its time. When that fails, nothing is paid.
  const plan = await loadPlan(entry);
  if (plan.isPaid) return true;
  if (!plan.isForSale) {
    throw notPaid('The plan is no longer sold here', TRANSLATION_LABELS.UNAVAILABLE_LICENCE);
  }
  await fillBasket();
  try {
    await CardPaymentApi.payWithCard(cardId, session);
  } catch (error) {
    // Browsers repeat a request when its connection breaks. The service may reject the second one only
    // because the first one has paid the plan.
    if (isRejection(failureOf(error)) && !(await isPaid(entry))) throw error;
  }
  for (let check = 1; check <= MAX_CHECKS; check += 1) {
    if (check > 1) await new Promise((resolve) => setTimeout(resolve, CHECK_INTERVAL_MS));
    if (await isPaid(entry)) return true;
  }
  return false;
}
