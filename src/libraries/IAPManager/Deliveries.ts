import { type Failure, failureOf, isPermanentRejection } from '../../lib/store/core/failures';
import { getAccountId } from '../../lib/store/licence/getAccountId';
import { grantsAccess } from '../../lib/store/licence/planRules';
import { storeProvider } from '../../lib/store/licence/storeProvider';
import { storePurchase } from '../../lib/store/licence/storePurchase';
import type { StoreBilling, StorePurchase } from '../../platform/storeBilling';
import { $authentication } from '../../session/authentication';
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
 * Returns how the buyer has got the plan of an order by now: through the device's billing store, in another way
 * such as by card, or not at all. Returns undefined if the plans can't be loaded, for example because a child
 * is watching.
 */
async function findPayment(order: Order): Promise<'inStore' | 'elsewhere' | 'none' | undefined> {
  const { account } = order;
  const id = getPlanId(order);
  if (id === undefined) return 'none';
  if (account !== getAccountId() || $authentication.isKidsProfile) return undefined;
  const entries = await PurchaseApi.getLicences({ user: account }).catch(() => undefined);
  if (!entries) return undefined;
  const plan = entries.find(({ licence }) => licence.id === id);
  // Null means that nobody pays for the plan. If the service leaves out the payment provider, the plan most
  // likely comes from this order.
  if (!plan || !grantsAccess(plan) || plan.paymentProviderInfo === null) return 'none';
  const provider = plan.paymentProviderInfo?.type ?? storeProvider;
  return provider === storeProvider ? 'inStore' : 'elsewhere';
}

/**
 * Returns the reason not to send the receipt of an order again, if there is one. The buyer may have paid in
 * another way since the first attempt, and the service might accept both payments. If the receipt isn't sent,
 * the billing store refunds the purchase.
 */
async function findObstacle(order: Order): Promise<Failure | undefined> {
  if (!order.wasSent || !isUndelivered(order)) return undefined;
  const payment = await findPayment(order);
  // Try again later if the plans can't be loaded now.
  if (!payment) return {};
  // The failure is the same as if the service had rejected a second payment.
  return payment === 'elsewhere' ? { status: 409 } : undefined;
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

  /**
   * Finishes a purchase whose receipt the service has rejected, if the buyer has the plan by now: the
   * service also rejects receipts that it has already, and may unlock their plans hours later. Doesn't send
   * the receipt again. Returns whether the purchase was finished.
   */
  async finishIfUnlocked(order: Order, purchase: StorePurchase): Promise<boolean> {
    const payment = await findPayment(order);
    // Another check may have finished the purchase meanwhile, or the buyer may be restoring it.
    const isRejected = order.state === 'rejected' && !this.isPending(order);
    if (payment !== 'inStore' || !isRejected) return false;
    storePurchase(order.account, getPlanId(order));
    await this.acknowledge(order, purchase);
    return true;
  }

  private async sendAndFinish(
    order: Order,
    purchase: StorePurchase,
    send: typeof PurchaseApi.sendReceipt,
  ) {
    const obstacle = await findObstacle(order);
    if (obstacle) return obstacle;
    await this.orders.update(order, { wasSent: true });
    let shouldResend = false;
    try {
      await send(purchase, order);
    } catch (error) {
      logError('sendTransactionReceipt', error);
      const failure = failureOf(error);
      const isFinal = isPermanentRejection(failure);
      // If only the service's answer was lost, it has unlocked the plan. It then rejects the receipt, because
      // it has it already.
      if (order.state !== 'unlocked' && (await findPayment(order)) !== 'inStore') {
        // A purchase that was delivered earlier isn't rejected now: its plan has probably ended.
        if (!isUndelivered(order)) return failure;
        if (isFinal) await this.orders.update(order, { state: 'rejected' });
        // The billing store has sold the plan, so don't offer another one for the same titles now.
        else storePurchase(order.account, getPlanId(order));
        return failure;
      }
      // If the error is temporary, send the receipt again later. After a permanent rejection, continue
      // as if the service had accepted the receipt: the buyer has the plan already.
      shouldResend = !isFinal;
    }
    if (isUndelivered(order)) {
      storePurchase(order.account, getPlanId(order));
      if (shouldResend) await this.orders.update(order, { state: 'unlocked' });
    }
    if (!shouldResend) await this.acknowledge(order, purchase);
    return undefined;
  }

  private async acknowledge(order: Order, purchase: StorePurchase) {
    const { transactionId } = purchase;
    await this.orders.update(order, { transactionId, state: 'acknowledged' });
    // Don't wait for the billing store: the buyer has the plan already.
    this.finish(order, purchase);
  }
}
