import { memoizePerWorld, type World } from '../core/world';

export const stores = ['google', 'amazon', 'apple'] as const;
export type StoreName = (typeof stores)[number];

/** What the store of a set has sold. It knows its customers, and nothing of the service's viewers. */
export interface Sale {
  store: StoreName;
  transactionId: string;
  productId: string;
  /** Whoever the set belongs to. */
  customer: string;
  soldAt: number;
  /** Nobody has paid for it yet. */
  isPending: boolean;
  /** The store has heard that the customer has what was paid for. */
  isFinished: boolean;
  /** Of a subscription that this one took the place of. */
  replaces?: string;
}

/** By transaction. The service looks receipts up here, as it would ask the store. */
export const salesOf = memoizePerWorld(() => new Map<string, Sale>());

/** A store ends a subscription as soon as another one that takes its place is paid for. */
export const isReplaced = (world: World, transactionId: string) =>
  [...salesOf({ world }).values()].some(
    ({ replaces, isPending }) => replaces === transactionId && !isPending,
  );
