import { getStore } from '../../lib/store/core/holder';
import type { Licence } from '../../lib/store/core/licences';
import { isSameFamily } from '../../lib/store/licence/planRules';
import { productCodeOf } from '../../lib/store/licence/productCode';
import { PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { translate } from '../../localisation/service';
import { isPlatformAndroidtv } from '../../platform/detection';
import type { StoreError, StorePurchase } from '../../platform/storeBilling';
import { pendingFor } from './messages';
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
 * Gives what the new plan takes the place of. Fails while something of the same family is still to be
 * paid: in the end, both would be.
 *
 * Google's store has to be told what a new plan replaces: otherwise both are paid for. The store knows
 * that better than the list of plans, which may be older than the last purchase; the list alone knows of
 * purchases that were made elsewhere. The plan of another account on this set is never replaced.
 */
export async function replacedBy(
  { account, productId }: Wish,
  licenceId: Licence['id'],
  held: (string | undefined)[],
  orders: Pick<Orders, 'sales'>,
): Promise<StorePurchase | undefined> {
  const beside = [...held, ...productsBeside(licenceId)];
  const sales = await orders.sales(held.length > 0);
  const isPending = ({ purchase, order }: Sale) =>
    !purchase.transactionReceipt &&
    order?.account === account &&
    [productId, ...beside].includes(purchase.productId);
  const unpaid = sales.find(isPending);
  if (unpaid) throw pendingFor(unpaid.purchase.productId);
  if (!isPlatformAndroidtv) return undefined;
  const replaced = sales.find(({ purchase, order }) => {
    if (!purchase.transactionReceipt) return false;
    // Of an order that the store never spoke of, nobody knows whether it led to this purchase.
    if (!order?.transactionId) return held.includes(purchase.productId);
    return order.account === account && beside.includes(purchase.productId);
  });
  if (replaced || held.length === 0) return replaced?.purchase;
  // Somebody else's set has bought it, or another customer of the store on this one.
  const words: StoreError = {
    message: 'The plan that would be replaced was not bought here',
    debugMessage: translate(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS),
  };
  throw words;
}
