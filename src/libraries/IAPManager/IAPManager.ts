import { isXbox } from '../../foundation/identity';
import { $tokens } from '../../foundation/tokens';
import { getStore } from '../../lib/store/core/holder';
import { getAccountId } from '../../lib/store/licence/getAccountId';
import { type StoreBilling, storeBilling } from '../../platform/storeBilling';
import { xboxStore } from '../../platform/xboxStore';
import { Deliveries } from './Deliveries';
import { Orders } from './Orders';
import { Plans } from './Plans';
import { Purchases } from './Purchases';
import { Restoration } from './Restoration';
import { StoreConnection } from './StoreConnection';

/**
 * Calls the listener after each sign-in, sign-out and change of profile, even if the same viewer signs
 * in again. Returns a function that unsubscribes the listener.
 */
function onViewerChange(listener: () => void): () => void {
  const currentViewer = () => `${$tokens.session} ${getAccountId()}`;
  let lastViewer = currentViewer();
  const unsubscribe = getStore()?.subscribe(() => {
    const viewer = currentViewer();
    if (viewer === lastViewer) return;
    lastViewer = viewer;
    listener();
  });
  return () => unsubscribe?.();
}

const HOUR_MS = 60 * 60_000;

function everyHour(task: () => void) {
  const timer = setInterval(task, HOUR_MS);
  return () => clearInterval(timer);
}

/**
 * Creates the manager of all purchases in the device's billing store. A purchase takes these steps:
 *
 * 1. `Orders` persists the order before the billing store is asked to sell.
 * 2. `Checkout` waits until the billing store has sold the product.
 * 3. `Deliveries` sends the receipt to the service, which unlocks the plan. Then it notifies the
 *    billing store.
 *
 * Unfinished purchases are resumed at each start of the client, after each sign-in and every hour.
 */
export function createPurchaseManager(billing: StoreBilling) {
  const connection = new StoreConnection(billing, () => {
    plans.onStoreOpen();
    purchases.resume();
  });
  let cleanups: (() => void)[] = [];
  const resumePurchases = () => {
    if (connection.isOpen) purchases.resume();
  };
  /**
   * Connects to the billing store and begins to listen for purchases. Returns whether the billing store
   * can be reached.
   */
  const connect = () => {
    if (cleanups.length === 0) {
      cleanups = [
        purchases.listen(),
        // Resume purchases after a sign-in: the viewer may have signed out before the service confirmed
        // a purchase.
        onViewerChange(resumePurchases),
        // Resume purchases every hour: devices run for weeks, but the billing store refunds a purchase
        // after a few days if the client doesn't finish it.
        everyHour(() => connect().then(resumePurchases)),
      ];
    }
    return connection.open();
  };
  const plans = new Plans(billing, connect);
  const orders = new Orders(billing);
  const deliveries = new Deliveries(billing, orders);
  const purchases = new Purchases(billing, orders, deliveries, plans);
  const restoration = new Restoration(orders, deliveries, plans);
  return {
    /**
     * Connects to the billing store and returns whether this succeeded. If not, the client retries in
     * the background.
     */
    init: connect,
    destroy() {
      for (const cleanup of cleanups) cleanup();
      cleanups = [];
      connection.close();
    },
    fetchLicences: plans.fetch.bind(plans),
    reloadContent: plans.reloadContent.bind(plans),
    purchase: purchases.purchase.bind(purchases),
    subscribe: purchases.subscribe.bind(purchases),
    upgrade: purchases.upgrade.bind(purchases),
    restore: restoration.restore.bind(restoration),
  };
}

export const IAPManager = createPurchaseManager(isXbox ? xboxStore : storeBilling);
