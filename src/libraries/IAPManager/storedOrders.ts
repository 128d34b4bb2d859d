import { $storage } from '../../foundation/storage';
import type { Order } from './Orders';

export const ORDERS_KEY = 'storeOrders';
/**
 * Storage key under which earlier versions of the client kept the buyer's account of each product on
 * the Xbox.
 */
const XBOX_BUYERS_KEY = 'xboxBuyers';

/** The states of orders that earlier versions of the client stored, with their current names. */
const earlierStates: Partial<Record<string, Order['state']>> = {
  open: 'placed',
  opened: 'unlocked',
  granted: 'acknowledged',
  refused: 'rejected',
};

function isReadable(stored: unknown): stored is Order {
  try {
    const { productId, account, payload = '{}' } = stored as Order;
    JSON.parse(payload);
    return Boolean(productId && account);
  } catch {
    return false;
  }
}

async function parse(key: string): Promise<unknown> {
  try {
    return JSON.parse((await $storage.get(key)) ?? 'null');
  } catch (error) {
    console.warn(`Stored orders can't be read from ${key}`, error);
    return null;
  }
}

/** Reads the persisted orders, oldest first. Skips invalid ones. */
export async function readOrders(): Promise<Order[]> {
  const [stored, xboxBuyers] = await Promise.all([parse(ORDERS_KEY), parse(XBOX_BUYERS_KEY)]);
  const soldOnXbox = Object.entries(xboxBuyers ?? {}).map(([productId, account]) => {
    // Use the state "unlocked", so that the client sends the receipt again without showing a message.
    // The service may not have received the receipt.
    return { productId, account, placedAt: 0, state: 'unlocked' };
  });
  return [...soldOnXbox, ...(Array.isArray(stored) ? stored : [])]
    .filter(isReadable)
    .map((order) => ({ ...order, state: earlierStates[order.state] ?? order.state }));
}

export async function writeOrders(orders: Order[]) {
  try {
    await $storage.set(ORDERS_KEY, JSON.stringify(orders));
    await $storage.remove(XBOX_BUYERS_KEY);
  } catch (error) {
    console.warn("Orders can't be stored and are lost when the client ends", error);
  }
}
