import type { RequestOptions } from '../../../foundation/http/steps';
import { LoggerMessageLevels } from '../../../foundation/services/RemoteLogger';
import { api, httpService } from '../core/api';
import { DependencyManager } from '../core/DependencyManager';
import type { LicenceEntry, StoreTransaction } from './model';
import { AppStore, END_POINTS } from './vocabulary';

/** Nobody waits for a record, and none is worth a purchase. */
export function log(level: keyof typeof LoggerMessageLevels, message: string) {
  DependencyManager.instance?.loggerService
    ?.logMessage({ message: `[RN] LICENCE: ${message}`, level })
    .catch((error) => console.warn('A record of a purchase was lost', error));
}

/** The plans, or nothing without an answer. */
export async function fetchLicences(): Promise<LicenceEntry[] | undefined> {
  const answer = await httpService().get<LicenceEntry[] | null>(END_POINTS.licences, {});
  return answer?.parsedData ?? undefined;
}

export const isTransactionAmazon = ({ userId }: StoreTransaction) => userId != null;
export const isTransactionApple = ({ appReceipt }: StoreTransaction) => appReceipt != null;
export const isTransactionGoogle = isTransactionApple;

/** The plan goes to whoever hands over the receipt: where the buyer is known, nobody else may. */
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

/** By store: which transactions are its own, and how the platform takes their receipts. */
const stores = {
  [AppStore.AMAZON]: {
    isOwn: isTransactionAmazon,
    send: ({ id, userId }: StoreTransaction, amazonProductSku: string | null) =>
      postReceiptAmazon([{ amazonReceiptId: id, amazonUserId: userId, amazonProductSku }]),
  },
  [AppStore.APPLE]: {
    isOwn: isTransactionApple,
    send: ({ productId, id, transactionDate, appReceipt }: StoreTransaction) =>
      postReceiptApple(productId, id, transactionDate, appReceipt),
  },
  [AppStore.GOOGLE]: {
    isOwn: isTransactionGoogle,
    send: ({ appReceipt }: StoreTransaction) => postReceiptGoogle(appReceipt),
  },
  [AppStore.UNKNOWN]: undefined,
};

/** Hands a transaction to the platform. False when no receipt of this store can be sent. */
export async function sendReceipt(
  store: AppStore,
  transaction: StoreTransaction,
  amazonProductSku: string | null,
): Promise<boolean> {
  const { isOwn, send } = stores[store] ?? {};
  if (!send || !isOwn?.(transaction)) {
    log(LoggerMessageLevels.ERROR, `unsupported appStore: ${store}`);
    console.error(`[RN] LICENCE: unsupported appStore: ${store}`);
    return false;
  }
  await send(transaction, amazonProductSku);
  return true;
}
