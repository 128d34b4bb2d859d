import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { isSamePurchase } from '../../../../lib/store/licence/planRules';
import { durableStore } from '../../../../platform/durableStore';

/** Time after which an unconfirmed payment no longer prevents another one, in milliseconds. */
const CONFIRMATION_TIMEOUT_MS = 30 * 60_000;

type Plan = Pick<LicenceEntry, 'licence'>;

/**
 * A payment by card that the service hasn't confirmed yet. It is stored before the request is sent,
 * because the client may end before the result is known.
 */
export interface UnconfirmedPayment extends Plan {
  startedAt: number;
}

/** Times of `performance.now()` at which this run of the client started payments, by `startedAt`. */
const startsInThisRun = new Map<number, number>();

/**
 * Whether the service may still confirm the payment. Also checks how long the client has been open,
 * because the device's clock may have been put back since the payment.
 */
function isRecent({ startedAt }: UnconfirmedPayment) {
  const timeInThisRun = performance.now() - (startsInThisRun.get(startedAt) ?? 0);
  const isOver = Date.now() - startedAt >= CONFIRMATION_TIMEOUT_MS;
  return !isOver && timeInThisRun < CONFIRMATION_TIMEOUT_MS;
}

/** Each account has its own storage key, so that accounts can't overwrite each other's payments. */
const keyOf = (account: string | undefined) => `cardPayments/${account}`;

function parsePayments(text: string | null): UnconfirmedPayment[] {
  try {
    const payments: UnconfirmedPayment[] = JSON.parse(text ?? '[]');
    return payments.filter((payment) => payment?.licence && isRecent(payment));
  } catch (error) {
    console.warn("The stored payments can't be read", error);
    return [];
  }
}

/** Returns the account's unconfirmed payments for this plan, or for one that it would replace. */
export const findUnconfirmedPayments = async (account: string | undefined, plan: Plan) =>
  parsePayments(await durableStore.get(keyOf(account))).filter((payment) =>
    isSamePurchase(payment, plan),
  );

/**
 * Stores a payment that is about to be sent. Returns false if there is already an unconfirmed payment
 * for this plan, or for one that it would replace: the viewer might pay twice.
 */
export async function storePayment(account: string | undefined, { licence }: Plan) {
  const { id, family, purchaseStrategy } = licence;
  const payment = { licence: { id, family, purchaseStrategy }, startedAt: Date.now() };
  startsInThisRun.set(payment.startedAt, performance.now());
  let isStored = false;
  await durableStore.change(keyOf(account), (text) => {
    const earlier = parsePayments(text);
    isStored = !earlier.some((other) => isSamePurchase(other, payment));
    return JSON.stringify(isStored ? [...earlier, payment] : earlier);
  });
  return isStored;
}

/** Removes the payment for a plan, because its result is known. */
export const removePayment = (account: string | undefined, { licence }: Plan) =>
  durableStore.change(keyOf(account), (text) =>
    JSON.stringify(parsePayments(text).filter((payment) => payment.licence.id !== licence.id)),
  );
