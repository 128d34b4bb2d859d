import { showFailure } from '../../alerts/showFailure';
import { showNotice } from '../../alerts/showNotice';
import { $tokens } from '../../foundation/tokens';
import { type Failure, failureOf, isRefusal } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import type { Licence, PurchaseStrategy } from '../../lib/store/core/licences';
import { fetchHome } from '../../lib/store/initialisation';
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
import { type Buyer, openPurchases } from './openPurchases';
import { type Plans, rejectPayment } from './Plans';
import { accountHere, PurchaseApi, TOO_MANY_REQUESTS } from './PurchaseApi';
import { whenFilmIsOver } from './whenFilmIsOver';

/** For which the platform is given time to open what was bought. */
const SETTLING_TIME = 1500;
const LAST_PURCHASES = 5;

export interface PurchaseRequest {
  /** What the set's store calls the plan. */
  productId: string;
  purchaseStrategy?: PurchaseStrategy;
  licenceId: Licence['id'];
  /**
   * Called once: with nothing when the viewer has the plan, else with why not, which the viewer is told
   * after that. Not called for somebody who has left meanwhile.
   */
  callback(error?: object): unknown;
}

/** With what the store calls the plans that the new one replaces. */
export type UpgradeRequest = PurchaseRequest & { oldProductIds: (string | undefined)[] };

interface Order extends Buyer {
  /** While the store has the viewer's attention. */
  isOpen: boolean;
  /** What the store has told of it. */
  purchase?: StorePurchase;
}

/** What comes of a request: an error unless the viewer has the plan, and what they read of it. */
interface Outcome {
  error?: object;
  say?: () => void;
}

interface Restorable {
  purchase: StorePurchase;
  buyer: Buyer;
  /** Bought here by this very account. */
  isOwn: boolean;
}

type Send = (purchase: StorePurchase, buyer: Buyer) => Promise<unknown>;

const PENDING: StoreError = { code: 'PENDING', message: 'The purchase is paid later' };
const sayPending = () => showNotice(PURCHASE_LABELS.PENDING, PURCHASE_LABELS.PENDING_DESCRIPTION);

/** Says that the viewer has paid and will get the plan, so that nobody pays again. */
const sayNotConfirmed = () =>
  showNotice(PURCHASE_LABELS.NOT_CONFIRMED, PURCHASE_LABELS.NOT_CONFIRMED_DESCRIPTION, {
    restore: translate(BUTTON_LABELS.RESTORE_PURCHASE),
  });

/** The store speaks the viewer's language by itself. Of what the viewer has cancelled it says nothing. */
function sayWordsOf({ code, debugMessage }: StoreError) {
  if (code === StoreErrorCodes.CANCELLED) return;
  const title = code === StoreErrorCodes.UNKNOWN ? translate('anErrorOccured') : debugMessage;
  if (title) showDialog({ title, buttons: [{ text: translate(ALERTS.OK) }], isCancelable: true });
}

/**
 * Buys in the set's store. What was paid for is proved to the platform, which opens it; only then does
 * the store hear that the purchase is finished.
 */
export class Purchases {
  /** By product: who asked for it last. */
  private readonly orders = new Map<string, Order>();
  /** What speaks against the purchase that the viewer waits for. */
  private objection: StoreError | undefined;
  /** By transaction: those that are on their way to the platform, so that each is one at a time. */
  private readonly deliveries = new Map<string, Promise<Failure | undefined>>();
  /** Transactions that the platform has taken in this run. */
  private readonly granted = new Set<string>();
  private restoring: Promise<void> | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly plans: Pick<Plans, 'getProducts' | 'fetch'>,
  ) {}

  /** Hears of every purchase, also of those that were begun long ago. Gives the way to end it. */
  listen(): () => void {
    const ends = [
      this.billing.onPurchaseUpdate((purchase) => {
        const order = this.orders.get(purchase.productId);
        if (order?.isOpen) order.purchase = purchase;
        else this.takeUpLater(purchase, sayNotConfirmed);
      }),
      this.billing.onPurchaseError((error) => {
        this.objection = error;
      }),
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

  /** Goes on with what an earlier run has left open. */
  async goOn() {
    try {
      for (const purchase of await this.billing.listAvailablePurchases()) {
        const open = await openPurchases.get(purchase.transactionId);
        if (open?.isGranted) await this.finish(purchase, open);
        else if (open) await this.takeUpLater(purchase);
      }
    } catch (error) {
      logError('open purchases', error);
    }
  }

  private async ask(
    { productId, purchaseStrategy, licenceId, callback }: PurchaseRequest,
    context: 'requestPurchase' | 'requestSubscription',
    place: () => Promise<void>,
  ) {
    const { session } = $tokens;
    const payload = JSON.stringify({ purchaseStrategy, id: licenceId });
    const order: Order = { account: accountHere(), payload, isOpen: true };
    this.orders.set(productId, order);
    this.objection = undefined;
    const { error, say } = await this.outcomeOf(order, context, place);
    // Whoever is here now has asked for nothing.
    if (session !== $tokens.session) return;
    // A message lies over the page as it is then, and its closing leads back there.
    await callback(error);
    say?.();
  }

  private async outcomeOf(
    order: Order,
    context: string,
    place: () => Promise<void>,
  ): Promise<Outcome> {
    try {
      if (!order.account) throw new Error('Only somebody with an account can buy');
      await place();
      if (!order.purchase) throw new Error('The store did not say what became of a purchase');
    } catch (error) {
      logError(context, error);
      rejectPayment(error as StoreError);
      const { objection } = this;
      return { error: error as object, say: objection ? () => sayWordsOf(objection) : showFailure };
    } finally {
      order.isOpen = false;
    }
    const { purchase } = order;
    openPurchases.keep(purchase.transactionId, order);
    if (!purchase.transactionReceipt) {
      rejectPayment(PENDING);
      return { error: PENDING, say: sayPending };
    }
    const failure = await this.deliver(purchase, order, PurchaseApi.sendReceiptWithRetry);
    return failure ? { error: failure, say: sayNotConfirmed } : {};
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
    this.objection = { debugMessage: translate(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS) };
    throw new Error('The plan that would be replaced was not bought here');
  }

  /** Of a purchase that nobody waits for any more, such as one that was paid at a counter. */
  private async takeUpLater(purchase: StorePurchase, onFailure?: () => void) {
    const { productId, transactionId, transactionReceipt } = purchase;
    const buyer = (await openPurchases.get(transactionId)) ?? this.orders.get(productId);
    // Who has bought it elsewhere restores it; another account of the household must not get it.
    if (!transactionReceipt || !buyer?.account || buyer.account !== accountHere()) return;
    if (this.deliveries.has(transactionId) || this.granted.has(transactionId)) return;
    const failure = await this.deliver(purchase, buyer, PurchaseApi.sendReceiptWithRetry);
    if (!failure) this.showAnew();
    await whenFilmIsOver();
    if (buyer.account !== accountHere() || $authentication.isKidsProfile) return;
    if (failure) onFailure?.();
    else showNotice(PURCHASE_LABELS.COMPLETE);
  }

  /** Gives why the platform did not take the purchase, if it did not. */
  private deliver(purchase: StorePurchase, buyer: Buyer, send: Send) {
    const { transactionId } = purchase;
    const delivery =
      this.deliveries.get(transactionId) ??
      this.handOver(purchase, buyer, send).finally(() => this.deliveries.delete(transactionId));
    this.deliveries.set(transactionId, delivery);
    return delivery;
  }

  private async handOver(
    purchase: StorePurchase,
    buyer: Buyer,
    send: Send,
  ): Promise<Failure | undefined> {
    try {
      await send(purchase, buyer);
    } catch (error) {
      logError('sendTransactionReceipt', error);
      rejectPayment(error as StoreError);
      return failureOf(error);
    }
    this.granted.add(purchase.transactionId);
    const store = getStore();
    store?.dispatch(PurchaseActions.updateLicenceSuccess());
    store?.dispatch(PurchaseActions.sendReceiptSuccess());
    await new Promise((resolve) => setTimeout(resolve, SETTLING_TIME));
    store?.dispatch(PurchaseActions.sendReceiptReset());
    await this.finish(purchase, buyer);
    return undefined;
  }

  /** The buyer has the plan whether the store hears of it or not. It hears of it later then. */
  private async finish(purchase: StorePurchase, buyer: Buyer) {
    const { transactionId } = purchase;
    try {
      await this.billing.finishTransaction(purchase, buyer.payload);
      await openPurchases.close(transactionId);
    } catch (error) {
      logError('finishTransaction', error);
      await openPurchases.keep(transactionId, { ...buyer, isGranted: true });
    }
  }

  private async handOverAgain() {
    const { session } = $tokens;
    const store = getStore();
    store?.dispatch(PurchaseActions.fetchRestoreRequest());
    const problem = await this.restoreLast();
    if (session !== $tokens.session) return;
    if (!problem) {
      store?.dispatch(PurchaseActions.fetchRestoreSuccess());
      showNotice(PURCHASE_LABELS.RESTORED, PURCHASE_LABELS.RESTORED_DESCRIPTION);
      return;
    }
    store?.dispatch(PurchaseActions.fetchRestoreFailure(problem));
    const isEmpty = problem === PurchaseErrorCodes.ERROR_RESTORE_EMPTY;
    showNotice(
      PURCHASE_LABELS.NOT_RESTORED,
      isEmpty ? PURCHASE_LABELS.NOTHING_TO_RESTORE : PURCHASE_LABELS.RESTORE_FAILED,
    );
  }

  /** Gives what stood in the way, if anything did. */
  private async restoreLast(): Promise<string | undefined> {
    const { ERROR_IOS_RESTORE_FAILED, ERROR_RESTORE_EMPTY } = PurchaseErrorCodes;
    try {
      const outcomes = await Promise.all((await this.lastPurchases()).map(this.handOverOnce));
      const isAnyTaken = outcomes.includes('taken');
      if (isAnyTaken) await this.showAnew();
      if (outcomes.includes('failed')) return ERROR_IOS_RESTORE_FAILED;
      return isAnyTaken ? undefined : ERROR_RESTORE_EMPTY;
    } catch (error) {
      logError('error in restore', error);
      return (error as StoreError).message ?? ERROR_IOS_RESTORE_FAILED;
    }
  }

  /** All accounts of a set buy as the same customer of the store: some purchases may be another's. */
  private async lastPurchases() {
    const account = accountHere();
    const purchases = await this.billing.listAvailablePurchases();
    const bought = await Promise.all(
      purchases.map(async (purchase) => {
        const open = await openPurchases.get(purchase.transactionId);
        return { purchase, buyer: open ?? { account }, isOwn: open !== undefined };
      }),
    );
    return bought
      .filter(({ purchase, buyer }) => purchase.transactionReceipt && buyer.account === account)
      .sort((a, b) => Number(b.purchase.transactionDate) - Number(a.purchase.transactionDate))
      .slice(0, LAST_PURCHASES);
  }

  private readonly handOverOnce = async ({ purchase, buyer, isOwn }: Restorable) => {
    const failure = await this.deliver(purchase, buyer, PurchaseApi.sendReceipt);
    if (!failure) return 'taken';
    const isRefused = isRefusal(failure) && failure.status !== TOO_MANY_REQUESTS;
    return isRefused && !isOwn ? 'foreign' : 'failed';
  };

  /** What the viewer sees was loaded without the plan. Nothing that they are doing is disturbed. */
  private async showAnew() {
    fetchHome();
    await this.plans.fetch();
  }
}
