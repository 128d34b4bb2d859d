import { $storage } from '../../foundation/storage';
import type { StoreBilling, StorePurchase } from '../../platform/storeBilling';

/** What somebody has asked the set's store for. The client may end before the purchase does. */
export interface Order {
  productId: string;
  /** Whose it is: the store knows its customer, and nothing of the accounts on the set. */
  account: string;
  /** What they asked for, as the platform reads it. */
  payload?: string;
  placedAt: number;
  /** Since the store has told of it. */
  transactionId?: string;
  /**
   * Opened: the buyer has the plan, though the platform has yet to say that it took the receipt.
   * Granted: it has. The store gives the money back unless it hears of that.
   * Refused: it never will, so that nobody asks again but the buyer.
   */
  state: 'open' | 'opened' | 'granted' | 'finished' | 'refused';
}

/** What somebody wants, before the store is asked for it. */
export type Wish = Pick<Order, 'productId' | 'account' | 'payload'>;

/** Something that the store has sold, with the order on this set that it comes from, if any does. */
export interface Sale {
  purchase: StorePurchase;
  order?: Order;
}

export const ORDERS_KEY = 'storeOrders';
const SECOND_LOOK = 2000;
/** The clock of the set may be ahead of the store's by so much. */
const TOLERANCE = 10 * 60_000;
/** Whoever pays at a counter does so within three days, or not at all. */
const LIFETIME = 3 * 24 * 60 * 60_000;

function isReadable(kept: unknown): kept is Order {
  try {
    const { productId, account, payload = '{}' } = kept as Order;
    JSON.parse(payload);
    return Boolean(productId && account);
  } catch {
    return false;
  }
}

/** Amazon's store may name the family of a subscription, and its term in the receipt alone. */
function termOf({ transactionReceipt = '{}' }: StorePurchase): string | undefined {
  try {
    return JSON.parse(transactionReceipt).termSku;
  } catch {
    return undefined;
  }
}

/** Whether something that was sold then may come from the order. Not every store says when it was. */
const isTimely = ({ placedAt }: Order, soldAt: number) =>
  !(soldAt < placedAt - TOLERANCE || soldAt > placedAt + LIFETIME);

export const isFor = ({ productId }: Order, purchase: StorePurchase) =>
  productId === purchase.productId || productId === termOf(purchase);

/** The orders of this set, the last ones last. Those that were granted tell whose a plan is. */
export class Orders {
  private all: Order[] = [];
  private reading: Promise<void> | undefined;

  constructor(private readonly billing: Pick<StoreBilling, 'listAvailablePurchases'>) {}

  /** Writes down that the store is about to be asked. Each press is an order of its own. */
  async place(wish: Wish): Promise<Order> {
    await this.read();
    const isAlive = (order: Order) =>
      order.state !== 'open' || order.transactionId || isTimely(order, Date.now());
    this.all = this.all.filter(isAlive);
    const order: Order = { ...wish, placedAt: Date.now(), state: 'open' };
    this.all.push(order);
    await this.write();
    return order;
  }

  async change(order: Order, changes: Partial<Pick<Order, 'transactionId' | 'state'>>) {
    Object.assign(order, changes);
    await this.write();
  }

  /** Where none is known by its time, it is one of those that wait for an answer. */
  async of(purchase: StorePurchase, waiting: Order[]): Promise<Order | undefined> {
    await this.read();
    return this.find(purchase) ?? waiting.findLast((order) => isFor(order, purchase));
  }

  /** What the store's customer has, newest first. Whoever expects nothing is not kept waiting. */
  async sales(isAnyExpected = true): Promise<Sale[]> {
    await this.read();
    const list = () => this.billing.listAvailablePurchases();
    let purchases = await list();
    if (
      purchases.length === 0 &&
      (isAnyExpected || this.all.some((order) => order.transactionId))
    ) {
      // A store's list may be empty for a moment.
      await new Promise((resolve) => setTimeout(resolve, SECOND_LOOK));
      purchases = await list();
    }
    return [...purchases]
      .sort((one, other) => Number(other.transactionDate) - Number(one.transactionDate))
      .map((purchase) => ({ purchase, order: this.find(purchase) }));
  }

  /** Nothing will come of it, unless the store has told of a purchase already. */
  async drop(order: Order) {
    this.all = this.all.filter((one) => one !== order || one.transactionId);
    await this.write();
  }

  /**
   * Several accounts may have ordered the same: it was the last one before the sale, or the first one
   * after it on a set whose clock is ahead.
   */
  private find(purchase: StorePurchase): Order | undefined {
    const { transactionId, transactionDate } = purchase;
    const known = this.all.find(
      (order) => order.transactionId && order.transactionId === transactionId,
    );
    if (known) return known;
    const soldAt = Number(transactionDate);
    const timely = this.all.filter((order) => isFor(order, purchase) && isTimely(order, soldAt));
    return timely.findLast(({ placedAt }) => !(placedAt > soldAt)) ?? timely[0];
  }

  private read() {
    this.reading ??= $storage
      .get(ORDERS_KEY)
      .then((kept) => {
        // One that is broken must not cost the others.
        this.all = JSON.parse(kept ?? '[]').filter(isReadable);
      })
      .catch((error) => console.warn('What was ordered before cannot be read', error));
    return this.reading;
  }

  private async write() {
    try {
      await $storage.set(ORDERS_KEY, JSON.stringify(this.all));
    } catch (error) {
      console.warn('Orders are known for this run alone', error);
    }
  }
}
