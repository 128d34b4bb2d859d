import { showFailure } from '../../alerts/showFailure';
import { $tokens } from '../../foundation/tokens';
import { getStore } from '../../lib/store/core/holder';
import type { Licence, PurchaseStrategy } from '../../lib/store/core/licences';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import { offerShown } from '../../lib/store/purchase/storeProducts';
import { ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { translate } from '../../localisation/service';
import { isPlatformAndroidtv } from '../../platform/detection';
import type { StoreBilling, StoreError, StorePurchase } from '../../platform/storeBilling';
import { $authentication } from '../../session/authentication';
import type { Deliveries } from './Deliveries';
import { logError } from './logError';
import { sayComplete, sayNotConfirmed, sayPending, sayWordsOf } from './messages';
import { type Buyer, openPurchases } from './openPurchases';
import { type Plans, rejectPayment } from './Plans';
import { accountHere, PurchaseApi } from './PurchaseApi';
import { whenFilmIsOver } from './whenFilmIsOver';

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

const PENDING: StoreError = { code: 'PENDING', message: 'The purchase is paid later' };

/** Buys in the set's store, and takes up what was bought there before. */
export class Purchases {
  /** By product: who asked for it last. */
  private readonly orders = new Map<string, Order>();
  /** What speaks against the purchase that the viewer waits for. */
  private objection: StoreError | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly deliveries: Deliveries,
    private readonly plans: Pick<Plans, 'getProducts' | 'showAnew'>,
  ) {}

  /** Hears of every purchase, also of those that were begun long ago. Gives the way to end it. */
  listen(): () => void {
    const ends = [
      this.billing.onPurchaseUpdate((purchase) => {
        const order = this.orders.get(purchase.productId);
        if (order?.isOpen) order.purchase = purchase;
        else this.takeUp(purchase, sayNotConfirmed);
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

  /** Goes on with what was left open, in this run or in one before. */
  async goOn() {
    try {
      for (const purchase of await this.billing.listAvailablePurchases()) {
        const open = await openPurchases.get(purchase.transactionId);
        if (open?.isGranted) this.deliveries.finish(purchase, open);
        else if (open) this.takeUp(purchase);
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
    // The client may end before the purchase does.
    openPurchases.keep(purchase.transactionId, order);
    if (!purchase.transactionReceipt) {
      rejectPayment(PENDING);
      return { error: PENDING, say: sayPending };
    }
    const { sendReceiptWithRetry } = PurchaseApi;
    const failure = await this.deliveries.deliver(purchase, order, sendReceiptWithRetry);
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
  private async takeUp(purchase: StorePurchase, sayFailed?: () => void) {
    const { productId, transactionId, transactionReceipt } = purchase;
    const buyer = (await openPurchases.get(transactionId)) ?? this.orders.get(productId);
    // Who has bought it elsewhere restores it; another account of the household must not get it.
    if (!transactionReceipt || !buyer?.account || buyer.account !== accountHere()) return;
    if (this.deliveries.knows(purchase)) return;
    const { sendReceiptWithRetry } = PurchaseApi;
    const failure = await this.deliveries.deliver(purchase, buyer, sendReceiptWithRetry);
    if (!failure) this.plans.showAnew();
    await whenFilmIsOver();
    if (buyer.account !== accountHere() || $authentication.isKidsProfile) return;
    if (failure) sayFailed?.();
    else sayComplete();
  }
}
