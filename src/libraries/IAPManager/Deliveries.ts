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

/**
 * Time after an order, in milliseconds, for which the service may still unlock the plan. Afterwards, the billing
 * store has refunded the purchase.
 */
const UNLOCK_PERIOD_MS = 7 * 24 * 60 * 60_000;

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
    // Don't send the receipt again if the buyer has paid in another way since: the service might accept both
    // payments. Reject the order as if the service had done so. The billing store refunds the purchase.
    if (order.wasSent && isUndelivered(order) && (await findPayment(order)) === 'elsewhere') {
      return this.keepOrReject(order, { status: 409 }, false);
    }
    // Whether the service may have received the receipt in an attempt without a clear answer.
    let mayHaveReceipt = Boolean(order.wasSent) && order.state === 'placed';
    await this.orders.update(order, { wasSent: true });
    let shouldResend = false;
    try {
      await send(purchase, order, (failure) => {
        mayHaveReceipt ||= !isPermanentRejection(failure);
      });
    } catch (error) {
      logError('sendTransactionReceipt', error);
      const failure = failureOf(error);
      // If only the service's answer was lost, it has unlocked the plan. It then rejects the receipt, because
      // it has it already.
      const payment = order.state === 'unlocked' ? 'inStore' : await findPayment(order);
      if (payment !== 'inStore') {
        // While the plans can't be loaded, it is unclear whether the service has unlocked the plan.
        return this.keepOrReject(order, failure, mayHaveReceipt || payment === undefined);
      }
      // If the error is temporary, send the receipt again later. After a permanent rejection, continue
      // as if the service had accepted the receipt: the buyer has the plan already.
      shouldResend = !isPermanentRejection(failure);
    }
    if (isUndelivered(order)) {
      storePurchase(order.account, getPlanId(order));
      if (shouldResend) await this.orders.update(order, { state: 'unlocked' });
    }
    if (shouldResend) return undefined;
    const { transactionId } = purchase;
    await this.orders.update(order, { transactionId, state: 'acknowledged' });
    // Don't wait for the billing store: the buyer has the plan already.
    this.finish(order, purchase);
    return undefined;
  }

  /**
   * Decides whether a receipt that the service hasn't accepted is sent again later. Returns the failure to
   * show to the viewer.
   */
  private async keepOrReject(
    order: Order,
    failure: Failure,
    mayHaveReceipt: boolean,
  ): Promise<Failure> {
    // A purchase that was delivered earlier isn't rejected now: its plan has probably ended.
    if (!isUndelivered(order)) return failure;
    const isRejected = isPermanentRejection(failure);
    const mayUnlock = mayHaveReceipt && Date.now() - order.placedAt < UNLOCK_PERIOD_MS;
    if (isRejected && !mayUnlock) {
      await this.orders.update(order, { state: 'rejected' });
      return failure;
    }
    await this.orders.update(order, { state: 'placed' });
    // The billing store has sold the plan, so don't offer another one for the same titles now.
    storePurchase(order.account, getPlanId(order));
    // The service may have rejected the receipt only because it has it already.
    return isRejected ? {} : failure;
  }
}
