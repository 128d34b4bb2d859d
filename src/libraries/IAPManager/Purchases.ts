import { $tokens } from '../../foundation/tokens';
import { getStore } from '../../lib/store/core/holder';
import type { Licence, PurchaseStrategy } from '../../lib/store/core/licences';
import { accountHere } from '../../lib/store/licence/accountHere';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import { offerShown } from '../../lib/store/purchase/storeProducts';
import { getActiveSceneId } from '../../navigation/navigator';
import {
  type StoreBilling,
  type StoreError,
  StoreErrorCodes,
  type StorePurchase,
} from '../../platform/storeBilling';
import { Checkout, isOpenOutcome, within } from './Checkout';
import { type Deliveries, settling } from './Deliveries';
import { logError, rejectPayment } from './failures';
import { notTaken, pendingFor, sayComplete, sayWhy } from './messages';
import type { Order, Orders, Wish } from './Orders';
import type { Plans } from './Plans';
import { replacedBy } from './replacedBy';
import { sayToBuyer } from './sayToBuyer';

export interface PurchaseRequest {
  /** What the set's store calls the plan. */
  productId: string;
  purchaseStrategy?: PurchaseStrategy;
  licenceId: Licence['id'];
  /** Where the viewer has pressed it. Nobody is asked for money elsewhere. */
  page: string | undefined;
  /**
   * Called once: with nothing when the viewer has the plan, else with why not, which the viewer is told
   * after that. Not called for somebody who has left meanwhile.
   */
  callback(error?: StoreError): unknown;
}

/** With what the store calls the plans that the new one replaces. */
export type UpgradeRequest = PurchaseRequest & { oldProductIds: (string | undefined)[] };

/** Gives the way to ask the store for what somebody wants. */
type Prepare = (wish: Wish) => Promise<() => Promise<void>>;

/** Time after which preparing a purchase is abandoned. The store hasn't charged anything yet. */
export const PREPARATION_TIMEOUT_MS = 60_000;

/** As good as cancelled: there is nothing to say about it. */
const hasLeft: StoreError = { code: StoreErrorCodes.CANCELLED, message: 'The buyer has left' };

const LOOKS = 10;
const BETWEEN_LOOKS = 30_000;

async function completePayment(): Promise<undefined> {
  const store = getStore();
  store?.dispatch(PurchaseActions.updateLicenceSuccess());
  store?.dispatch(PurchaseActions.sendReceiptSuccess());
  await settling();
  store?.dispatch(PurchaseActions.sendReceiptReset());
}

/** Buys in the set's store, and takes up what was bought there before. */
export class Purchases {
  private readonly checkouts = new Set<Checkout>();
  /** Ends with the purchase that was begun last. */
  private attempt: Promise<void> = Promise.resolve();
  /** The way to take back what was said of a product that is not there yet. */
  private readonly notices = new Map<string, () => void>();
  private nextLook: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly orders: Orders,
    private readonly deliveries: Deliveries,
    private readonly plans: Pick<Plans, 'fetch' | 'getProducts' | 'showAnew'>,
  ) {}

  /** Hears of every purchase, also of those that were begun long ago. Gives the way to end it. */
  listen(): () => void {
    const ends = [
      this.billing.onPurchaseUpdate(async (purchase) => {
        const awaited = [...this.checkouts].map(({ order }) => order);
        const order = await this.orders.of(purchase, awaited);
        const checkout = this.checkoutOf(order);
        if (checkout) checkout.tell(purchase);
        else if (order) this.takeUp(order, purchase, true);
      }),
      // The store does not say of what it speaks. An older request hears of it by its own answer.
      this.billing.onPurchaseError((error) => {
        [...this.checkouts].at(-1)?.refuse(error);
      }),
    ];
    return () => {
      clearTimeout(this.nextLook);
      for (const end of ends) end();
    };
  }

  purchase(request: PurchaseRequest) {
    getStore()?.dispatch(PurchaseActions.purchase({ id: request.licenceId }));
    return this.ask(request, 'requestPurchase', async () => {
      // Nothing that was sold before shall be taken for this purchase.
      await this.orders.sales(false);
      return () => this.billing.requestPurchase(request.productId);
    });
  }

  subscribe(request: PurchaseRequest) {
    getStore()?.dispatch(PurchaseActions.subscribe({ id: request.licenceId }));
    return this.ask(request, 'requestSubscription', (wish) =>
      this.prepareSubscription(wish, request.licenceId, []),
    );
  }

  upgrade({ oldProductIds, ...request }: UpgradeRequest) {
    getStore()?.dispatch(PurchaseActions.upgrade({ id: request.licenceId }));
    return this.ask(request, 'requestSubscription', (wish) =>
      this.prepareSubscription(wish, request.licenceId, oldProductIds),
    );
  }

  /** Goes on with what was left open, in this run or in one before. */
  async goOn() {
    try {
      for (const { purchase, order } of await this.orders.sales()) {
        // Until the store has answered, this may be what it has sold to somebody else before.
        if (!order || this.checkoutOf(order)) continue;
        if (order.state === 'acknowledged') this.deliveries.finish(order, purchase);
        else this.takeUp(order, purchase, false);
      }
    } catch (error) {
      logError('open purchases', error);
    }
  }

  private checkoutOf(order: Order | undefined) {
    return [...this.checkouts].find((one) => one.order === order);
  }

  /** The store may list a purchase only some time after it has lost its answer. */
  private lookSoon(looks = LOOKS) {
    clearTimeout(this.nextLook);
    if (looks === 0) return;
    this.nextLook = setTimeout(() => {
      this.goOn();
      this.lookSoon(looks - 1);
    }, BETWEEN_LOOKS);
  }

  private ask(...request: Parameters<Purchases['attend']>) {
    this.attempt = this.attend(...request);
    return this.attempt;
  }

  /** Looks after a purchase from the press until the viewer knows how it went. */
  private async attend(
    { productId, purchaseStrategy, licenceId, page, callback }: PurchaseRequest,
    context: 'requestPurchase' | 'requestSubscription',
    prepare: Prepare,
  ) {
    const { session } = $tokens;
    const payload = JSON.stringify({ purchaseStrategy, id: licenceId });
    const wish: Wish = { productId, account: accountHere() ?? '', payload };
    const isWaiting = () => session === $tokens.session && page === getActiveSceneId();
    const error = await this.buy(wish, isWaiting, context, prepare);
    // Whoever is here now has asked for nothing, unless the buyer is back.
    if (session !== $tokens.session) {
      if (error) this.goOn();
      else this.announce(wish);
      return;
    }
    // A message lies over the page as it is then, and its closing leads back there.
    await callback(error);
    if (error) await sayToBuyer(wish, () => this.sayWhyNot(wish, error));
  }

  private sayWhyNot({ productId }: Wish, error: StoreError) {
    this.notices.set(productId, sayWhy(error));
  }

  /** Gives why the buyer does not have the plan, if that is so. */
  private async buy(
    wish: Wish,
    isWaiting: () => boolean,
    context: string,
    prepare: Prepare,
  ): Promise<StoreError | undefined> {
    let checkout: Checkout | undefined;
    try {
      if (!wish.account) throw new Error('Only somebody with an account can buy');
      const askStore = await within(
        PREPARATION_TIMEOUT_MS,
        prepare(wish),
        new Error('The store was not asked in time'),
      );
      // Nobody pays for what they do not wait for any more.
      if (!isWaiting()) throw hasLeft;
      checkout = new Checkout(await this.orders.place(wish), this.orders);
      this.checkouts.add(checkout);
      const { order, purchase } = await checkout.run(askStore);
      this.orders.change(order, { transactionId: purchase.transactionId });
      if (!purchase.transactionReceipt) throw pendingFor(order.productId);
      const failure = await this.deliveries.deliver(order, purchase);
      if (!failure) return await completePayment();
      const problem = notTaken(failure);
      rejectPayment(problem);
      return problem;
    } catch (error) {
      logError(context, error);
      rejectPayment(error as StoreError);
      if (checkout && isOpenOutcome(error as StoreError)) this.lookSoon();
      return error as StoreError;
    } finally {
      if (checkout) this.checkouts.delete(checkout);
    }
  }

  /** Finds out all that the store has to be told. */
  private async prepareSubscription(
    wish: Wish,
    licenceId: Licence['id'],
    held: (string | undefined)[],
  ) {
    const { productId } = wish;
    const replaced = await replacedBy(wish, licenceId, held, this.orders);
    const [product] = await this.plans.getProducts([productId]);
    if (!product) throw new Error(`The store does not sell ${productId}`);
    const { offerToken } = offerShown(product) ?? {};
    return () => this.billing.requestSubscription({ productId, offerToken, replaced });
  }

  /**
   * Of a purchase that nobody waits for any more, such as one that was paid at a counter. The buyer
   * reads of a failure only where the purchase is news.
   */
  private async takeUp(order: Order, purchase: StorePurchase, isNews: boolean) {
    // Another account of the household must not get it.
    const isNew = order.state === 'placed';
    const isDue = (isNew || order.state === 'unlocked') && order.account === accountHere();
    if (!isDue || !purchase.transactionReceipt || this.deliveries.isUnderWay(order)) return;
    const { session } = $tokens;
    const failure = await this.deliveries.deliver(order, purchase);
    if (!isNew) return;
    if (!failure) return this.announce(order);
    // The buyer may have left and come back meanwhile.
    if (session !== $tokens.session) return this.goOn();
    if (isNews) await sayToBuyer(order, () => this.sayWhyNot(order, notTaken(failure)));
  }

  /** The buyer has a plan that they do not wait for any more. They may be buying another one. */
  private async announce(order: Wish) {
    const { account, productId } = order;
    if (account !== accountHere()) return;
    const isShown = this.plans.showAnew();
    const hasPlans = () => Boolean(getStore()?.getState().purchase.licences.length);
    // The message names the plan, and comes before the page of plans leads on to the title.
    if (!hasPlans()) await isShown;
    await this.attempt;
    // The choice of a profile has emptied the list of plans.
    await sayToBuyer(order, () => hasPlans() || this.plans.fetch());
    await sayToBuyer(order, () => {
      this.notices.get(productId)?.();
      sayComplete(productId);
    });
  }
}
