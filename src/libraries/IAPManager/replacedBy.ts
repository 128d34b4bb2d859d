import { getStore } from '../../lib/store/core/holder';
import type { Licence } from '../../lib/store/core/licences';
import { canReplacePlans, isSameFamily } from '../../lib/store/licence/planRules';
import { productCodeOf } from '../../lib/store/licence/productCode';
import { PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { isPlatformTvos } from '../../platform/detection';
import type { StorePurchase } from '../../platform/storeBilling';
import { pendingFor, Reasons } from './messages';
import type { Orders, Sale, Wish } from './Orders';

/** What the store calls the subscriptions that cannot be held beside this plan. */
function productsBeside(id: Licence['id']): (string | undefined)[] {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  const entry = licences.find(({ licence }) => licence.id === id);
  return licences
    .filter((other) => entry && isSameFamily(entry, other))
    .filter(({ licence }) => licence.purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION)
    .map((other) => productCodeOf(other));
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
  const family = [...held, ...productsBeside(licenceId)];
  const sales = await orders.sales(held.length > 0);
  const isPending = ({ purchase, order }: Sale) =>
    !purchase.transactionReceipt &&
    order?.account === account &&
    [productId, ...family].includes(purchase.productId);
  const pending = sales.find(isPending);
  if (pending) throw pendingFor(pending.purchase.productId);

  const paid = sales.filter(
    ({ purchase }) => purchase.transactionReceipt && family.includes(purchase.productId),
  );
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
