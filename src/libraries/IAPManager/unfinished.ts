import { $storage } from '../../foundation/storage';

const KEY = 'unfinishedPurchases';

const read = async (): Promise<string[]> => JSON.parse((await $storage.get(KEY)) ?? '[]');

/**
 * Purchases that the viewer has and the store did not hear of, by their ids: it would give the money
 * back.
 */
export const unfinished = {
  read,
  async add(transactionId: string) {
    await $storage.set(KEY, JSON.stringify([...new Set([...(await read()), transactionId])]));
  },
  async remove(transactionId: string) {
    const ids = await read();
    if (!ids.includes(transactionId)) return;
    await $storage.set(KEY, JSON.stringify(ids.filter((id) => id !== transactionId)));
  },
};
