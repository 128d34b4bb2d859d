import {
  type StoreError,
  StoreErrorCodes,
  type StorePurchase,
  unclearErrorCodes,
} from '../../platform/storeBilling';
import { Problems } from './messages';
import { CHECKOUT_TIMEOUT_MS, isSameProduct, type Order, type Orders, type Sale } from './Orders';

/**
 * Time to wait for the purchase event after the billing store has answered the request, in
 * milliseconds.
 */
const PURCHASE_EVENT_TIMEOUT_MS = 5000;
const waitForPurchaseEvent = () =>
  new Promise<void>((resolve) => setTimeout(resolve, PURCHASE_EVENT_TIMEOUT_MS));

/**
 * Returns the task's result, or rejects with `reason` if the task takes longer than `time`, in
 * milliseconds.
 */
export const withTimeout = <Result>(time: number, task: Promise<Result>, reason: unknown) =>
  Promise.race([task, new Promise<never>((_, reject) => setTimeout(() => reject(reason), time))]);

/** Whether the product may have been sold although the purchase request failed with this error. */
export const mayHaveSold = ({ code }: StoreError) =>
  !code || unclearErrorCodes.includes(code) || code === Problems.UNANSWERED.code;

/** The payment of one order, while its buyer waits for the billing store. */
export class Checkout {
  private purchase: StorePurchase | undefined;
  private settle = (_?: StoreError) => {};
  private readonly answer = new Promise<void>((resolve, reject) => {
    this.settle = (error) => (error ? reject(error) : resolve());
  });

  constructor(
    readonly order: Order,
    private readonly orders: Pick<Orders, 'listSales' | 'findFor' | 'drop'>,
  ) {}

  complete(purchase: StorePurchase) {
    this.purchase = purchase;
    this.settle();
  }

  fail(error: StoreError) {
    this.settle(error);
  }

  /**
   * Requests the purchase from the billing store and returns the sale. Rejects if the purchase fails,
   * or after `CHECKOUT_TIMEOUT_MS`. If the billing store reports the purchase after that time,
   * `Purchases` delivers it.
   */
  run(requestPurchase: () => Promise<void>): Promise<Required<Sale>> {
    return withTimeout(CHECKOUT_TIMEOUT_MS, this.waitForSale(requestPurchase), Problems.UNANSWERED);
  }

  /**
   * Requests the purchase and returns the sale. If the request fails or no purchase is reported, checks
   * whether the billing store has sold the product anyway.
   */
  private async waitForSale(requestPurchase: () => Promise<void>): Promise<Required<Sale>> {
    const { order } = this;
    try {
      const answered = requestPurchase().then(() =>
        Promise.race([this.answer, waitForPurchaseEvent()]),
      );
      await Promise.race([this.answer, answered]);
      if (this.purchase) return { order, purchase: this.purchase };
      throw Problems.UNANSWERED;
    } catch (error) {
      const sale = await this.findSaleDespite(error as StoreError);
      // Prefer the purchase that the billing store has reported in an event. The event may have arrived
      // while the billing store's list was being loaded.
      if (this.purchase) return { order, purchase: this.purchase };
      if (sale) return sale;
      throw (error as StoreError).code ? error : Problems.UNANSWERED;
    }
  }

  /**
   * Returns the purchases that a failed order may have led to: the one that the error contains, or else
   * all that the billing store lists. Returns none if the viewer has cancelled the order, and undefined
   * if the list can't be loaded.
   */
  private async listSalesDespite({ code, owned }: StoreError): Promise<Sale[] | undefined> {
    if (owned) return [{ purchase: owned }];
    return code === StoreErrorCodes.CANCELLED ? [] : this.orders.listSales().catch(() => undefined);
  }

  /**
   * Returns the sale if the product was sold although the request failed. For example, the billing
   * store's answer was lost, or the viewer had paid earlier without getting the plan. Throws an error
   * if another account has bought the product, or if the billing store's list can't be loaded.
   */
  private async findSaleDespite(error: StoreError): Promise<Required<Sale> | undefined> {
    const { order, orders } = this;
    const sales = await this.listSalesDespite(error);
    if (this.purchase) return undefined;
    // Report an unknown outcome: without the billing store's list, it is unclear whether the product
    // was sold.
    if (!sales) throw Problems.UNANSWERED;
    const isRejected = !mayHaveSold(error);
    const orderedSales: Required<Sale>[] = [];
    for (const { purchase } of sales.filter((sale) => isSameProduct(order, sale.purchase))) {
      const owner = await orders.findFor(isRejected ? { ...purchase, isNew: false } : purchase);
      if (owner) orderedSales.push({ purchase, order: owner });
    }
    const sale = orderedSales.find((one) => one.order === order) ?? orderedSales[0];
    // Remove an order that led to no purchase. Otherwise a later purchase by another account could be
    // assigned to this order.
    if (sale ? sale.order !== order : isRejected) await orders.drop(order);
    if (!sale) return undefined;
    if (sale.order.account !== order.account) throw Problems.OF_ANOTHER_ACCOUNT;
    const isDelivered = sale.order.state === 'acknowledged' || sale.order.state === 'finished';
    return isDelivered && !error.owned ? undefined : sale;
  }
}
