import type { StoreBilling, StorePurchase } from '../../platform/storeBilling';
import { readOrders, writeOrders } from './storedOrders';

/**
 * A request to buy a product in the billing store. Orders are persisted because the client may end
 * before the purchase is completed.
 */
export interface Order {
  productId: string;
  /**
   * Id of the account that places the order. The billing store doesn't know this account: it only knows
   * its own customer, and several accounts may share one customer.
   */
  account: string;
  /**
   * JSON with the id of the plan and the way in which it is sold. Sent to the service with receipts of
   * Google's store.
   */
  payload?: string;
  placedAt: number;
  /**
   * Ids of the purchases that the billing store listed before the order was placed. They can't come
   * from this order.
   */
  soldBefore?: string[];
  /**
   * The billing store's id of the purchase. Missing on the Xbox, and until the billing store has
   * reported a transaction.
   */
  transactionId?: string;
  /**
   * - `placed`: the billing store may have sold the product. The service hasn't confirmed the receipt
   *   yet.
   * - `unlocked`: the buyer has the plan, but the service hasn't confirmed the receipt. The client
   *   sends the receipt again.
   * - `acknowledged`: the service has accepted the receipt. The billing store must still be notified,
   *   or it refunds the purchase.
   * - `finished`: the billing store has been notified.
   * - `rejected`: the service will never accept the receipt, or the buyer has paid in another way. The client
   *   only sends the receipt again if the buyer restores purchases or buys the plan again.
   */
  state: 'placed' | 'unlocked' | 'acknowledged' | 'finished' | 'rejected';
  /** Whether the client has begun to send the receipt to the service. */
  wasSent?: boolean;
  /**
   * The time at which the purchase request ended without showing whether the product was sold. Missing
   * while the request is running, and if the client was closed during it.
   */
  unansweredAt?: number;
  /**
   * Whether the product counts as not sold: the billing store has had enough time to list the purchase,
   * but listed none when the buyer restored purchases or, on the Xbox, chose another plan.
   */
  isUnsold?: boolean;
}

/** What a viewer wants to buy, before the order is placed. */
export type OrderDraft = Pick<Order, 'productId' | 'account' | 'payload'>;

/**
 * A purchase that the billing store lists, with the order on this device that led to it, if there is
 * one.
 */
export interface Sale {
  purchase: StorePurchase;
  order?: Order;
}

const RELIST_DELAY_MS = 2000;
/**
 * Time after which the client stops waiting for the billing store, in milliseconds. A purchase that is
 * reported later is still delivered. Long enough for the viewer to get up for a credit card.
 */
export const CHECKOUT_TIMEOUT_MS = 5 * 60_000;
/**
 * Time after an order during which the billing store may have sold the product without listing the
 * purchase yet, in milliseconds. This is the time for the checkout and for the checks after it.
 */
const UNCLEAR_ORDER_MS = 2 * CHECKOUT_TIMEOUT_MS;
/**
 * Time after an unanswered purchase request, in milliseconds, until the billing store certainly lists
 * the purchase, if there is one.
 */
const LISTING_DELAY_MS = 5 * 60_000;
/**
 * Difference between the clocks of the device and the billing store, in milliseconds, that is tolerated
 * when checking whether a product was sold during the checkout. This time is too short for another
 * viewer to sign in and place an order.
 */
const CLOCK_JITTER_MS = 20_000;
/**
 * Maximum time by which the device's clock may be ahead of the billing store's, in milliseconds. A
 * purchase may then seem to be older than its order.
 */
const MAX_CLOCK_LEAD_MS = 10 * 60_000;
/**
 * Maximum time between an order and its payment, in milliseconds. Some orders are paid in cash at a
 * shop.
 */
const ORDER_LIFETIME_MS = 3 * 24 * 60 * 60_000;

/**
 * Returns the id of the subscribed term, such as a month or a year, from an Amazon receipt. The
 * purchase itself may only contain the id of the subscription, which covers several terms.
 */
function termIdOf({ transactionReceipt = '{}' }: StorePurchase): string | undefined {
  try {
    return JSON.parse(transactionReceipt).termSku;
  } catch {
    return undefined;
  }
}

/**
 * Removes the number of renewals that Google's store appends to the id of a transaction, as in
 * `GPA.1..0`.
 */
const originalIdOf = (transactionId?: string) => transactionId?.split('..')[0];

/**
 * Returns the id by which a purchase is recognised. Without a transaction id, as on the Xbox or while a
 * payment to Google's store is pending, this is the product id.
 */
const purchaseIdOf = ({ transactionId, productId }: StorePurchase) =>
  originalIdOf(transactionId) ?? productId;

/**
 * Whether a sale at the time `soldAt` may belong to the order. Also true if the billing store reports
 * no time.
 */
const isWithinLifetime = ({ placedAt }: Order, soldAt: number) =>
  !(soldAt < placedAt - MAX_CLOCK_LEAD_MS || soldAt > placedAt + ORDER_LIFETIME_MS);

/**
 * Whether the buyer was still waiting for the billing store when the product was sold. Tolerates clocks
 * that differ by some seconds.
 */
const isWithinCheckout = ({ placedAt }: Order, soldAt: number) =>
  !(soldAt < placedAt - CLOCK_JITTER_MS || soldAt > placedAt + CHECKOUT_TIMEOUT_MS);

/**
 * Returns the time in milliseconds until the billing store certainly lists the purchase, if the order
 * has led to one.
 */
export const getListingDelay = ({ placedAt, unansweredAt }: Order) =>
  Math.max(0, (unansweredAt ?? placedAt + CHECKOUT_TIMEOUT_MS) + LISTING_DELAY_MS - Date.now());

export const isSameProduct = ({ productId }: Order, purchase: StorePurchase) =>
  productId === purchase.productId || productId === termIdOf(purchase);

/**
 * Whether the order may have led to the purchase: both are for the same product, no other purchase is
 * known for the order, and the billing store didn't list the purchase before the order was placed.
 */
const mayComeFrom = (order: Order, purchase: StorePurchase) =>
  !order.transactionId &&
  isSameProduct(order, purchase) &&
  (purchase.isNew ||
    !order.soldBefore?.some((name) => [purchaseIdOf(purchase), purchase.productId].includes(name)));

/**
 * The orders that were placed on this device, oldest first. Completed orders are kept, because they
 * show which account a plan belongs to.
 */
export class Orders {
  private all: Order[] = [];
  private reading: Promise<void> | undefined;
  /** The billing store's most recent list of purchases. */
  private listed: Sale[] = [];

  constructor(private readonly billing: Pick<StoreBilling, 'listAvailablePurchases'>) {}

  /**
   * Persists a new order, before the billing store is asked to sell the product. Call `listSales()` just
   * before: the order remembers what was sold earlier.
   */
  async place(draft: OrderDraft): Promise<Order> {
    await this.read();
    const isAlive = (order: Order) =>
      order.state !== 'placed' ||
      order.transactionId ||
      isWithinLifetime(order, Date.now()) ||
      this.listed.some((sale) => sale.order === order);
    this.all = this.all.filter(isAlive);
    const soldBefore = this.listed.map(({ purchase }) => purchaseIdOf(purchase));
    const order: Order = { ...draft, placedAt: Date.now(), soldBefore, state: 'placed' };
    this.all.push(order);
    await this.write();
    return order;
  }

  async update(order: Order, changes: Partial<Omit<Order, keyof OrderDraft | 'placedAt'>>) {
    Object.assign(order, changes);
    await this.write();
  }

  /**
   * Returns the order that led to the purchase. Prefers the `awaited` orders, whose buyers are waiting
   * for the billing store now.
   */
  async findFor(purchase: StorePurchase, awaited: Order[] = []): Promise<Order | undefined> {
    await this.read();
    const order = this.findMatch(purchase, awaited);
    // On the Xbox, a new purchase has the same id as an earlier purchase of the product. Clear the ids
    // of earlier purchases, so that the new purchase still matches its order later.
    if (order && purchase.isNew) await this.update(order, { soldBefore: [] });
    return order;
  }

  /**
   * Returns the purchases of the billing store's customer, newest first. If the list is empty although
   * there may be purchases, requests it again after 2 seconds.
   */
  async listSales(isAnyExpected = true): Promise<Sale[]> {
    await this.read();
    const orderedIds = this.all.map(({ productId }) => productId);
    const list = () => this.billing.listAvailablePurchases(orderedIds);
    let purchases = await list();
    if (purchases.length === 0 && (isAnyExpected || this.all.length > 0)) {
      // Wait and try again: the billing store may return an empty list for a moment.
      await new Promise((resolve) => setTimeout(resolve, RELIST_DELAY_MS));
      purchases = await list();
    }
    this.listed = [...purchases]
      .sort((one, other) => Number(other.transactionDate) - Number(one.transactionDate))
      .map((purchase) => ({ purchase, order: this.findMatch(purchase) }));
    return this.listed;
  }

  /**
   * Returns the orders that the account has just placed and whose outcome is unclear: the purchase
   * request hasn't been rejected, but the billing store lists no purchase. Leaves out orders that count
   * as not sold. Call `listSales()` just before.
   */
  findUnclear(account: string): Order[] {
    return this.all.filter(
      (order) =>
        order.account === account &&
        order.state === 'placed' &&
        !order.isUnsold &&
        Math.abs(Date.now() - order.placedAt) < UNCLEAR_ORDER_MS &&
        !this.listed.some((sale) => sale.order === order),
    );
  }

  /**
   * Marks unclear orders of the account as unsold if the billing store has had enough time to list a
   * purchase. Keeps these orders, so that a purchase that is listed later still belongs to its buyer.
   * Returns the orders that are still unclear. Call `listSales()` just before.
   */
  async markUnsold(account: string): Promise<Order[]> {
    for (const order of this.findUnclear(account)) {
      if (getListingDelay(order) === 0) await this.update(order, { isUnsold: true });
    }
    return this.findUnclear(account);
  }

  /** Removes an order that failed, unless the billing store has already reported a purchase for it. */
  async drop(order: Order) {
    this.all = this.all.filter((one) => one !== order || one.transactionId);
    await this.write();
  }

  /**
   * Returns the order that most likely led to the purchase. Several accounts may have ordered the same
   * product. Compares times only if nothing else decides, because the device's clock may be wrong by
   * minutes.
   */
  private findMatch(purchase: StorePurchase, awaited: Order[] = []): Order | undefined {
    const soldAt = Number(purchase.transactionDate);
    const possible = this.all.filter((order) => mayComeFrom(order, purchase));
    const latest = this.all.at(-1);
    // If `isNew` is false, prefer earlier orders: the billing store has rejected the latest order, but
    // lists this purchase.
    const earlier = purchase.isNew === false ? possible.filter((order) => order !== latest) : [];
    return (
      this.all.find(
        ({ transactionId }) => originalIdOf(transactionId) === purchaseIdOf(purchase),
      ) ??
      earlier.findLast((order) => isWithinCheckout(order, soldAt)) ??
      earlier.at(-1) ??
      possible.findLast((order) => awaited.includes(order)) ??
      possible.findLast((order) => isWithinCheckout(order, soldAt)) ??
      possible.findLast((order) => isWithinLifetime(order, soldAt))
    );
  }

  private read() {
    this.reading ??= readOrders().then((orders) => {
      this.all = orders;
    });
    return this.reading;
  }

  private write() {
    return writeOrders(this.all);
  }
}
