import { type Failure, failureOf, isPermanentRejection } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { accountHere } from '../../lib/store/licence/accountHere';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { isHeld } from '../../lib/store/licence/planRules';
import type { StoreBilling, StorePurchase } from '../../platform/storeBilling';
import { logError } from './failures';
import type { Order, Orders } from './Orders';
import { PurchaseApi } from './PurchaseApi';

const SETTLING_TIME = 1500;
/** The service is given time to open what was bought. */
export const settling = () => new Promise((resolve) => setTimeout(resolve, SETTLING_TIME));

/** Whether the buyer has the plan since then: the answers may be lost, and not the receipt. */
async function isUnlocked({ account, payload = '{}' }: Order): Promise<boolean> {
  const { id } = JSON.parse(payload);
  const statusIn = (entries: LicenceEntry[] = []) => {
    const entry = entries.find(({ licence }) => licence.id === id);
    return entry && { isHeld: isHeld(entry), status: entry.licenceStatus?.status };
  };
  const before = statusIn(getStore()?.getState().purchase.licences);
  if (!before || account !== accountHere()) return false;
  const now = statusIn(await PurchaseApi.getLicences().catch(() => []));
  return Boolean(now?.isHeld) && now?.status !== before.status;
}

/** Hands purchases over to the service, which opens what was paid for. Only then are they finished. */
export class Deliveries {
  /** By order, so that none is handed over twice at a time. */
  private readonly underWay = new Map<Order, Promise<Failure | undefined>>();

  constructor(
    private readonly billing: Pick<StoreBilling, 'finishTransaction'>,
    private readonly orders: Pick<Orders, 'change'>,
  ) {}

  isUnderWay(order: Order) {
    return this.underWay.has(order);
  }

  /** Gives why the service did not take the purchase, if it did not. */
  deliver(order: Order, purchase: StorePurchase, send = PurchaseApi.sendReceiptWithRetry) {
    const delivery =
      this.underWay.get(order) ??
      this.prove(order, purchase, send).finally(() => this.underWay.delete(order));
    this.underWay.set(order, delivery);
    return delivery;
  }

  /** The buyer has the plan whether the store hears of it or not. It hears of it later then. */
  async finish(order: Order, purchase: StorePurchase) {
    try {
      await this.billing.finishTransaction(purchase, order.payload);
      await this.orders.change(order, { state: 'finished' });
    } catch (error) {
      logError('finishTransaction', error);
    }
  }

  private async prove(order: Order, purchase: StorePurchase, send: typeof PurchaseApi.sendReceipt) {
    try {
      await send(purchase, order);
    } catch (error) {
      logError('sendTransactionReceipt', error);
      const failure = failureOf(error);
      const isForGood = isPermanentRejection(failure);
      if (order.state !== 'unlocked' && !(await isUnlocked(order))) {
        if (isForGood) await this.orders.change(order, { state: 'rejected' });
        return failure;
      }
      // Otherwise it has the receipt already, and only its answer was lost.
      if (!isForGood) {
        await this.orders.change(order, { state: 'unlocked' });
        return undefined;
      }
    }
    const { transactionId } = purchase;
    await this.orders.change(order, { transactionId, state: 'acknowledged' });
    // The viewer need not wait for the store.
    this.finish(order, purchase);
    return undefined;
  }
}
