import { type Failure, failureOf } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import type { StoreBilling, StoreError, StorePurchase } from '../../platform/storeBilling';
import { logError } from './logError';
import { type Buyer, openPurchases } from './openPurchases';
import { rejectPayment } from './Plans';

/** For which the platform is given time to open what was bought. */
const SETTLING_TIME = 1500;

type Send = (purchase: StorePurchase, buyer: Buyer) => Promise<unknown>;

/** Hands purchases over to the platform, which opens what was paid for. Only then are they finished. */
export class Deliveries {
  /** By transaction, so that none is handed over twice at a time. */
  private readonly underWay = new Map<string, Promise<Failure | undefined>>();
  private readonly taken = new Set<string>();

  constructor(private readonly billing: Pick<StoreBilling, 'finishTransaction'>) {}

  /** Whether the platform has the purchase, or is about to get it. */
  knows({ transactionId }: StorePurchase) {
    return this.underWay.has(transactionId) || this.taken.has(transactionId);
  }

  /** Gives why the platform did not take the purchase, if it did not. */
  deliver(purchase: StorePurchase, buyer: Buyer, send: Send) {
    const { transactionId } = purchase;
    const delivery =
      this.underWay.get(transactionId) ??
      this.handOver(purchase, buyer, send).finally(() => this.underWay.delete(transactionId));
    this.underWay.set(transactionId, delivery);
    return delivery;
  }

  /** The buyer has the plan whether the store hears of it or not. It hears of it later then. */
  async finish(purchase: StorePurchase, buyer: Buyer) {
    const { transactionId } = purchase;
    try {
      await this.billing.finishTransaction(purchase, buyer.payload);
      await openPurchases.close(transactionId);
    } catch (error) {
      logError('finishTransaction', error);
      await openPurchases.keep(transactionId, { ...buyer, isGranted: true });
    }
  }

  private async handOver(purchase: StorePurchase, buyer: Buyer, send: Send) {
    try {
      await send(purchase, buyer);
    } catch (error) {
      logError('sendTransactionReceipt', error);
      rejectPayment(error as StoreError);
      return failureOf(error);
    }
    this.taken.add(purchase.transactionId);
    const store = getStore();
    store?.dispatch(PurchaseActions.updateLicenceSuccess());
    store?.dispatch(PurchaseActions.sendReceiptSuccess());
    await new Promise((resolve) => setTimeout(resolve, SETTLING_TIME));
    store?.dispatch(PurchaseActions.sendReceiptReset());
    await this.finish(purchase, buyer);
    return undefined;
  }
}
