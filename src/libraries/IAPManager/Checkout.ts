import { type StoreError, StoreErrorCodes, type StorePurchase } from '../../platform/storeBilling';
import { Reasons } from './messages';
import { isFor, type Order, type Orders } from './Orders';

/** The store may tell of a purchase only after it has answered the request. */
const PATIENCE = 5000;
const pause = () => new Promise<void>((resolve) => setTimeout(resolve, PATIENCE));
/** Some viewers look for their card first. Nothing else can be done on the set meanwhile. */
const LONGEST_WAIT = 5 * 60_000;

/** An order that a viewer waits for before the set's store. */
export class Checkout {
  private purchase: StorePurchase | undefined;
  private end = (_?: StoreError) => {};
  private readonly answer = new Promise<void>((resolve, reject) => {
    this.end = (error) => (error ? reject(error) : resolve());
  });

  constructor(
    readonly order: Order,
    private readonly orders: Pick<Orders, 'sales' | 'drop'>,
  ) {}

  tell(purchase: StorePurchase) {
    this.purchase = purchase;
    this.end();
  }

  refuse(error: StoreError) {
    this.end(error);
  }

  /** Gives what the store has sold. What it sells after the longest wait has to be taken up by others. */
  run(askStore: () => Promise<void>): Promise<StorePurchase> {
    const end = new Promise<never>((_, reject) =>
      setTimeout(() => reject(Reasons.UNANSWERED), LONGEST_WAIT),
    );
    return Promise.race([this.outcomeOf(askStore), end]);
  }

  /** Whatever becomes of the store's answer. */
  private async outcomeOf(askStore: () => Promise<void>): Promise<StorePurchase> {
    try {
      const told = askStore().then(() => Promise.race([this.answer, pause()]));
      await Promise.race([this.answer, told]);
      if (this.purchase) return this.purchase;
      throw new Error('The store did not say what became of a purchase');
    } catch (error) {
      const sold = await this.soldDespite(error as StoreError);
      // It may have been told meanwhile.
      const purchase = this.purchase ?? sold;
      if (purchase) return purchase;
      throw error;
    }
  }

  /** The answer may be lost, and not the purchase; or it is one of before that was never handed over. */
  private async soldDespite({ code }: StoreError) {
    const { order, orders } = this;
    const isCancelled = code === StoreErrorCodes.CANCELLED;
    const sales = isCancelled ? [] : await orders.sales().catch(() => []);
    const own = sales.find((sale) => sale.order === order && order.state === 'open');
    const other = own ? undefined : sales.find(({ purchase }) => isFor(order, purchase));
    // What stands beside it is still to be paid, so that the store was not asked.
    const isUnasked = !own && code === Reasons.PENDING.code;
    if (isCancelled || isUnasked || other) await orders.drop(order);
    const { account = order.account } = other?.order ?? {};
    if (account !== order.account) throw Reasons.OF_ANOTHER_ACCOUNT;
    return own?.purchase;
  }
}
