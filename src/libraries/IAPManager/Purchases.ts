import { $tokens } from '../../foundation/tokens';
import { getStore } from '../../lib/store/core/holder';
import type { Licence, PurchaseStrategy } from '../../lib/store/core/licences';
import { getAccountId } from '../../lib/store/licence/getAccountId';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import { selectOffer } from '../../lib/store/purchase/storeProducts';
import { getActiveSceneId } from '../../navigation/navigator';
import {
  type StoreBilling,
  type StoreError,
  StoreErrorCodes,
  type StorePurchase,
} from '../../platform/storeBilling';
import { Checkout, mayHaveSold, withTimeout } from './Checkout';
import { type Deliveries, waitForUnlock } from './Deliveries';
import { logError, rejectPayment } from './failures';
import { findReplacedPurchase } from './findReplacedPurchase';
import {
  Problems,
  pendingProblem,
  receiptProblem,
  showProblem,
  showPurchaseComplete,
  unclearProblem,
} from './messages';
import { notifyBuyer } from './notifyBuyer';
import type { Order, OrderDraft, Orders } from './Orders';
import type { Plans } from './Plans';

export interface PurchaseRequest {
  /** The billing store's id of the plan. */
  productId: string;
  purchaseStrategy?: PurchaseStrategy;
  licenceId: Licence['id'];
  /**
   * Id of the screen on which the viewer chose the plan. If the viewer leaves this screen while the
   * purchase is being prepared, the purchase is cancelled.
   */
  page: string | undefined;
  /**
   * Called once when the purchase has ended: without an argument if the viewer has the plan, otherwise
   * with the error. The error message is displayed afterwards. Not called after a sign-out or a change
   * of profile.
   */
  callback(error?: StoreError): unknown;
}

/**
 * A request for a plan that replaces others. `oldProductIds` are the billing store's ids of the
 * replaced plans.
 */
export type UpgradeRequest = PurchaseRequest & { oldProductIds: (string | undefined)[] };

/** Prepares a purchase. Returns the function that then requests the purchase from the billing store. */
type Prepare = (draft: OrderDraft) => Promise<() => Promise<void>>;

/**
 * Time after which preparing a purchase is abandoned. The billing store hasn't charged anything yet.
 */
export const PREPARATION_TIMEOUT_MS = 60_000;

/** The error when the viewer leaves the page before paying. Its code prevents an error message. */
const buyerHasLeft: StoreError = {
  code: StoreErrorCodes.CANCELLED,
  message: 'The viewer has left the page',
};

const MAX_CHECKS = 10;
const CHECK_INTERVAL_MS = 30_000;

async function completePayment(): Promise<undefined> {
  const store = getStore();
  store?.dispatch(PurchaseActions.updateLicenceSuccess());
  store?.dispatch(PurchaseActions.sendReceiptSuccess());
  await waitForUnlock();
  store?.dispatch(PurchaseActions.sendReceiptReset());
}

/** Buys plans in the billing store, and resumes purchases that weren't completed earlier. */
export class Purchases {
  private readonly checkouts = new Set<Checkout>();
  /** Resolves when the most recently started purchase has ended. */
  private latestPurchase: Promise<void> = Promise.resolve();
  /** Functions that close the error message of an earlier purchase, by product id. */
  private readonly closeMessage = new Map<string, () => void>();
  private nextCheck: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly orders: Orders,
    private readonly deliveries: Deliveries,
    private readonly plans: Pick<Plans, 'fetch' | 'getProducts' | 'reloadContent'>,
  ) {}

  /**
   * Handles the purchases that the billing store reports, including those that were started long ago.
   * Ignores products that weren't ordered on this device. Returns a function that stops listening.
   */
  listen(): () => void {
    const unsubscribers = [
      this.billing.onPurchaseUpdate(async (purchase) => {
        const awaited = [...this.checkouts].map(({ order }) => order);
        const order = await this.orders.findFor(purchase, awaited);
        const checkout = this.findCheckout(order);
        if (checkout) checkout.complete(purchase);
        else if (order) this.deliverInBackground(order, purchase, true);
      }),
      // Report the error to the latest purchase, because the event doesn't say which purchase has
      // failed. An earlier purchase doesn't need the event: its request is rejected as well.
      this.billing.onPurchaseError((error) => {
        [...this.checkouts].at(-1)?.fail(error);
      }),
    ];
    return () => {
      clearTimeout(this.nextCheck);
      for (const unsubscribe of unsubscribers) unsubscribe();
    };
  }

  purchase(request: PurchaseRequest) {
    getStore()?.dispatch(PurchaseActions.purchase({ id: request.licenceId }));
    return this.start(request, 'requestPurchase', async () => {
      // List the earlier purchases first, so that none of them is mistaken for the new one.
      await this.orders.listSales(false);
      return () => this.billing.requestPurchase(request.productId);
    });
  }

  subscribe(request: PurchaseRequest) {
    getStore()?.dispatch(PurchaseActions.subscribe({ id: request.licenceId }));
    return this.start(request, 'requestSubscription', (draft) =>
      this.prepareSubscription(draft, request.licenceId, []),
    );
  }

  upgrade({ oldProductIds, ...request }: UpgradeRequest) {
    getStore()?.dispatch(PurchaseActions.upgrade({ id: request.licenceId }));
    return this.start(request, 'requestSubscription', (draft) =>
      this.prepareSubscription(draft, request.licenceId, oldProductIds),
    );
  }

  /** Resumes unfinished purchases, including those from earlier runs of the client. */
  async resume() {
    try {
      for (const { purchase, order } of await this.orders.listSales()) {
        // Skip an order that the viewer is paying for now: the listed purchase may be an earlier one
        // that another account has made.
        if (!order || this.findCheckout(order)) continue;
        if (order.state === 'acknowledged') this.deliveries.finish(order, purchase);
        else this.deliverInBackground(order, purchase, false);
      }
    } catch (error) {
      logError('open purchases', error);
    }
  }

  private findCheckout(order: Order | undefined) {
    return [...this.checkouts].find((one) => one.order === order);
  }

  /**
   * Looks for unfinished purchases every 30 seconds, for 5 minutes. If the answer to a request was
   * lost, the billing store may list the purchase only after some time.
   */
  private scheduleChecks(checks = MAX_CHECKS) {
    clearTimeout(this.nextCheck);
    if (checks === 0) return;
    this.nextCheck = setTimeout(() => {
      this.resume();
      this.scheduleChecks(checks - 1);
    }, CHECK_INTERVAL_MS);
  }

  private start(...request: Parameters<Purchases['runPurchase']>) {
    this.latestPurchase = this.runPurchase(...request);
    return this.latestPurchase;
  }

  /** Runs a purchase, from the press of the button until the viewer sees the result. */
  private async runPurchase(
    { productId, purchaseStrategy, licenceId, page, callback }: PurchaseRequest,
    context: 'requestPurchase' | 'requestSubscription',
    prepare: Prepare,
  ) {
    const { session } = $tokens;
    const payload = JSON.stringify({ purchaseStrategy, id: licenceId });
    const draft: OrderDraft = { productId, account: getAccountId() ?? '', payload };
    const isWaiting = () => session === $tokens.session && page === getActiveSceneId();
    const error = await this.buy(draft, isWaiting, context, prepare);
    // After a sign-out or a change of profile, don't call `callback`, which belongs to a screen of the
    // previous viewer. Instead, announce the new plan or, after an error, check whether the billing
    // store has sold it nevertheless.
    if (session !== $tokens.session) {
      if (error) this.resume();
      else this.announcePlan(draft);
      return;
    }
    // Show the error message after the callback, because the callback may navigate. The message must be
    // displayed above the new screen.
    await callback(error);
    if (error) await notifyBuyer(draft, () => this.showFailure(draft, error));
  }

  private showFailure({ productId }: OrderDraft, error: StoreError) {
    this.closeMessage.set(productId, showProblem(error));
  }

  /** Buys the plan. Returns the error, or undefined if the viewer has the plan. */
  private async buy(
    draft: OrderDraft,
    isWaiting: () => boolean,
    context: string,
    prepare: Prepare,
  ): Promise<StoreError | undefined> {
    let checkout: Checkout | undefined;
    try {
      if (!draft.account) throw new Error('Sign in with an account to buy a plan');
      const requestPurchase = await withTimeout(
        PREPARATION_TIMEOUT_MS,
        prepare(draft),
        new Error('Preparing the purchase took too long'),
      );
      // Don't ask for money after the viewer has left the page.
      if (!isWaiting()) throw buyerHasLeft;
      checkout = new Checkout(await this.orders.place(draft), this.orders);
      this.checkouts.add(checkout);
      const { order, purchase } = await checkout.run(requestPurchase);
      this.orders.update(order, { transactionId: purchase.transactionId });
      if (!purchase.transactionReceipt) throw pendingProblem(order.productId);
      const failure = await this.deliveries.deliver(order, purchase);
      if (!failure) return await completePayment();
      const problem = receiptProblem(failure);
      rejectPayment(problem);
      return problem;
    } catch (error) {
      logError(context, error);
      rejectPayment(error as StoreError);
      if (checkout && mayHaveSold(error as StoreError)) {
        this.orders.update(checkout.order, { unansweredAt: Date.now() });
        this.scheduleChecks();
        if (error === Problems.UNANSWERED) return unclearProblem([checkout.order]);
      }
      return error as StoreError;
    } finally {
      if (checkout) this.checkouts.delete(checkout);
    }
  }

  /**
   * Finds the purchase that the subscription replaces and the offer that the viewer saw. Returns the
   * function that requests the subscription.
   */
  private async prepareSubscription(
    draft: OrderDraft,
    licenceId: Licence['id'],
    held: (string | undefined)[],
  ) {
    const { productId } = draft;
    const replaced = await findReplacedPurchase(draft, licenceId, held, this.orders);
    const [product] = await this.plans.getProducts([productId]);
    if (!product) throw new Error(`The billing store doesn't sell ${productId}`);
    const { offerToken } = selectOffer(product) ?? {};
    return () => this.billing.requestSubscription({ productId, offerToken, replaced });
  }

  /**
   * Sends the receipt of a purchase to the service, which unlocks the plan. For purchases that the
   * buyer no longer waits for, such as one that was paid in cash at a shop.
   */
  private async deliverInBackground(
    order: Order,
    purchase: StorePurchase,
    shouldShowFailure: boolean,
  ) {
    const isNew = order.state === 'placed';
    // Send the receipt only if the service hasn't accepted or rejected it yet, and only for the account
    // that placed the order. Several accounts may share the billing store's customer.
    const isDeliverable = (isNew || order.state === 'unlocked') && order.account === getAccountId();
    if (!isDeliverable || !purchase.transactionReceipt || this.deliveries.isPending(order)) return;
    const { session } = $tokens;
    const failure = await this.deliveries.deliver(order, purchase);
    if (!isNew) return;
    if (!failure) return this.announcePlan(order);
    // Try again if the session has changed: the buyer may have signed out and in again during the
    // delivery.
    if (session !== $tokens.session) return this.resume();
    if (shouldShowFailure) {
      await notifyBuyer(order, () => this.showFailure(order, receiptProblem(failure)));
    }
  }

  /**
   * Notifies the buyer that a plan is available now. If another purchase is running, waits until it has
   * ended.
   */
  private async announcePlan(order: OrderDraft) {
    const { account, productId } = order;
    if (account !== getAccountId()) return;
    const contentReloaded = this.plans.reloadContent();
    const hasPlans = () => Boolean(getStore()?.getState().purchase.licences.length);
    // Wait until plans are loaded, because the message contains the name of the plan. If plans are
    // loaded already, don't wait until they are reloaded: the viewer may soon start a video, which
    // would delay the message.
    if (!hasPlans()) await contentReloaded;
    await this.latestPurchase;
    // Load the plans again if choosing a profile has removed them: the message needs the name of the
    // plan.
    await notifyBuyer(order, () => hasPlans() || this.plans.fetch());
    await notifyBuyer(order, () => {
      this.closeMessage.get(productId)?.();
      showPurchaseComplete(productId);
    });
  }
}
