import { createHmac } from 'node:crypto';
import type { World } from '../core/world';
import { isSubscription, products } from './products';
import { type Sale, type StoreName, salesOf } from './sales';

/** What the customer can show for a sale. It is signed, so that nobody else can make one up. */
export function proofOf({ store, transactionId }: Sale, { secrets }: World): string {
  const signature = createHmac('sha256', secrets.receipts)
    .update(`${store} ${transactionId}`)
    .digest('base64url');
  return `${transactionId}.${signature}`;
}

/**
 * The sale that a proof belongs to, and nothing when it is forged. What was sold follows from the sale
 * alone: whoever brings the proof may say anything around it. The proof is the `purchaseToken` in
 * Google's receipt, the `receiptId` of Amazon's, and all of Apple's.
 */
export function saleWith(world: World, store: StoreName, proof: string): Sale | undefined {
  const [transactionId = ''] = proof.split('.');
  const sale = salesOf({ world }).get(transactionId);
  const isProved = sale?.store === store && !sale.isPending && proofOf(sale, world) === proof;
  return isProved ? sale : undefined;
}

/** What each store writes down for the customer. */
export const receiptsIn: Record<StoreName, (sale: Sale, proof: string) => string> = {
  google: ({ transactionId, productId, soldAt, isFinished }, purchaseToken) =>
    JSON.stringify({
      orderId: transactionId,
      packageName: 'tv.ktx.client',
      productId,
      purchaseTime: soldAt,
      purchaseState: 0,
      purchaseToken,
      acknowledged: isFinished,
    }),
  amazon({ productId }, receiptId) {
    const isTerm = products.some((one) => one.productId === productId && isSubscription(one));
    return JSON.stringify({ receiptId, termSku: isTerm ? productId : null });
  },
  apple: (_, proof) => proof,
};
