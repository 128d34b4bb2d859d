import { type StoreBilling, storeBilling } from '../../platform/storeBilling';
import { Plans } from './Plans';
import { Purchases } from './Purchases';
import { StoreConnection } from './StoreConnection';

/** The client's one way to the set's store. */
export function purchaseManagerFor(billing: StoreBilling) {
  const connection = new StoreConnection(billing, () => {
    plans.onStoreOpen();
    purchases.goOn();
  });
  const plans = new Plans(billing, connection);
  const purchases = new Purchases(billing, plans);
  let stopListening: (() => void) | undefined;
  return {
    /** Connects, now or within the next minutes. Whatever was paid for is taken up from now on. */
    init() {
      stopListening ??= purchases.listen();
      return connection.open();
    },
    destroy() {
      stopListening?.();
      stopListening = undefined;
      connection.close();
    },
    fetchLicences: plans.fetch.bind(plans),
    purchase: purchases.purchase.bind(purchases),
    subscribe: purchases.subscribe.bind(purchases),
    upgrade: purchases.upgrade.bind(purchases),
    restore: purchases.restore.bind(purchases),
  };
}

export const IAPManager = purchaseManagerFor(storeBilling);
