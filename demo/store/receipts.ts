import { createHmac } from 'node:crypto';
import type { World } from '../core/world';
import { isSubscription, products } from './products';
import { type Sale, type StoreName, salesOf } from './sales';

/** Returns the proof of purchase for a sale. It has a signature, so that nobody can forge it. */
export function createProof({ store, transactionId }: Sale, { secrets }: World): string {
  const signature = createHmac('sha256', secrets.receipts)
    .update(`${store} ${transactionId}`)
    .digest('base64url');
  return `${transactionId}.${signature}`;
}

/**
 * Returns the sale to which a proof of purchase belongs. Returns undefined if the proof is forged or
 * the sale isn't paid for yet. Clients send the proof as the `purchaseToken` of Google's receipts, as
 * the `receiptId` of Amazon's, or as the whole receipt of Apple's. Don't trust the other fields of a
 * receipt: clients could have changed them.
 */
export function findSale(world: World, store: StoreName, proof: string): Sale | undefined {
  const [transactionId = ''] = proof.split('.');
  const sale = salesOf({ world }).get(transactionId);
  const isValid = sale?.store === store && !sale.isPending && createProof(sale, world) === proof;
  return isValid ? sale : undefined;
}

/** Functions that create the receipt for a sale in the format of a billing store. */
export const receiptFormats: Record<StoreName, (sale: Sale, proof: string) => string> = {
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
