import { $storage } from '../../foundation/storage';
import type { StoreBilling, StorePurchase } from '../../platform/storeBilling';

/** What somebody has asked the set's store for. The client may end before the purchase does. */
export interface Order {
  productId: string;
  /** Whose it is: the store knows its customer, and nothing of the accounts on the set. */
  account: string;
  /** What they asked for, as the service reads it. */
  payload?: string;
  placedAt: number;
  /** What the store listed then, which cannot come from this order. */
  soldBefore?: string[];
  /** Since the store has told of it. */
  transactionId?: string;
  /**
   * Opened: the buyer has the plan, though the service has yet to say that it took the receipt.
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
/** Some viewers look for their card first. Nothing else can be done on the set meanwhile. */
export const LONGEST_WAIT = 5 * 60_000;
/** Nobody signs in and presses a plan so soon after somebody else. */
const SECONDS = 20_000;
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

/** Google's store counts behind the transaction how often a subscription was renewed: `GPA.1..0`. */
const firstOf = (transactionId?: string) => transactionId?.split('..')[0];

/** Google's store gives no transaction to what is still to be paid. */
const nameOf = ({ transactionId, productId }: StorePurchase) => firstOf(transactionId) ?? productId;

/** Whether something that was sold then may come from the order. Not every store says when it was. */
const isTimely = ({ placedAt }: Order, soldAt: number) =>
  !(soldAt < placedAt - TOLERANCE || soldAt > placedAt + LIFETIME);

/** Whether its buyer waited for it then, if the clocks agree but for some seconds. */
const wasAwaited = ({ placedAt }: Order, soldAt: number) =>
  !(soldAt < placedAt - SECONDS || soldAt > placedAt + LONGEST_WAIT);

export const isFor = ({ productId }: Order, purchase: StorePurchase) =>
  productId === purchase.productId || productId === termOf(purchase);

/** As long as the store has told of nothing else that does. */
const mayComeFrom = (order: Order, purchase: StorePurchase) =>
  !order.transactionId &&
  isFor(order, purchase) &&
  !order.soldBefore?.some((name) => [nameOf(purchase), purchase.productId].includes(name));

/** The orders of this set, the last ones last. Those that were granted tell whose a plan is. */
export class Orders {
  private all: Order[] = [];
  private reading: Promise<void> | undefined;
  /** What the store listed last. */
  private listed: string[] = [];

  constructor(private readonly billing: Pick<StoreBilling, 'listAvailablePurchases'>) {}

  /**
   * Writes down that the store is about to be asked, which has listed its sales just before. Each press
   * is an order of its own.
   */
  async place(wish: Wish): Promise<Order> {
    await this.read();
    const isAlive = (order: Order) =>
      order.state !== 'open' || order.transactionId || isTimely(order, Date.now());
    this.all = this.all.filter(isAlive);
    const soldBefore = this.listed;
    const order: Order = { ...wish, placedAt: Date.now(), soldBefore, state: 'open' };
    this.all.push(order);
    await this.write();
    return order;
  }

  async change(order: Order, changes: Partial<Pick<Order, 'transactionId' | 'state'>>) {
    Object.assign(order, changes);
    await this.write();
  }

  /** What the store tells of as it happens is more likely one of the orders that are awaited then. */
  async of(purchase: StorePurchase, awaited: Order[] = []): Promise<Order | undefined> {
    await this.read();
    return this.find(purchase, awaited);
  }

  /** What the store's customer has, newest first. Whoever expects nothing is not kept waiting. */
  async sales(isAnyExpected = true): Promise<Sale[]> {
    await this.read();
    const list = () => this.billing.listAvailablePurchases();
    let purchases = await list();
    if (purchases.length === 0 && (isAnyExpected || this.all.length > 0)) {
      // A store's list may be empty for a moment.
      await new Promise((resolve) => setTimeout(resolve, SECOND_LOOK));
      purchases = await list();
    }
    this.listed = purchases.map(nameOf);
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
   * Several accounts may have ordered the same. The clocks are asked last: those of the set and of the
   * store may be minutes apart.
   */
  private find(purchase: StorePurchase, awaited: Order[] = []): Order | undefined {
    const soldAt = Number(purchase.transactionDate);
    const possible = this.all.filter((order) => mayComeFrom(order, purchase));
    return (
      this.all.find(({ transactionId }) => firstOf(transactionId) === nameOf(purchase)) ??
      possible.findLast((order) => awaited.includes(order)) ??
      possible.findLast((order) => wasAwaited(order, soldAt)) ??
      possible.findLast((order) => isTimely(order, soldAt))
    );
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
