import { type StoreError, StoreErrorCodes, type StorePurchase } from '../../platform/storeBilling';
import { Reasons } from './messages';
import { CHECKOUT_TIMEOUT_MS, isFor, type Order, type Orders, type Sale } from './Orders';

/** The store may tell of a purchase only after it has answered the request. */
const PATIENCE = 5000;
const pause = () => new Promise<void>((resolve) => setTimeout(resolve, PATIENCE));

/** Fails with the reason when it takes longer. */
export const within = <Result>(time: number, task: Promise<Result>, reason: unknown) =>
  Promise.race([task, new Promise<never>((_, reject) => setTimeout(() => reject(reason), time))]);

/** Whether the store may have sold something all the same. */
export const isOpenOutcome = ({ code }: StoreError) =>
  !code || code === StoreErrorCodes.UNKNOWN || code === Reasons.UNANSWERED.code;

/** An order that a viewer waits for before the set's store. */
export class Checkout {
  private purchase: StorePurchase | undefined;
  private end = (_?: StoreError) => {};
  private readonly answer = new Promise<void>((resolve, reject) => {
    this.end = (error) => (error ? reject(error) : resolve());
  });

  constructor(
    readonly order: Order,
    private readonly orders: Pick<Orders, 'sales' | 'of' | 'drop'>,
  ) {}

  tell(purchase: StorePurchase) {
    this.purchase = purchase;
    this.end();
  }

  refuse(error: StoreError) {
    this.end(error);
  }

  /** Gives what the store has sold. What it sells after the longest wait has to be taken up by others. */
  run(askStore: () => Promise<void>): Promise<Required<Sale>> {
    return within(CHECKOUT_TIMEOUT_MS, this.outcomeOf(askStore), Reasons.UNANSWERED);
  }

  /** Whatever becomes of the store's answer. */
  private async outcomeOf(askStore: () => Promise<void>): Promise<Required<Sale>> {
    const { order } = this;
    try {
      const told = askStore().then(() => Promise.race([this.answer, pause()]));
      await Promise.race([this.answer, told]);
      if (this.purchase) return { order, purchase: this.purchase };
      throw Reasons.UNANSWERED;
    } catch (error) {
      const sale = await this.soldDespite(error as StoreError);
      // It may have been told meanwhile.
      if (this.purchase) return { order, purchase: this.purchase };
      if (sale) return sale;
      throw (error as StoreError).code ? error : Reasons.UNANSWERED;
    }
  }

  /** Returns what the store may have sold despite the error; undefined if nobody knows. */
  private async salesDespite({ code, owned }: StoreError): Promise<Sale[] | undefined> {
    if (owned) return [{ purchase: owned }];
    return code === StoreErrorCodes.CANCELLED ? [] : this.orders.sales().catch(() => undefined);
  }

  /** The answer may be lost, and not the purchase; or it is one of before that was never handed over. */
  private async soldDespite(error: StoreError): Promise<Required<Sale> | undefined> {
    const { order, orders } = this;
    const sales = await this.salesDespite(error);
    if (this.purchase) return undefined;
    // Whatever the store has said before it went away, nobody knows that nothing was sold.
    if (!sales) throw Reasons.UNANSWERED;
    const isRefused = !isOpenOutcome(error);
    const sold: Required<Sale>[] = [];
    for (const { purchase } of sales.filter((sale) => isFor(order, sale.purchase))) {
      const owner = await orders.of(isRefused ? { ...purchase, isNew: false } : purchase);
      if (owner) sold.push({ purchase, order: owner });
    }
    const sale = sold.find((one) => one.order === order) ?? sold[0];
    // Otherwise the order would claim what somebody else buys later.
    if (sale ? sale.order !== order : isRefused) await orders.drop(order);
    if (!sale) return undefined;
    if (sale.order.account !== order.account) throw Reasons.OF_ANOTHER_ACCOUNT;
    const isServed = sale.order.state === 'acknowledged' || sale.order.state === 'finished';
    return isServed && !error.owned ? undefined : sale;
  }
}
