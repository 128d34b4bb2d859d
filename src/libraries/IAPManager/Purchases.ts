import { showFailure } from '../../alerts/showFailure';
import { showNotice } from '../../alerts/showNotice';
import { type Failure, failureOf, isRefusal } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import type { Licence, PurchaseStrategy } from '../../lib/store/core/licences';
import { PurchaseActions, PurchaseErrorCodes } from '../../lib/store/purchase/actions';
import { offerShown } from '../../lib/store/purchase/storeProducts';
import {
  ALERTS,
  BUTTON_LABELS,
  ERROR_TITLE_LABELS,
  PURCHASE_LABELS,
} from '../../localisation/labelKeys';
import { translate } from '../../localisation/service';
import { isPlatformAndroidtv } from '../../platform/detection';
import { showDialog } from '../../platform/dialog';
import {
  type StoreBilling,
  type StoreError,
  StoreErrorCodes,
  type StorePurchase,
} from '../../platform/storeBilling';
import { $authentication } from '../../session/authentication';
import { logError } from './logError';
import { type Plans, rejectPayment } from './Plans';
import { accountHere, type Bought, PurchaseApi } from './PurchaseApi';
import { unfinished } from './unfinished';

/** For which the platform is given time to open what was bought. */
const SETTLING_TIME = 1500;
const LAST_PURCHASES = 5;

export interface PurchaseRequest {
  /** What the set's store calls the plan. */
  productId: string;
  purchaseStrategy?: PurchaseStrategy;
  licenceId: Licence['id'];
  /**
   * Called once: with nothing when the viewer has the plan, else with why not, which the viewer has been
   * told. Not called for somebody who has left meanwhile.
   */
  callback(error?: object): void;
}

/** With what the store calls the plans that the new one replaces. */
export type UpgradeRequest = PurchaseRequest & { oldProductIds: (string | undefined)[] };

interface Running extends PurchaseRequest {
  account: string | undefined;
  /** What became of the request has been told, to the viewer or through a listener. */
  isTold: boolean;
}

const PENDING: StoreError = { code: 'PENDING', message: 'The purchase is paid later' };

/** Says that the viewer has paid and will get the plan, so that nobody pays again. */
const sayNotConfirmed = () =>
  showNotice(PURCHASE_LABELS.NOT_CONFIRMED, PURCHASE_LABELS.NOT_CONFIRMED_DESCRIPTION, {
    restore: translate(BUTTON_LABELS.RESTORE_PURCHASE),
  });

/**
 * Buys in the set's store. What was paid for is proved to the platform, which opens it; only then does
 * the store hear that the purchase is finished.
 */
export class Purchases {
  /** For whom each product was asked for last, and how; by its id. */
  private readonly asked = new Map<string, Omit<Bought, 'purchase'>>();
  /** What the viewer waits for. */
  private running: Running | undefined;
  /** By transaction, so that none is handed over twice at a time. */
  private readonly deliveries = new Map<string, Promise<Failure | undefined>>();
  private restoring: Promise<void> | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly plans: Pick<Plans, 'getProducts' | 'fetch'>,
  ) {}

  /** Hears of every purchase, also of those that were begun long ago. Gives the way to end it. */
  listen(): () => void {
    const ends = [
      this.billing.onPurchaseUpdate(this.onUpdate),
      this.billing.onPurchaseError(this.onError),
    ];
    return () => {
      for (const end of ends) end();
    };
  }

  purchase(request: PurchaseRequest) {
    getStore()?.dispatch(PurchaseActions.purchase({ id: request.licenceId }));
    return this.ask(request, 'requestPurchase', () =>
      this.billing.requestPurchase(request.productId),
    );
  }

  subscribe(request: PurchaseRequest) {
    getStore()?.dispatch(PurchaseActions.subscribe({ id: request.licenceId }));
    return this.ask(request, 'requestSubscription', () => this.order(request.productId));
  }

  upgrade({ oldProductIds, ...request }: UpgradeRequest) {
    getStore()?.dispatch(PurchaseActions.upgrade({ id: request.licenceId }));
    return this.ask(request, 'requestSubscription', async () => {
      const replaced = await this.replacedBy(oldProductIds);
      await this.order(request.productId, replaced);
    });
  }

  /** Hands over once more what the viewer bought last, and says how that ended. */
  restore(): Promise<void> {
    this.restoring ??= this.handOverAgain().finally(() => {
      this.restoring = undefined;
    });
    return this.restoring;
  }

  /** Tells the store of what it did not hear before. */
  async finishLeftovers() {
    try {
      const left = await unfinished.read();
      if (left.length === 0) return;
      const purchases = await this.billing.listAvailablePurchases();
      for (const purchase of purchases) {
        if (left.includes(purchase.transactionId)) await this.finish(purchase);
      }
    } catch (error) {
      logError('finishTransaction', error);
    }
  }

  private async ask(
    request: PurchaseRequest,
    context: 'requestPurchase' | 'requestSubscription',
    order: () => Promise<void>,
  ) {
    const { productId, purchaseStrategy, licenceId } = request;
    const account = accountHere();
    const running: Running = { ...request, account, isTold: false };
    this.running = running;
    const payload = JSON.stringify({ purchaseStrategy, id: licenceId });
    this.asked.set(productId, { account, payload });
    try {
      if (!account) throw new Error('Only somebody with an account can buy');
      await order();
      if (!running.isTold) throw new Error('The store did not say what became of a purchase');
    } catch (error) {
      logError(context, error);
      rejectPayment(error as StoreError);
      this.end(running, error as object);
      if (!running.isTold) showFailure();
    }
  }

  private async order(productId: string, replaced?: StorePurchase) {
    const [product] = await this.plans.getProducts([productId]);
    if (!product) throw new Error(`The store does not sell ${productId}`);
    const { offerToken } = offerShown(product) ?? {};
    await this.billing.requestSubscription({ productId, offerToken, replaced });
  }

  /** Google's store has to be told what a new plan replaces: otherwise both are paid for. */
  private async replacedBy(productIds: (string | undefined)[]): Promise<StorePurchase | undefined> {
    const ids = productIds.filter(Boolean);
    if (!isPlatformAndroidtv || ids.length === 0) return undefined;
    const purchases = await this.billing.listAvailablePurchases();
    const replaced = purchases.find(({ productId }) => ids.includes(productId));
    if (replaced) return replaced;
    // Somebody else's set has bought it, or another customer of the store on this one.
    if (this.running) this.running.isTold = true;
    showNotice(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS);
    throw new Error('The plan that would be replaced was not bought here');
  }

  private end(running: Running, error?: object) {
    if (this.running !== running) return;
    this.running = undefined;
    if (running.account === accountHere()) running.callback(error);
  }

  private readonly onUpdate = async (purchase: StorePurchase) => {
    const { productId, transactionReceipt } = purchase;
    const running = this.running?.productId === productId ? this.running : undefined;
    if (running) running.isTold = true;
    if (!transactionReceipt) {
      if (!running) return;
      rejectPayment(PENDING);
      this.end(running, PENDING);
      showNotice(PURCHASE_LABELS.PENDING, PURCHASE_LABELS.PENDING_DESCRIPTION);
      return;
    }
    const { account, payload } = this.asked.get(productId) ?? { account: accountHere() };
    const bought = { purchase, account, payload };
    const failure = await this.deliver(bought, PurchaseApi.sendReceiptWithRetry);
    // Whoever is here now has not bought it.
    if (account !== accountHere()) return;
    if (running) this.end(running, failure);
    if (failure) return sayNotConfirmed();
    if (running) return;
    // It was begun long ago, and the viewer does something else by now.
    await this.takeUp();
    showNotice(PURCHASE_LABELS.COMPLETE);
  };

  private readonly onError = ({ code, message, debugMessage }: StoreError) => {
    if (this.running) this.running.isTold = true;
    rejectPayment({ code, message });
    if (code === StoreErrorCodes.CANCELLED) return;
    const title = code === StoreErrorCodes.UNKNOWN ? translate('anErrorOccured') : debugMessage;
    // The store speaks the viewer's language by itself.
    if (title) showDialog({ title, buttons: [{ text: translate(ALERTS.OK) }], isCancelable: true });
  };

  /** Gives why the platform did not take the purchase, if it did not. */
  private deliver(bought: Bought, send: (bought: Bought) => Promise<unknown>) {
    const { transactionId } = bought.purchase;
    const delivery =
      this.deliveries.get(transactionId) ??
      this.handOver(bought, send).finally(() => this.deliveries.delete(transactionId));
    this.deliveries.set(transactionId, delivery);
    return delivery;
  }

  private async handOver(
    { purchase, ...asked }: Bought,
    send: (bought: Bought) => Promise<unknown>,
  ): Promise<Failure | undefined> {
    try {
      await send({ purchase, ...asked });
    } catch (error) {
      logError('sendTransactionReceipt', error);
      rejectPayment(error as StoreError);
      return failureOf(error);
    }
    const store = getStore();
    store?.dispatch(PurchaseActions.updateLicenceSuccess());
    store?.dispatch(PurchaseActions.sendReceiptSuccess());
    await new Promise((resolve) => setTimeout(resolve, SETTLING_TIME));
    store?.dispatch(PurchaseActions.sendReceiptReset());
    await this.finish(purchase, asked.payload);
    return undefined;
  }

  /** The viewer has the plan whether the store hears of it or not. It hears of it later then. */
  private async finish(purchase: StorePurchase, payload?: string) {
    try {
      await this.billing.finishTransaction(purchase, payload);
      await unfinished.remove(purchase.transactionId);
    } catch (error) {
      logError('finishTransaction', error);
      await unfinished.add(purchase.transactionId).catch((error) => console.warn(error));
    }
  }

  private async handOverAgain() {
    const store = getStore();
    const fail = (reason: string, text: string) => {
      store?.dispatch(PurchaseActions.fetchRestoreFailure(reason));
      showNotice(PURCHASE_LABELS.NOT_RESTORED, text);
    };
    store?.dispatch(PurchaseActions.fetchRestoreRequest());
    try {
      const purchases = await this.lastPurchases();
      if (purchases.length === 0) {
        return fail(PurchaseErrorCodes.ERROR_RESTORE_EMPTY, PURCHASE_LABELS.NOTHING_TO_RESTORE);
      }
      const failures = await Promise.all(
        purchases.map((purchase) => {
          const { payload } = this.asked.get(purchase.productId) ?? {};
          const bought = { purchase, account: accountHere(), payload };
          return this.deliver(bought, PurchaseApi.sendReceipt);
        }),
      );
      const taken = failures.filter((failure) => !failure);
      if (taken.length > 0) await this.takeUp();
      // Another account of the household may own some of them.
      const isDone =
        taken.length > 0 && failures.every((failure) => !failure || isRefusal(failure));
      if (!isDone) return fail('The platform did not take them', PURCHASE_LABELS.RESTORE_FAILED);
      store?.dispatch(PurchaseActions.fetchRestoreSuccess());
      showNotice(PURCHASE_LABELS.RESTORED, PURCHASE_LABELS.RESTORED_DESCRIPTION);
    } catch (error) {
      logError('error in restore', error);
      fail((error as Error).message, PURCHASE_LABELS.RESTORE_FAILED);
    }
  }

  private async lastPurchases() {
    const purchases = await this.billing.listAvailablePurchases();
    return purchases
      .filter(({ transactionReceipt }) => transactionReceipt)
      .sort((one, other) => Number(other.transactionDate) - Number(one.transactionDate))
      .slice(0, LAST_PURCHASES);
  }

  /** What the viewer sees was loaded without the plan. */
  private async takeUp() {
    await Promise.all([this.plans.fetch(), $authentication.loadAnew()]);
  }
}
