import { $storage } from '../../foundation/storage';

/** Whose purchase it is: the store knows its customer, and nothing of the accounts on the set. */
export interface Buyer {
  account: string | undefined;
  /** What they asked for. */
  payload?: string;
}

interface OpenPurchase extends Buyer {
  /** The buyer has the plan, and only the store did not hear of it: it would give the money back. */
  isGranted?: boolean;
}

const keyOf = (transactionId: string) => `openPurchase_${transactionId}`;

/** Purchases that are not finished yet, by transaction. They outlive the run that began them. */
export const openPurchases = {
  async get(transactionId: string): Promise<OpenPurchase | undefined> {
    try {
      const kept = await $storage.get(keyOf(transactionId));
      return kept ? JSON.parse(kept) : undefined;
    } catch (error) {
      console.warn('An open purchase cannot be read', error);
      return undefined;
    }
  },
  async keep(transactionId: string, { account, payload, isGranted }: OpenPurchase) {
    try {
      const kept = JSON.stringify({ account, payload, isGranted });
      await $storage.set(keyOf(transactionId), kept);
    } catch (error) {
      console.warn('An open purchase is known for this run alone', error);
    }
  },
  close: (transactionId: string) => $storage.remove(keyOf(transactionId)),
};
