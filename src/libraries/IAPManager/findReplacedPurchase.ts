import { isXbox } from '../../foundation/identity';
import { getStore } from '../../lib/store/core/holder';
import type { Licence } from '../../lib/store/core/licences';
import { canReplacePlans } from '../../lib/store/licence/canReplacePlans';
import { isSameFamily } from '../../lib/store/licence/planRules';
import { isSoldAs } from '../../lib/store/licence/productCode';
import { PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { isPlatformTvos } from '../../platform/detection';
import type { StorePurchase } from '../../platform/storeBilling';
import { Problems, pendingProblem, unclearProblem } from './messages';
import type { OrderDraft, Orders } from './Orders';

/**
 * Returns the other subscriptions in the family of this plan. A viewer can have only one subscription
 * of each family.
 */
function otherSubscriptionsInFamily(id: Licence['id']) {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  const entry = licences.find(({ licence }) => licence.id === id);
  return licences
    .filter((other) => entry && isSameFamily(entry, other))
    .filter(({ licence }) => licence.purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION);
}

/**
 * Returns the purchase that a new subscription replaces, if there is one. Throws the reason if the
 * subscription can't be bought, for example because the viewer would pay for two plans of the same
 * family or because the plan of another account would be replaced.
 *
 * The plans in `held` come from the service, whose list may be older than the last purchase. So the
 * billing store's list is checked as well.
 */
export async function findReplacedPurchase(
  { account, productId }: OrderDraft,
  licenceId: Licence['id'],
  held: (string | undefined)[],
  orders: Pick<Orders, 'findUnclear' | 'listSales' | 'markUnsold'>,
): Promise<StorePurchase | undefined> {
  const others = otherSubscriptionsInFamily(licenceId);
  const isInFamily = (id: string) =>
    held.includes(id) || others.some((entry) => isSoldAs(entry, id));
  const sales = await orders.listSales(held.length > 0);
  const pending = sales.find(
    ({ purchase, order }) =>
      !purchase.transactionReceipt &&
      order?.account === account &&
      (purchase.productId === productId || isInFamily(purchase.productId)),
  );
  if (pending) throw pendingProblem(pending.purchase.productId);
  // On other devices, viewers restore purchases to end the wait for an unclear order. The Xbox has no
  // button for that.
  const unclear = isXbox ? await orders.markUnsold(account) : orders.findUnclear(account);
  const unclearInFamily = unclear.filter((order) => isInFamily(order.productId));
  if (unclearInFamily.length > 0) throw unclearProblem(unclearInFamily);

  const paid = sales.filter(
    ({ purchase }) => purchase.transactionReceipt && isInFamily(purchase.productId),
  );
  const replaced = paid.find(({ purchase, order }) => {
    // On devices that can replace plans, rely on the order only if its transaction id is known.
    // Otherwise the order may belong to another purchase, and the plan of another account could be
    // replaced.
    const isOrderCertain = order && (order.transactionId || !canReplacePlans);
    return isOrderCertain ? order.account === account : held.includes(purchase.productId);
  });
  // Don't sell the plan beside one that the viewer has probably paid for, but that can't be replaced
  // because its order has no transaction id. The billing store's answer to that order was lost.
  const unconfirmed = paid.find(({ order }) => order?.account === account);
  if (!replaced && unconfirmed) {
    throw unconfirmed.order?.state === 'rejected' ? Problems.REJECTED : Problems.NOT_CONFIRMED;
  }
  if (replaced ? !canReplacePlans : held.length > 0) throw Problems.MANAGED_ELSEWHERE;
  // Don't sell the plan if another account has a plan of the same family, which Apple's store would
  // replace.
  if (!replaced && isPlatformTvos && paid.some(({ order }) => order && order.account !== account)) {
    throw Problems.OF_ANOTHER_ACCOUNT;
  }
  return replaced?.purchase;
}
