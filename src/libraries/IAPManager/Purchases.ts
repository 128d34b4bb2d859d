import { $tokens } from '../../foundation/tokens';
import { getStore } from '../../lib/store/core/holder';
import type { Licence, PurchaseStrategy } from '../../lib/store/core/licences';
import { accountHere } from '../../lib/store/licence/accountHere';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import { offerShown } from '../../lib/store/purchase/storeProducts';
import type { StoreBilling, StoreError, StorePurchase } from '../../platform/storeBilling';
import { Checkout } from './Checkout';
import type { Deliveries } from './Deliveries';
import { logError, rejectPayment } from './failures';
import { Reasons, sayComplete, sayWhy } from './messages';
import type { Order, Orders } from './Orders';
import type { Plans } from './Plans';
import { replacedBy } from './replacedBy';
import { sayToBuyer } from './sayToBuyer';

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

/** Buys in the set's store, and takes up what was bought there before. */
export class Purchases {
  private readonly checkouts = new Set<Checkout>();

  constructor(
    private readonly billing: StoreBilling,
    private readonly orders: Orders,
    private readonly deliveries: Deliveries,
    private readonly plans: Pick<Plans, 'getProducts' | 'showAnew'>,
  ) {}

  /** Hears of every purchase, also of those that were begun long ago. Gives the way to end it. */
  listen(): () => void {
    const ends = [
      this.billing.onPurchaseUpdate(async (purchase) => {
        const waiting = [...this.checkouts].map(({ order }) => order);
        const order = await this.orders.of(purchase, waiting);
        if (order) this.hear(order, purchase, true);
      }),
      // The store does not say of what it speaks: it serves one customer at a time.
      this.billing.onPurchaseError((error) => {
        for (const checkout of this.checkouts) checkout.refuse(error);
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
    return this.ask(request, 'requestSubscription', (order) =>
      this.requestSubscription(order, request.licenceId, []),
    );
  }

  upgrade({ oldProductIds, ...request }: UpgradeRequest) {
    getStore()?.dispatch(PurchaseActions.upgrade({ id: request.licenceId }));
    return this.ask(request, 'requestSubscription', (order) =>
      this.requestSubscription(order, request.licenceId, oldProductIds),
    );
  }

  /** Goes on with what was left open, in this run or in one before. */
  async goOn() {
    try {
      for (const { purchase, order } of await this.orders.sales()) {
        if (order?.state === 'granted') this.deliveries.finish(order, purchase);
        else if (order) this.hear(order, purchase);
      }
    } catch (error) {
      logError('open purchases', error);
    }
  }

  private async ask(
    { productId, purchaseStrategy, licenceId, callback }: PurchaseRequest,
    context: 'requestPurchase' | 'requestSubscription',
    askStore: (order: Order) => Promise<void>,
  ) {
    const { session } = $tokens;
    const account = accountHere() ?? '';
    const payload = JSON.stringify({ purchaseStrategy, id: licenceId });
    const order = await this.orders.place({ productId, account, payload });
    const error = await this.buy(order, context, askStore);
    // Whoever is here now has asked for nothing, unless the buyer is back.
    if (session !== $tokens.session) return error ? this.goOn() : this.announce(order);
    // A message lies over the page as it is then, and its closing leads back there.
    await callback(error);
    if (error) sayWhy(error);
  }

  /** Gives why the buyer does not have the plan, if that is so. */
  private async buy(
    order: Order,
    context: string,
    askStore: (order: Order) => Promise<void>,
  ): Promise<StoreError | undefined> {
    const checkout = new Checkout(order, this.orders);
    this.checkouts.add(checkout);
    try {
      if (!order.account) throw new Error('Only somebody with an account can buy');
      const purchase = await checkout.run(() => askStore(order));
      const { transactionId } = purchase;
      this.orders.change(order, { transactionId });
      if (!purchase.transactionReceipt) throw Reasons.PENDING;
      const failure = await this.deliveries.deliver(order, purchase);
      return failure && Reasons.NOT_CONFIRMED;
    } catch (error) {
      logError(context, error);
      rejectPayment(error as StoreError);
      return error as StoreError;
    } finally {
      this.checkouts.delete(checkout);
    }
  }

  private async requestSubscription(
    order: Order,
    licenceId: Licence['id'],
    held: (string | undefined)[],
  ) {
    const { productId } = order;
    const replaced = await replacedBy(order, licenceId, held, this.orders);
    const [product] = await this.plans.getProducts([productId]);
    if (!product) throw new Error(`The store does not sell ${productId}`);
    // All this may have taken long: nobody pays for what they do not wait for any more.
    const isWanted = [...this.checkouts].some((checkout) => checkout.order === order);
    if (!isWanted || order.account !== accountHere()) throw new Error('The buyer has left');
    const { offerToken } = offerShown(product) ?? {};
    await this.billing.requestSubscription({ productId, offerToken, replaced });
  }

  /** The store has told of a purchase, or lists it. */
  private hear(order: Order, purchase: StorePurchase, isNews = false) {
    const checkout = [...this.checkouts].findLast((one) => one.order === order);
    if (checkout) checkout.tell(purchase);
    else this.takeUp(order, purchase, isNews);
  }

  /**
   * Of a purchase that nobody waits for any more, such as one that was paid at a counter. The buyer
   * reads of a failure only where the purchase is news.
   */
  private async takeUp(order: Order, purchase: StorePurchase, isNews: boolean) {
    // Another account of the household must not get it.
    const isDue = order.state === 'open' && order.account === accountHere();
    if (!isDue || !purchase.transactionReceipt || this.deliveries.isUnderWay(order)) return;
    const { session } = $tokens;
    const failure = await this.deliveries.deliver(order, purchase);
    if (!failure) return this.announce(order);
    // The buyer may have left and come back meanwhile.
    if (session !== $tokens.session) return this.goOn();
    if (isNews) await sayToBuyer(order, () => sayWhy(Reasons.NOT_CONFIRMED));
  }

  /** The buyer has a plan that they do not wait for any more. */
  private async announce(order: Order) {
    if (order.account !== accountHere()) return;
    this.plans.showAnew();
    await sayToBuyer(order, sayComplete);
  }
}
