import type { RequestOptions } from '../../../foundation/http/steps';
import { LoggerMessageLevels } from '../../../foundation/services/RemoteLogger';
import { api } from '../core/api';
import { DependencyManager } from '../core/DependencyManager';
import type { StoreTransaction } from './model';
import { END_POINTS } from './vocabulary';

/**
 * Sends a message about a purchase to the remote log. A purchase doesn't wait for the log, and
 * continues if logging fails.
 */
export function log(level: keyof typeof LoggerMessageLevels, message: string) {
  DependencyManager.instance?.loggerService
    ?.logMessage({ message: `[RN] LICENCE: ${message}`, level })
    .catch((error) => console.warn('Failed to send a log message about a purchase', error));
}

/**
 * The account that the receipt belongs to. If another account is signed in, the request fails, because
 * that account would get the plan.
 */
type Buyer = Pick<RequestOptions, 'user'>;

export function postReceiptApple(
  productId: string,
  transactionId: string,
  purchaseDate: StoreTransaction['transactionDate'],
  receipt: StoreTransaction['appReceipt'],
  buyer?: Buyer,
) {
  const purchase = `productId: ${productId}, transactionId: ${transactionId}, purchaseDate: ${purchaseDate}`;
  log(LoggerMessageLevels.DEBUG, `sending Apple receipt to backend (${purchase})`);
  const body = { productIdentifier: productId, transactionId, receipt, purchaseDate };
  return api.post(END_POINTS.receiptApple, body, buyer);
}

export function postReceiptGoogle(receipt: StoreTransaction['appReceipt'], buyer?: Buyer) {
  log(LoggerMessageLevels.DEBUG, 'sending Google receipt to backend');
  return api.post(END_POINTS.receiptGoogle, { base64EncodedReceipt: receipt }, buyer);
}

interface AmazonItem {
  amazonReceiptId: string;
  amazonUserId: StoreTransaction['userId'];
  amazonProductSku: string | null;
}

export async function postReceiptAmazon(items: AmazonItem[], buyer?: Buyer) {
  if (items.length === 0) return null;
  for (const { amazonProductSku } of items) {
    const purchase = `productSku: ${amazonProductSku}`;
    log(LoggerMessageLevels.DEBUG, `sending Amazon receipt to backend (${purchase})`);
  }
  return api.post(END_POINTS.receiptAmazon, { items }, buyer);
}
