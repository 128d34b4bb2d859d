import { getStore } from '../../lib/store/core/holder';
import type { Licence } from '../../lib/store/core/licences';
import { canReplacePlans } from '../../lib/store/licence/canReplacePlans';
import { isSameFamily } from '../../lib/store/licence/planRules';
import { isSoldAs } from '../../lib/store/licence/productCode';
import { PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { isPlatformTvos } from '../../platform/detection';
import type { StorePurchase } from '../../platform/storeBilling';
import { pendingFor, Reasons } from './messages';
import type { Orders, Sale, Wish } from './Orders';

/** Returns the subscriptions that a viewer can't have beside this plan. */
function subscriptionsBeside(id: Licence['id']) {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  const entry = licences.find(({ licence }) => licence.id === id);
  return licences
    .filter((other) => entry && isSameFamily(entry, other))
    .filter(({ licence }) => licence.purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION);
}

/**
 * Returns the purchase that the new subscription replaces, if there is one. Fails when the viewer would
 * pay for two plans of the same family: while one is pending, where the billing store can't replace a
 * subscription, and where this store's customer doesn't have the old one.
 *
 * The billing store's list counts besides the service's, which may be older than the last purchase. Only
 * the service knows of purchases that were made elsewhere.
 */
export async function replacedBy(
  { account, productId }: Wish,
  licenceId: Licence['id'],
  held: (string | undefined)[],
  orders: Pick<Orders, 'sales'>,
): Promise<StorePurchase | undefined> {
  const beside = subscriptionsBeside(licenceId);
  const isOfFamily = ({ purchase }: Sale) =>
    held.includes(purchase.productId) ||
    beside.some((entry) => isSoldAs(entry, purchase.productId));
  const sales = await orders.sales(held.length > 0);
  const pending = sales.find(
    (sale) =>
      !sale.purchase.transactionReceipt &&
      sale.order?.account === account &&
      (sale.purchase.productId === productId || isOfFamily(sale)),
  );
  if (pending) throw pendingFor(pending.purchase.productId);

  const paid = sales.filter((sale) => sale.purchase.transactionReceipt && isOfFamily(sale));
  const replaced = paid.find(({ purchase, order }) => {
    // An order without a transaction may not have led to this purchase, which must not end another account's plan.
    const isOrderSure = order && (order.transactionId || !canReplacePlans);
    return isOrderSure ? order.account === account : held.includes(purchase.productId);
  });
  if (replaced ? !canReplacePlans : held.length > 0) throw Reasons.MANAGED_ELSEWHERE;
  // Apple's store replaces a plan of the family by itself, whichever account has it.
  if (!replaced && isPlatformTvos && paid.some(({ order }) => order && order.account !== account)) {
    throw Reasons.OF_ANOTHER_ACCOUNT;
  }
  return replaced?.purchase;
}
