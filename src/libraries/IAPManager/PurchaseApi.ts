import { base64EncodeUint8Array } from '../../foundation/bytes';
import { isXbox } from '../../foundation/identity';
import { api, dataOf } from '../../lib/store/core/api';
import { handOver } from '../../lib/store/licence/handOver';
import type { LicenceEntry } from '../../lib/store/licence/model';
import {
  postReceiptAmazon,
  postReceiptApple,
  postReceiptGoogle,
} from '../../lib/store/licence/receipts';
import { END_POINTS, PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { isFiretv, isPlatformTvos } from '../../platform/detection';
import type { StorePurchase } from '../../platform/storeBilling';
import type { Order } from './Orders';
import { postReceiptMicrosoft } from './xboxCustomer';

type Buyer = Pick<Order, 'account' | 'payload'>;

function recordIn({ transactionReceipt = '' }: StorePurchase) {
  try {
    return JSON.parse(transactionReceipt);
  } catch {
    // The engine's own error would quote the receipt.
    throw new Error('The receipt cannot be read');
  }
}

/** Says what the viewer asked for, where that is known: a purchase may be older than this client. */
function googleReceiptOf(purchase: StorePurchase, payload?: string) {
  const record = recordIn(purchase);
  if (payload) {
    const { type } = JSON.parse(payload).purchaseStrategy ?? {};
    const kind = type === PurchaseStrategyType.PPV ? 'inapp' : 'subs';
    record.developerPayload = `${kind}:${purchase.productId}:${payload}`;
  }
  const receipt = JSON.stringify({ ...record, receiptData: JSON.stringify(record) });
  return base64EncodeUint8Array(new TextEncoder().encode(receipt));
}

function amazonItemOf(purchase: StorePurchase) {
  const { receiptId, termSku } = recordIn(purchase);
  return {
    amazonReceiptId: receiptId,
    amazonUserId: purchase.userIdAmazon,
    amazonProductSku: termSku ?? purchase.productId,
  };
}

/** In the form of the set's store. */
function post(purchase: StorePurchase, payload: string | undefined, buyer: { user?: string }) {
  if (isXbox) return postReceiptMicrosoft(recordIn(purchase), buyer);
  if (isFiretv()) return postReceiptAmazon([amazonItemOf(purchase)], buyer);
  if (!isPlatformTvos) return postReceiptGoogle(googleReceiptOf(purchase, payload), buyer);
  const { productId, transactionId = '', transactionDate, transactionReceipt } = purchase;
  const date = Number(transactionDate);
  return postReceiptApple(productId, transactionId, date, transactionReceipt, buyer);
}

/** What the service is asked of plans and purchases. */
export const PurchaseApi = {
  async getLicences(): Promise<LicenceEntry[]> {
    const entries = await dataOf(api.get<LicenceEntry[] | null>(END_POINTS.licences));
    return entries?.filter((entry) => entry?.licence) ?? [];
  },

  /** Proves to the service that the buyer has paid. */
  sendReceipt: (purchase: StorePurchase, { account, payload }: Buyer) =>
    handOver(account, (buyer) => post(purchase, payload, buyer), 1),

  /** The same until the service has taken it. Fails with the last failure. */
  sendReceiptWithRetry: (purchase: StorePurchase, { account, payload }: Buyer) =>
    handOver(account, (buyer) => post(purchase, payload, buyer)),
};
