import { type Failure, failureOf, isPermanentRejection } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { getAccountId } from '../../lib/store/licence/getAccountId';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { grantsAccess } from '../../lib/store/licence/planRules';
import { storePurchase } from '../../lib/store/licence/storePurchase';
import type { StoreBilling, StorePurchase } from '../../platform/storeBilling';
import { logError } from './failures';
import type { Order, Orders } from './Orders';
import { PurchaseApi } from './PurchaseApi';

const UNLOCK_DELAY_MS = 1500;
/** Waits until the service has had time to unlock the plan that was bought. */
export const waitForUnlock = () => new Promise((resolve) => setTimeout(resolve, UNLOCK_DELAY_MS));

const getPlanId = ({ payload = '{}' }: Order) => JSON.parse(payload).id;

/**
 * Whether the viewer ordered the plan on this device and hasn't got it yet. False for purchases that are
 * only restored: their plans may have expired.
 */
const isUndelivered = ({ placedAt, state }: Order) =>
  placedAt > 0 && (state === 'placed' || state === 'rejected');

/**
 * Whether the service has unlocked the plan although sending the receipt failed. This happens if only
 * the service's answer was lost.
 */
async function isUnlocked(order: Order): Promise<boolean> {
  const id = getPlanId(order);
  const statusIn = (entries: LicenceEntry[] = []) => {
    const entry = entries.find(({ licence }) => licence.id === id);
    return entry && { isHeld: grantsAccess(entry), status: entry.licenceStatus?.status };
  };
  const before = statusIn(getStore()?.getState().purchase.licences);
  if (!before || order.account !== getAccountId()) return false;
  const now = statusIn(await PurchaseApi.getLicences().catch(() => []));
  return Boolean(now?.isHeld) && now?.status !== before.status;
}

/**
 * Sends receipts to the service, which unlocks the plans, and then finishes the purchases in the
 * billing store.
 */
export class Deliveries {
  /** The pending deliveries by order, so that no receipt is sent twice at the same time. */
  private readonly pending = new Map<Order, Promise<Failure | undefined>>();

  constructor(
    private readonly billing: Pick<StoreBilling, 'finishTransaction'>,
    private readonly orders: Pick<Orders, 'update'>,
  ) {}

  isPending(order: Order) {
    return this.pending.has(order);
  }

  /**
   * Sends the receipt to the service. Returns the failure if the buyer doesn't get the plan, otherwise
   * undefined.
   */
  deliver(order: Order, purchase: StorePurchase, send = PurchaseApi.sendReceiptWithRetry) {
    const delivery =
      this.pending.get(order) ??
      this.sendAndFinish(order, purchase, send).finally(() => this.pending.delete(order));
    this.pending.set(order, delivery);
    return delivery;
  }

  /**
   * Notifies the billing store that the buyer has the plan. An error is only logged: the client tries
   * again within the hour.
   */
  async finish(order: Order, purchase: StorePurchase) {
    try {
      await this.billing.finishTransaction(purchase, order.payload);
      await this.orders.update(order, { state: 'finished' });
    } catch (error) {
      logError('finishTransaction', error);
    }
  }

  private async sendAndFinish(
    order: Order,
    purchase: StorePurchase,
    send: typeof PurchaseApi.sendReceipt,
  ) {
    let shouldResend = false;
    try {
      await send(purchase, order);
    } catch (error) {
      logError('sendTransactionReceipt', error);
      const failure = failureOf(error);
      const isFinal = isPermanentRejection(failure);
      if (order.state !== 'unlocked' && !(await isUnlocked(order))) {
        if (isFinal) await this.orders.update(order, { state: 'rejected' });
        // The billing store has sold the plan, so don't offer another one for the same titles now.
        else if (isUndelivered(order)) storePurchase(order.account, getPlanId(order));
        return failure;
      }
      // If the error is temporary, send the receipt again later. After a permanent rejection, continue
      // as if the service had accepted the receipt: the buyer has the plan already.
      shouldResend = !isFinal;
    }
    if (isUndelivered(order)) storePurchase(order.account, getPlanId(order));
    if (shouldResend) {
      await this.orders.update(order, { state: 'unlocked' });
      return undefined;
    }
    const { transactionId } = purchase;
    await this.orders.update(order, { transactionId, state: 'acknowledged' });
    // Don't wait for the billing store: the buyer has the plan already.
    this.finish(order, purchase);
    return undefined;
  }
}
