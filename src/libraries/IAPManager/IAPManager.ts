import { isXbox } from '../../foundation/identity';
import { $tokens } from '../../foundation/tokens';
import { getStore } from '../../lib/store/core/holder';
import { accountHere } from '../../lib/store/licence/accountHere';
import { type StoreBilling, storeBilling } from '../../platform/storeBilling';
import { xboxStore } from '../../platform/xboxStore';
import { Deliveries } from './Deliveries';
import { Orders } from './Orders';
import { Plans } from './Plans';
import { Purchases } from './Purchases';
import { Restoration } from './Restoration';
import { StoreConnection } from './StoreConnection';

/** Also when the same viewer is back at once. */
function onViewerChange(listener: () => void): () => void {
  const viewerHere = () => `${$tokens.session} ${accountHere()}`;
  let known = viewerHere();
  const stop = getStore()?.subscribe(() => {
    const viewer = viewerHere();
    if (viewer === known) return;
    known = viewer;
    listener();
  });
  return () => stop?.();
}

const HOUR = 60 * 60_000;

function everyHour(task: () => void) {
  const timer = setInterval(task, HOUR);
  return () => clearInterval(timer);
}

/**
 * The client's one way to the set's store. Who buys places an order, which is written down first; they
 * wait at a checkout until the store has sold it; a delivery proves the sale to the service, which
 * opens the plan, and then tells the store so. What is left open on this way is gone on with at each
 * start, for each viewer who comes, and every hour.
 */
export function purchaseManagerFor(billing: StoreBilling) {
  const connection = new StoreConnection(billing, () => {
    plans.onStoreOpen();
    purchases.goOn();
  });
  let ends: (() => void)[] = [];
  const goOn = () => {
    if (connection.isOpen) purchases.goOn();
  };
  /** Whatever was paid for is taken up from now on. */
  const connect = () => {
    if (ends.length === 0) {
      ends = [
        purchases.listen(),
        // Whoever signs in may have left before their purchase was confirmed.
        onViewerChange(goOn),
        // Sets run for weeks, and the store gives the money back for what it does not hear of.
        everyHour(() => connect().then(goOn)),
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
    /** Now or within the next minutes. Whoever asks for plans before that connects, too. */
    init: connect,
    destroy() {
      for (const end of ends) end();
      ends = [];
      connection.close();
    },
    fetchLicences: plans.fetch.bind(plans),
    showAnew: plans.showAnew.bind(plans),
    purchase: purchases.purchase.bind(purchases),
    subscribe: purchases.subscribe.bind(purchases),
    upgrade: purchases.upgrade.bind(purchases),
    restore: restoration.restore.bind(restoration),
  };
}

export const IAPManager = purchaseManagerFor(isXbox ? xboxStore : storeBilling);
