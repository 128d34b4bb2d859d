/*
 * Exchanges receipts from three billing stores for plans. A reader for the store checks the shape
 * of the request and reduces it to a `Receipt`; `redeemReceipt` then looks up the sale by its
 * proof, compares it with what the client claims, and hands the purchase to `claimPurchase`.
 * Malformed requests fail with 400 before the lookup, and well-formed ones that match no sale fail
 * with 403.
 */
import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { forViewer, type ViewerCall } from '../core/routes';
import type { Provider } from '../people/accountPlans';
import { claimPurchase } from '../people/purchases';
import { planByProductId } from '../records/licences';
import { findSale } from '../store/receipts';
import type { Sale, StoreName } from '../store/sales';

/**
 * The proof of purchase that a client has sent, and the client's own information about the purchase.
 */
interface Receipt {
  proof: string;
  /**
   * Holds just the fields that the store's request contains. Each of them must equal the field of
   * the same name in the sale.
   */
  sold: Partial<Sale>;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new HttpError(400, 'The receipt is not valid JSON');
  }
}

function decodeBase64(encoded: string): string {
  // `Buffer.from` skips characters that aren't Base64 instead of failing, so the text is encoded
  // again and compared. Missing padding is rejected too: `YQ` decodes to `a`, which encodes to
  // `YQ==`.
  const text = Buffer.from(encoded, 'base64').toString();
  if (Buffer.from(text).toString('base64') === encoded) return text;
  throw new HttpError(400, 'The receipt is not valid Base64');
}

/** Returns the text that clients attach to a purchase when they order a plan. */
function expectedPayloadOf(productId: string) {
  const { id, strategy } = planByProductId(productId);
  const kind = strategy.type === 'PPV' ? 'inapp' : 'subs';
  // The result is compared as text, so the order of the keys is part of the format.
  return `${kind}:${productId}:${JSON.stringify({ purchaseStrategy: strategy, id })}`;
}

const receiptReaders: Record<StoreName, (body: unknown) => Receipt> = {
  google(body) {
    const { base64EncodedReceipt } = validateFields(body, { base64EncodedReceipt: 'text' });
    const { receiptData, ...purchase } = validateFields(
      parseJson(decodeBase64(base64EncodedReceipt)),
      {
        receiptData: 'text',
        purchaseToken: 'text',
        productId: 'text',
        developerPayload: 'text?',
      },
    );
    const { purchaseToken, productId, developerPayload } = purchase;
    // Compares text, not values: extra spaces or another order of keys in `receiptData` lead to a
    // 400.
    if (receiptData !== JSON.stringify(purchase)) {
      throw new HttpError(400, '"receiptData" must be the purchase itself');
    }
    if (developerPayload !== undefined && developerPayload !== expectedPayloadOf(productId)) {
      throw new HttpError(400, '"developerPayload" is about another plan');
    }
    return { proof: purchaseToken, sold: { productId } };
  },

  amazon(body) {
    // With an empty list, `item` is undefined and it is left to `validateFields` to judge it.
    const [item, ...others] = validateFields(body, { items: 'list' }).items;
    if (others.length > 0) throw new HttpError(400, '"items" must have one item');
    const { amazonReceiptId, amazonUserId, amazonProductSku } = validateFields(item, {
      amazonReceiptId: 'text',
      amazonUserId: 'text',
      amazonProductSku: 'text',
    });
    return {
      proof: amazonReceiptId,
      sold: { customer: amazonUserId, productId: amazonProductSku },
    };
  },

  apple(body) {
    const { productIdentifier, transactionId, receipt, purchaseDate } = validateFields(body, {
      productIdentifier: 'text',
      transactionId: 'text',
      receipt: 'text',
      purchaseDate: 'number',
    });
    return {
      proof: receipt,
      sold: { productId: productIdentifier, transactionId, soldAt: purchaseDate },
    };
  },
};

/**
 * Gives the account the plan of a purchase. Rejects the receipt if the billing store doesn't have a
 * sale with the same data, or if the sale isn't paid for yet.
 */
function redeemReceipt(call: ViewerCall, store: StoreName, provider: Provider) {
  const { proof, sold } = receiptReaders[store](call.body);
  const sale = findSale(call.world, store, proof);
  // Without a sale, the optional chaining yields undefined, which equals none of the claimed
  // values. The check of `sale` below also narrows its type.
  const isConsistent = Object.entries(sold).every(
    ([name, value]) => sale?.[name as keyof Sale] === value,
  );
  if (!sale || !isConsistent) throw new HttpError(403, 'The store has no such purchase');
  // From here on only the store's own data counts. `since` is the time of the sale, not of the
  // receipt, so a receipt that arrives late doesn't make an old purchase look new.
  const { productId, transactionId, soldAt } = sale;
  claimPurchase(call, planByProductId(productId), { provider, transactionId, since: soldAt });
}

export const receiptsRoutes = [
  forViewer.post('/api/v2/googlePlay/receipt', (call) =>
    redeemReceipt(call, 'google', 'GOOGLE_IAP'),
  ),
  forViewer.post('/api/v2/amazoniap/receipt', (call) =>
    redeemReceipt(call, 'amazon', 'AMAZON_IAP'),
  ),
  forViewer.post('/api/v2/appleStore/receipt', (call) => redeemReceipt(call, 'apple', 'APPLE_IAP')),
];
