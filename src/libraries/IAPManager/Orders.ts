import type { StoreBilling, StorePurchase } from '../../platform/storeBilling';
import { readOrders, writeOrders } from './storedOrders';

/** A request to buy a product in the billing store. It is persisted, since the client may end before the purchase does. */
export interface Order {
  productId: string;
  /** The account that buys. The billing store only knows its own customer, who may share several accounts. */
  account: string;
  /** The purchase payload that goes to the service with the receipt. */
  payload?: string;
  placedAt: number;
  /** Purchases that the billing store listed when the order was placed. They can't come from this order. */
  soldBefore?: string[];
  /** Set as soon as the billing store has reported the purchase. */
  transactionId?: string;
  /**
   * - `placed`: the billing store may have sold the product; the service doesn't have the receipt yet.
   * - `unlocked`: the buyer has the plan, but the service hasn't confirmed the receipt. It is sent again.
   * - `acknowledged`: the service has accepted the receipt. The billing store must still be notified,
   *   or it refunds the purchase.
   * - `finished`: the billing store has been notified.
   * - `rejected`: the service will never accept the receipt. Only the buyer can have it sent again.
   */
  state: 'placed' | 'unlocked' | 'acknowledged' | 'finished' | 'rejected';
}

/** What a viewer wants to buy, before the order is placed. */
export type Wish = Pick<Order, 'productId' | 'account' | 'payload'>;

/** Something that the store has sold, with the order on this set that it comes from, if any does. */
export interface Sale {
  purchase: StorePurchase;
  order?: Order;
}

const RELIST_DELAY_MS = 2000;
/** Time after which the viewer no longer waits for the billing store. Some look for their card first. */
export const CHECKOUT_TIMEOUT_MS = 5 * 60_000;
/**
 * Difference between the clocks of the device and the billing store that is ignored. Nobody can sign in
 * and order a plan so soon after somebody else.
 */
const CLOCK_JITTER_MS = 20_000;
/** Time by which the device's clock may be ahead of the billing store's. */
const MAX_CLOCK_LEAD_MS = 10 * 60_000;
/** Time within which an order is paid at a counter, or not at all. */
const ORDER_LIFETIME_MS = 3 * 24 * 60 * 60_000;

/** Amazon's store may name the family of a subscription, and its term in the receipt alone. */
function termOf({ transactionReceipt = '{}' }: StorePurchase): string | undefined {
  try {
    return JSON.parse(transactionReceipt).termSku;
  } catch {
    return undefined;
  }
}

/** Google's store counts behind the transaction how often a subscription was renewed: `GPA.1..0`. */
const firstOf = (transactionId?: string) => transactionId?.split('..')[0];

/** Google's store gives no transaction to what is still to be paid. */
const nameOf = ({ transactionId, productId }: StorePurchase) => firstOf(transactionId) ?? productId;

/** Whether something that was sold then may come from the order. Not every store says when it was. */
const isTimely = ({ placedAt }: Order, soldAt: number) =>
  !(soldAt < placedAt - MAX_CLOCK_LEAD_MS || soldAt > placedAt + ORDER_LIFETIME_MS);

/** Whether the buyer was waiting for the order at this time, if both clocks agree but for some seconds. */
const wasAwaited = ({ placedAt }: Order, soldAt: number) =>
  !(soldAt < placedAt - CLOCK_JITTER_MS || soldAt > placedAt + CHECKOUT_TIMEOUT_MS);

export const isFor = ({ productId }: Order, purchase: StorePurchase) =>
  productId === purchase.productId || productId === termOf(purchase);

/** Whether the order may have led to the purchase, as long as the store hasn't reported another one for it. */
const mayComeFrom = (order: Order, purchase: StorePurchase) =>
  !order.transactionId &&
  isFor(order, purchase) &&
  (purchase.isNew ||
    !order.soldBefore?.some((name) => [nameOf(purchase), purchase.productId].includes(name)));

/** The orders of this set, the last ones last. Those that were granted tell whose a plan is. */
export class Orders {
  private all: Order[] = [];
  private reading: Promise<void> | undefined;
  /** What the store listed last. */
  private listed: Sale[] = [];

  constructor(private readonly billing: Pick<StoreBilling, 'listAvailablePurchases'>) {}

  /**
   * Writes down that the store is about to be asked, which has listed its sales just before. Each press
   * is an order of its own.
   */
  async place(wish: Wish): Promise<Order> {
    await this.read();
    const isAlive = (order: Order) =>
      order.state !== 'placed' ||
      order.transactionId ||
      isTimely(order, Date.now()) ||
      this.listed.some((sale) => sale.order === order);
    this.all = this.all.filter(isAlive);
    const soldBefore = this.listed.map(({ purchase }) => nameOf(purchase));
    const order: Order = { ...wish, placedAt: Date.now(), soldBefore, state: 'placed' };
    this.all.push(order);
    await this.write();
    return order;
  }

  async change(
    order: Order,
    changes: Partial<Pick<Order, 'transactionId' | 'soldBefore' | 'state'>>,
  ) {
    Object.assign(order, changes);
    await this.write();
  }

  /** What the store tells of as it happens is more likely one of the orders that are awaited then. */
  async of(purchase: StorePurchase, awaited: Order[] = []): Promise<Order | undefined> {
    await this.read();
    const order = this.find(purchase, awaited);
    // From now on, the store lists the purchase under the same name as an earlier one.
    if (order && purchase.isNew) await this.change(order, { soldBefore: [] });
    return order;
  }

  /** What the store's customer has, newest first. Whoever expects nothing is not kept waiting. */
  async sales(isAnyExpected = true): Promise<Sale[]> {
    await this.read();
    const orderedIds = this.all.map(({ productId }) => productId);
    const list = () => this.billing.listAvailablePurchases(orderedIds);
    let purchases = await list();
    if (purchases.length === 0 && (isAnyExpected || this.all.length > 0)) {
      // A store's list may be empty for a moment.
      await new Promise((resolve) => setTimeout(resolve, RELIST_DELAY_MS));
      purchases = await list();
    }
    this.listed = [...purchases]
      .sort((one, other) => Number(other.transactionDate) - Number(one.transactionDate))
      .map((purchase) => ({ purchase, order: this.find(purchase) }));
    return this.listed;
  }

  /** Nothing will come of it, unless the store has told of a purchase already. */
  async drop(order: Order) {
    this.all = this.all.filter((one) => one !== order || one.transactionId);
    await this.write();
  }

  /**
   * Several accounts may have ordered the same. The clocks are asked last: those of the set and of the
   * store may be minutes apart.
   */
  private find(purchase: StorePurchase, awaited: Order[] = []): Order | undefined {
    const soldAt = Number(purchase.transactionDate);
    const possible = this.all.filter((order) => mayComeFrom(order, purchase));
    // A purchase that existed before the latest order belongs to an earlier one, if there is any.
    const latest = this.all.at(-1);
    const earlier = purchase.isNew === false ? possible.filter((order) => order !== latest) : [];
    return (
      this.all.find(({ transactionId }) => firstOf(transactionId) === nameOf(purchase)) ??
      earlier.at(-1) ??
      possible.findLast((order) => awaited.includes(order)) ??
      possible.findLast((order) => wasAwaited(order, soldAt)) ??
      possible.findLast((order) => isTimely(order, soldAt))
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
