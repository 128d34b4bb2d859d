import { $tokens } from '../../foundation/tokens';
import { api, dataOf } from '../../lib/store/core/api';
import { type Failure, failureOf } from '../../lib/store/core/failures';
import type { LicenceEntry } from '../../lib/store/licence/model';
import {
  postReceiptAmazon,
  postReceiptApple,
  postReceiptGoogle,
} from '../../lib/store/licence/receipts';
import { END_POINTS, PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { isFiretv, isPlatformTvos } from '../../platform/detection';
import type { StorePurchase } from '../../platform/storeBilling';

const ATTEMPTS = 3;
const PAUSE = 10_000;
/** After the platform has said that it is asked too often. */
const LONG_PAUSE = 30_000;
const TOO_MANY_REQUESTS = 429;

const pauseAfter = ({ status }: Failure) => (status === TOO_MANY_REQUESTS ? LONG_PAUSE : PAUSE);

function toBase64(text: string): string {
  const bytes = new TextEncoder().encode(text);
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}

/** Says what the viewer asked for, where that is known: a purchase may be older than this run. */
function googleReceiptOf({ productId, transactionReceipt = '' }: StorePurchase, payload?: string) {
  const purchase = JSON.parse(transactionReceipt);
  if (payload) {
    const { type } = JSON.parse(payload).purchaseStrategy ?? {};
    const kind = type === PurchaseStrategyType.PPV ? 'inapp' : 'subs';
    purchase.developerPayload = `${kind}:${productId}:${payload}`;
  }
  return toBase64(JSON.stringify({ ...purchase, receiptData: JSON.stringify(purchase) }));
}

function amazonItemOf({ productId, transactionReceipt = '', userIdAmazon }: StorePurchase) {
  const { receiptId, termSku } = JSON.parse(transactionReceipt);
  return {
    amazonReceiptId: receiptId,
    amazonUserId: userIdAmazon,
    amazonProductSku: termSku ?? productId,
  };
}

/** The account that buys; guests have none. */
export function accountHere(): string | undefined {
  const { claims } = $tokens;
  return claims?.gue ? undefined : claims?.sub;
}

/** A purchase, and for whom it was made. */
export interface Bought {
  purchase: StorePurchase;
  account: string | undefined;
  /** What the viewer asked for. */
  payload?: string;
}

/** What the platform is asked of plans and purchases. */
export const PurchaseApi = {
  async getLicences(): Promise<LicenceEntry[]> {
    const entries = await dataOf(api.get<LicenceEntry[] | null>(END_POINTS.licences));
    return entries?.filter((entry) => entry?.licence) ?? [];
  },

  /**
   * Proves to the platform that something was paid for, in the form of the set's store. The plan goes to
   * the account that sends the proof, so that no other one may.
   */
  async sendReceipt({ purchase, account, payload }: Bought) {
    if (!account || account !== accountHere()) throw new Error('The buyer has left');
    if (isFiretv()) return postReceiptAmazon([amazonItemOf(purchase)]);
    if (!isPlatformTvos) return postReceiptGoogle(googleReceiptOf(purchase, payload));
    const { productId, transactionId, transactionDate, transactionReceipt } = purchase;
    return postReceiptApple(productId, transactionId, Number(transactionDate), transactionReceipt);
  },

  /** The same until the platform has taken it. Fails with the last failure. */
  async sendReceiptWithRetry(bought: Bought, attempts = ATTEMPTS): Promise<unknown> {
    try {
      return await PurchaseApi.sendReceipt(bought);
    } catch (error) {
      if (attempts <= 1 || bought.account !== accountHere()) throw error;
      await new Promise((resolve) => setTimeout(resolve, pauseAfter(failureOf(error))));
      return PurchaseApi.sendReceiptWithRetry(bought, attempts - 1);
    }
  },
};
