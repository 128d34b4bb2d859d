import { base64EncodeUint8Array } from '../../foundation/bytes';
import { isXbox } from '../../foundation/identity';
import { api, dataOf } from '../../lib/store/core/api';
import type { Failure } from '../../lib/store/core/failures';
import { deliverReceipt } from '../../lib/store/licence/deliverReceipt';
import type { LicenceEntry } from '../../lib/store/licence/model';
import {
  postReceiptAmazon,
  postReceiptApple,
  postReceiptGoogle,
} from '../../lib/store/licence/receipts';
import { storeListedPurchases } from '../../lib/store/licence/storePurchase';
import { END_POINTS, PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { isFiretv, isPlatformTvos } from '../../platform/detection';
import type { StorePurchase } from '../../platform/storeBilling';
import type { Order } from './Orders';
import { postReceiptMicrosoft } from './xboxCustomer';

type Buyer = Pick<Order, 'account' | 'payload'>;
type OnFailure = (failure: Failure) => void;

function parseReceipt({ transactionReceipt = '' }: StorePurchase) {
  try {
    return JSON.parse(transactionReceipt);
  } catch {
    // Don't pass on the error of `JSON.parse`: its message quotes the receipt, which must not be
    // logged.
    throw new Error('The receipt cannot be read');
  }
}

/**
 * Encodes a receipt of Google's store for the service. Adds the purchase payload, which is unknown if
 * the product wasn't ordered on this device.
 */
function encodeGoogleReceipt(purchase: StorePurchase, payload?: string) {
  const record = parseReceipt(purchase);
  if (payload) {
    const { type } = JSON.parse(payload).purchaseStrategy ?? {};
    const kind = type === PurchaseStrategyType.PPV ? 'inapp' : 'subs';
    record.developerPayload = `${kind}:${purchase.productId}:${payload}`;
  }
  const receipt = JSON.stringify({ ...record, receiptData: JSON.stringify(record) });
  return base64EncodeUint8Array(new TextEncoder().encode(receipt));
}

function createAmazonItem(purchase: StorePurchase) {
  const { receiptId, termSku } = parseReceipt(purchase);
  return {
    amazonReceiptId: receiptId,
    amazonUserId: purchase.userIdAmazon,
    amazonProductSku: termSku ?? purchase.productId,
  };
}

/** Sends the receipt to the service, in the format of the device's billing store. */
function postReceipt(
  purchase: StorePurchase,
  payload: string | undefined,
  buyer: { user?: string },
) {
  if (isXbox) return postReceiptMicrosoft(parseReceipt(purchase), buyer);
  if (isFiretv()) return postReceiptAmazon([createAmazonItem(purchase)], buyer);
  if (!isPlatformTvos) return postReceiptGoogle(encodeGoogleReceipt(purchase, payload), buyer);
  const { productId, transactionId = '', transactionDate, transactionReceipt } = purchase;
  const date = Number(transactionDate);
  return postReceiptApple(productId, transactionId, date, transactionReceipt, buyer);
}

export const PurchaseApi = {
  /** Loads the plans with their status. Rejects if `buyer` names an account that has signed out. */
  async getLicences(buyer?: { user?: string }): Promise<LicenceEntry[]> {
    const entries = await dataOf(api.get<LicenceEntry[] | null>(END_POINTS.licences, buyer));
    const plans = entries?.filter((entry) => entry?.licence) ?? [];
    storeListedPurchases(plans);
    return plans;
  },

  /** Sends the receipt to the service, without retries, to unlock the plan for the buyer's account. */
  sendReceipt: (purchase: StorePurchase, { account, payload }: Buyer, onFailure?: OnFailure) =>
    deliverReceipt(account, (buyer) => postReceipt(purchase, payload, buyer), onFailure, 1),

  /** Sends the receipt like `sendReceipt`, but retries up to two times after temporary errors. */
  sendReceiptWithRetry: (
    purchase: StorePurchase,
    { account, payload }: Buyer,
    onFailure?: OnFailure,
  ) => deliverReceipt(account, (buyer) => postReceipt(purchase, payload, buyer), onFailure),
};
