import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { forViewer, type ViewerCall } from '../core/routes';
import type { Provider } from '../people/accountPlans';
import { claimPurchase } from '../people/purchases';
import { planByProductId } from '../records/licences';
import { saleWith } from '../store/receipts';
import type { Sale, StoreName } from '../store/sales';

/** What a client sends about a sale: the proof of the store, and what it says was sold. */
interface Receipt {
  proof: string;
  sold: Partial<Sale>;
}

function jsonIn(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new HttpError(400, 'The receipt is not readable');
  }
}

function fromBase64(encoded: string): string {
  const text = Buffer.from(encoded, 'base64').toString();
  if (Buffer.from(text).toString('base64') === encoded) return text;
  throw new HttpError(400, 'The receipt is not encoded properly');
}

/** What a client adds to a purchase that it has just asked for. */
function payloadFor(productId: string) {
  const { id, strategy } = planByProductId(productId);
  const kind = strategy.type === 'PPV' ? 'inapp' : 'subs';
  return `${kind}:${productId}:${JSON.stringify({ purchaseStrategy: strategy, id })}`;
}

const readers: Record<StoreName, (body: unknown) => Receipt> = {
  google(body) {
    const { base64EncodedReceipt } = validateFields(body, { base64EncodedReceipt: 'text' });
    const { receiptData, ...purchase } = validateFields(jsonIn(fromBase64(base64EncodedReceipt)), {
      receiptData: 'text',
      purchaseToken: 'text',
      productId: 'text',
      developerPayload: 'text?',
    });
    const { purchaseToken, productId, developerPayload } = purchase;
    if (receiptData !== JSON.stringify(purchase)) {
      throw new HttpError(400, '"receiptData" must be the purchase itself');
    }
    if (developerPayload !== undefined && developerPayload !== payloadFor(productId)) {
      throw new HttpError(400, '"developerPayload" is about another plan');
    }
    return { proof: purchaseToken, sold: { productId } };
  },

  amazon(body) {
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

/** Looks the sale up in the books of the store; what nobody has paid for yet is not among them. */
function take(call: ViewerCall, store: StoreName, provider: Provider) {
  const { proof, sold } = readers[store](call.body);
  const sale = saleWith(call.world, store, proof);
  const isAsSaid = Object.entries(sold).every(
    ([name, value]) => sale?.[name as keyof Sale] === value,
  );
  if (!sale || !isAsSaid) throw new HttpError(403, 'The store knows nothing of this purchase');
  const { productId, transactionId, soldAt } = sale;
  claimPurchase(call, planByProductId(productId), { provider, transactionId, since: soldAt });
}

export const receiptsRoutes = [
  forViewer.post('/api/v2/googlePlay/receipt', (call) => take(call, 'google', 'GOOGLE_IAP')),
  forViewer.post('/api/v2/amazoniap/receipt', (call) => take(call, 'amazon', 'AMAZON_IAP')),
  forViewer.post('/api/v2/appleStore/receipt', (call) => take(call, 'apple', 'APPLE_IAP')),
];
