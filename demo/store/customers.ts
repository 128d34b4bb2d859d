import { randomUUID } from 'node:crypto';
import { HttpError } from '../core/http';
import { memoizePerWorld, type World } from '../core/world';
import { isSameGroup, type Product, products } from './products';
import { createProof, receiptFormats } from './receipts';
import { isReplaced, type Sale, type StoreName, salesOf } from './sales';

/** How the billing stores treat purchases. Tests can change this. */
export interface StoreOverrides {
  /** Whether purchases stay pending until `completePayments` is called. */
  isPaidLater?: boolean;
  /** Message of the error with which each purchase fails. */
  refusal?: string;
  /** Ids of products that the stores don't sell. */
  unknown?: unknown[];
}

export const storeOverridesOf = memoizePerWorld((): { current: StoreOverrides } => ({
  current: {},
}));

/** A customer of a billing store. */
export interface Buyer {
  world: World;
  store: StoreName;
  customer: string;
}

/** Returns the purchases of a customer, without subscriptions that were replaced. */
export const activeSalesTo = ({ world, store, customer }: Buyer): Sale[] =>
  [...salesOf({ world }).values()].filter(
    (sale) =>
      sale.store === store && sale.customer === customer && !isReplaced(world, sale.transactionId),
  );

/**
 * Returns a purchase in the format in which the billing library of a device passes it to the client.
 */
export function purchaseRecordOf(sale: Sale, world: World) {
  const { store, transactionId, productId, soldAt, isPending, customer } = sale;
  return {
    productId,
    transactionId,
    transactionDate: soldAt,
    ...(!isPending && {
      transactionReceipt: receiptFormats[store](sale, createProof(sale, world)),
    }),
    ...(store === 'amazon' && { userIdAmazon: customer }),
  };
}

/**
 * Returns the id of the transaction that a purchase replaces. In Google's store, the client names the
 * transaction. Apple's store replaces a subscription of the same group by itself, and Amazon's replaces
 * none.
 */
function findReplacedTransaction(
  buyer: Buyer,
  product: Product,
  replacedId?: string,
): string | undefined {
  if (buyer.store === 'google') return replacedId;
  if (buyer.store === 'amazon') return undefined;
  const group = products.filter((other) => isSameGroup(product, other));
  return activeSalesTo(buyer).find((sale) =>
    group.some(({ productId }) => productId === sale.productId),
  )?.transactionId;
}

export function sell(buyer: Buyer, product: Product, replacedId?: string): Sale {
  const { world, store, customer } = buyer;
  const { productId } = product;
  const replaces = findReplacedTransaction(buyer, product, replacedId);
  const { isPaidLater = false, refusal } = storeOverridesOf(buyer).current;
  if (refusal) throw purchaseError(refusal);
  if (replaces && !activeSalesTo(buyer).some(({ transactionId }) => transactionId === replaces)) {
    throw new HttpError(400, 'The customer does not have the subscription to replace');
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

/**
 * Completes all pending purchases, as if their customers had paid in a shop. Each purchase counts from
 * the moment of payment.
 */
export function completePayments({ world }: { world: World }) {
  const pending = [...salesOf({ world }).values()].filter(({ isPending }) => isPending);
  for (const sale of pending) Object.assign(sale, { isPending: false, soldAt: world.clock.now() });
}

/** Creates the error of a purchase that the store rejects. Customers see its message. */
export const purchaseError = (message: string) =>
  new HttpError(409, message, { code: 'E_REFUSED', debugMessage: message });
