import { memoizePerWorld, type World } from '../core/world';

export const stores = ['google', 'amazon', 'apple'] as const;
export type StoreName = (typeof stores)[number];

/**
 * A purchase in a billing store. The store knows its own customers, but not the accounts of the
 * streaming service.
 */
export interface Sale {
  store: StoreName;
  transactionId: string;
  productId: string;
  /** Id of the store's customer, who owns the device. */
  customer: string;
  soldAt: number;
  /** Whether the customer still has to pay. */
  isPending: boolean;
  /** Whether the client has confirmed that the viewer has got the plan. */
  isFinished: boolean;
  /** Id of the transaction whose subscription is replaced by this purchase. */
  replaces?: string;
}

/**
 * The sales of all billing stores, by transaction. The streaming service checks receipts with them, as
 * it would check them with a real store.
 */
export const salesOf = memoizePerWorld(() => new Map<string, Sale>());

/**
 * Whether another purchase has replaced a subscription. The old subscription stays active until the new
 * one is paid for.
 */
export const isReplaced = (world: World, transactionId: string) =>
  [...salesOf({ world }).values()].some(
    ({ replaces, isPending }) => replaces === transactionId && !isPending,
  );
