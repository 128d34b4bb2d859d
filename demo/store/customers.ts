import { randomUUID } from 'node:crypto';
import { HttpError } from '../core/http';
import { memoizePerWorld, type World } from '../core/world';
import { isSameGroup, type Product, products } from './products';
import { proofOf, receiptsIn } from './receipts';
import { isReplaced, type Sale, type StoreName, salesOf } from './sales';

/** What shall become of purchases. */
export interface Wishes {
  isPaidLater?: boolean;
  /** The words with which each is refused. */
  refusal?: string;
  /** Ids of products that the stores do not sell. */
  unknown?: unknown[];
}

export const wishesOf = memoizePerWorld((): { now: Wishes } => ({ now: {} }));

/** Whoever buys, and where. */
export interface Customer {
  world: World;
  store: StoreName;
  customer: string;
}

/** What a customer has bought, but for what was replaced since. */
export const salesTo = ({ world, store, customer }: Customer): Sale[] =>
  [...salesOf({ world }).values()].filter(
    (sale) =>
      sale.store === store && sale.customer === customer && !isReplaced(world, sale.transactionId),
  );

/** A sale as the store tells the client of it. */
export function purchaseRecordOf(sale: Sale, world: World) {
  const { store, transactionId, productId, soldAt, isPending, customer } = sale;
  return {
    productId,
    transactionId,
    transactionDate: soldAt,
    ...(!isPending && { transactionReceipt: receiptsIn[store](sale, proofOf(sale, world)) }),
    ...(store === 'amazon' && { userIdAmazon: customer }),
  };
}

/**
 * Returns the transaction that a purchase replaces. Google's store must be told, Apple's replaces a
 * subscription of the same group by itself, and Amazon's replaces nothing.
 */
function replacedWith(buyer: Customer, product: Product, told?: string): string | undefined {
  if (buyer.store === 'google') return told;
  if (buyer.store === 'amazon') return undefined;
  const group = products.filter((other) => isSameGroup(product, other));
  return salesTo(buyer).find((sale) => group.some(({ productId }) => productId === sale.productId))
    ?.transactionId;
}

export function sell(buyer: Customer, product: Product, told?: string): Sale {
  const { world, store, customer } = buyer;
  const { productId } = product;
  const replaces = replacedWith(buyer, product, told);
  const { isPaidLater = false, refusal } = wishesOf(buyer).now;
  if (refusal) throw refusalWith(refusal);
  if (replaces && !salesTo(buyer).some(({ transactionId }) => transactionId === replaces)) {
    throw new HttpError(400, 'The customer does not have what shall be replaced');
  }
  const sale: Sale = {
    store,
    transactionId: randomUUID(),
    productId,
    customer,
    soldAt: world.clock.now(),
    isPending: isPaidLater,
    isFinished: false,
    replaces,
  };
  salesOf({ world }).set(sale.transactionId, sale);
  return sale;
}

/** Somebody pays at the counter for all that is pending. Only then it is sold. */
export function payAll({ world }: { world: World }) {
  const pending = [...salesOf({ world }).values()].filter(({ isPending }) => isPending);
  for (const sale of pending) Object.assign(sale, { isPending: false, soldAt: world.clock.now() });
}

/** With words that the customer reads. */
export const refusalWith = (message: string) =>
  new HttpError(409, message, { code: 'E_REFUSED', debugMessage: message });
