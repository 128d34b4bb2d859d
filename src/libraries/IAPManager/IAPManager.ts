import { $tokens } from '../../foundation/tokens';
import { getStore } from '../../lib/store/core/holder';
import { accountHere } from '../../lib/store/licence/handOver';
import { type StoreBilling, storeBilling } from '../../platform/storeBilling';
import { Deliveries } from './Deliveries';
import { Orders } from './Orders';
import { Plans } from './Plans';
import { Purchases } from './Purchases';
import { Restoration } from './Restoration';
import { StoreConnection } from './StoreConnection';

/** Also when the same viewer is back at once. */
function onViewerChange(listener: () => void) {
  const viewerHere = () => `${$tokens.session} ${accountHere()}`;
  let known = viewerHere();
  return getStore()?.subscribe(() => {
    const viewer = viewerHere();
    if (viewer === known) return;
    known = viewer;
    listener();
  });
}

/** The client's one way to the set's store. */
export function purchaseManagerFor(billing: StoreBilling) {
  const connection = new StoreConnection(billing, () => {
    plans.onStoreOpen();
    purchases.goOn();
  });
  const plans = new Plans(billing, connection);
  const orders = new Orders(billing);
  const deliveries = new Deliveries(billing, orders);
  const purchases = new Purchases(billing, orders, deliveries, plans);
  const restoration = new Restoration(orders, deliveries, plans);
  let ends: ((() => void) | undefined)[] = [];
  const stopListening = () => {
    for (const end of ends) end?.();
  };
  return {
    /** Connects, now or within the next minutes. Whatever was paid for is taken up from now on. */
    init() {
      stopListening();
      ends = [
        purchases.listen(),
        // Whoever signs in may have left before their purchase was confirmed.
        onViewerChange(() => connection.isOpen && purchases.goOn()),
      ];
      return connection.open();
    },
    destroy() {
      stopListening();
      connection.close();
    },
    fetchLicences: plans.fetch.bind(plans),
    purchase: purchases.purchase.bind(purchases),
    subscribe: purchases.subscribe.bind(purchases),
    upgrade: purchases.upgrade.bind(purchases),
    restore: restoration.restore.bind(restoration),
  };
}

export const IAPManager = purchaseManagerFor(storeBilling);
