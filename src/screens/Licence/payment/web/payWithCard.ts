import { findReason } from '../../../../alerts/getErrorLabel';
import { $tokens } from '../../../../foundation/tokens';
import type { Id } from '../../../../lib/store/content/model';
import { failureOf, isRejection } from '../../../../lib/store/core/failures';
import { getStore } from '../../../../lib/store/core/holder';
import { getAccountId } from '../../../../lib/store/licence/getAccountId';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { isLicenceActive } from '../../../../lib/store/licence/planRules';
import { storePurchase } from '../../../../lib/store/licence/storePurchase';
import { PurchaseApi } from '../../../../libraries/IAPManager/PurchaseApi';
import { TRANSLATION_LABELS } from '../../../../localisation/labelKeys';
import { canBeBought, findActiveLicence } from '../../licenceRules';
import { CardPaymentApi, createPaymentError } from './CardPaymentApi';
import { findUnconfirmedPayments, removePayment, storePayment } from './unconfirmedPayments';

/**
 * Number of times that the client checks after a payment whether the plan is active. The checks take longer
 * than half a minute, because the service may send a list of plans that is as old as that.
 */
const MAX_CHECKS = 8;
const CHECK_INTERVAL_MS = 5_000;

/**
 * HTTP statuses of rejections that, like server errors, don't show whether the card was charged:
 *
 * - 408: the bank may have confirmed the payment too late for the service.
 * - 409: after a connection error, the browser may have sent the request twice. The service then rejects
 *   the second one, because the first one has emptied the basket.
 */
const AMBIGUOUS_STATUSES = [408, 409];

/**
 * The service's reasons which prove that the card wasn't charged, whatever the status is. Together with a
 * server error or one of `AMBIGUOUS_STATUSES`, other reasons prove nothing, for example "paymentError": the
 * service may have failed after the charge.
 */
const DECLINE_REASONS = [
  'generalCardError',
  'paymentAuthenticationFailure',
  'paymentCardDeclined',
  'paymentCardError',
  'paymentCardMissing',
  'paymentExpiredCard',
  'paymentInvalidCardNumber',
  'paymentInvalidCvc',
  'paymentInvalidExpiry',
  'paymentInvalidExpiryMonth',
  'paymentInvalidExpiryYear',
  'paymentInvalidZip',
];

/**
 * Whether the viewer has paid for the plan. This includes a free trial if the viewer will be charged for the
 * plan afterwards.
 */
const isPaidFor = (entry: LicenceEntry) => isLicenceActive(entry) || findActiveLicence(entry);

/**
 * Reloads the plan. Returns whether the account has already paid for it, and whether it can be bought.
 */
async function loadPlan(
  account: string | undefined,
  { licence }: LicenceEntry,
  titlePlanIds?: Id[],
) {
  const all = await PurchaseApi.getLicences({ user: account });
  const entry = all.find((one) => one.licence.id === licence.id);
  return {
    isPaid: Boolean(entry && isPaidFor(entry)),
    isForSale: Boolean(entry && canBeBought(entry, all, titlePlanIds)),
  };
}

const isPaid = (account: string | undefined, entry: LicenceEntry) =>
  loadPlan(account, entry).then(
    (plan) => plan.isPaid,
    () => false,
  );

/**
 * Checks several times whether the account has paid for the plan, because the service may need some time
 * to activate it.
 */
async function waitForPlan(account: string | undefined, entry: LicenceEntry, maxChecks: number) {
  for (let check = 1; check <= maxChecks; check += 1) {
    if (check > 1) await new Promise((resolve) => setTimeout(resolve, CHECK_INTERVAL_MS));
    if (await isPaid(account, entry)) return true;
  }
  return false;
}

/** Whether the page of plans already shows that the viewer has paid for this plan. */
function isShownAsPaid({ licence }: Pick<LicenceEntry, 'licence'>) {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  return licences.some((entry) => entry.licence.id === licence.id && isPaidFor(entry));
}

/**
 * Checks whether the viewer has started to pay for this plan, or for one that it would replace. Returns
 * "unconfirmed" if the result is still unknown: the viewer might pay twice. Returns "confirmed" if the
 * viewer has got the plan meanwhile, but the page of plans doesn't show that yet. Otherwise, returns
 * undefined.
 */
export async function checkEarlierPayments(
  entry: LicenceEntry,
): Promise<'unconfirmed' | 'confirmed' | undefined> {
  const account = getAccountId();
  const payments = await findUnconfirmedPayments(account, entry);
  for (const payment of payments) {
    if (!(await isPaid(account, payment))) return 'unconfirmed';
    await removePayment(account, payment);
  }
  return payments.every(isShownAsPaid) ? undefined : 'confirmed';
}

/**
 * Pays for a plan with a credit card, after `fillBasket` has put the plan into the basket. Returns
 * false if the service hasn't activated the plan in time: the result is unknown then. Throws an error
 * if nothing was charged.
 */
export async function payWithCard(
  entry: LicenceEntry,
  cardId: string,
  fillBasket: () => Promise<void>,
  titlePlanIds?: Id[],
): Promise<boolean> {
  const { session } = $tokens;
  const account = getAccountId();
  // Check again: an earlier payment may still have been in preparation when the viewer chose the plan. A
  // link can open another screen during a payment.
  if ((await checkEarlierPayments(entry)) === 'unconfirmed') return false;
  // Reload the plan first: the viewer may have bought it on another device, or an earlier payment may
  // have been confirmed late.
  const plan = await loadPlan(account, entry, titlePlanIds);
  if (plan.isPaid) return true;
  if (!plan.isForSale) {
    throw createPaymentError(
      'The plan is no longer sold here',
      TRANSLATION_LABELS.UNAVAILABLE_LICENCE,
    );
  }
  await fillBasket();
  // Check again: the viewer may have started another payment while this one was in preparation.
  if (!(await storePayment(account, entry))) return false;
  if (session !== $tokens.session) {
    // The client doesn't send the request of a session that has ended. So this payment must not prevent
    // another one.
    await removePayment(account, entry);
    throw createPaymentError('The session has ended before the payment was sent');
  }
  let rejection: unknown;
  let maxChecks = MAX_CHECKS;
  try {
    await CardPaymentApi.payWithCard(cardId, session);
  } catch (error) {
    const failure = failureOf(error);
    const reason = findReason(failure);
    const isDeclined = failure.messages?.some((message) => DECLINE_REASONS.includes(message));
    const isAmbiguous = AMBIGUOUS_STATUSES.includes(failure.status ?? 0);
    if (isDeclined || (isRejection(failure) && !isAmbiguous)) {
      rejection = error;
      // Without a known reason, check a second time: the service may have rejected only the repetition of
      // a successful request.
      maxChecks = reason ? 1 : 2;
    }
  }
  // Check with the service whether the viewer has the plan, because the response to the payment may be
  // lost.
  const isActive = await waitForPlan(account, entry, maxChecks);
  // Don't offer another plan for the same titles now, also if the result is unknown.
  if (isActive || !rejection) storePurchase(account, entry.licence.id);
  if (isActive || rejection) await removePayment(account, entry);
  if (rejection && !isActive) throw rejection;
  return isActive;
}
