import { LoggerMessageLevels } from '../../../../foundation/services/RemoteLogger';
import type { StoreTransaction } from '../model';
import { log, postReceiptAmazon, postReceiptApple, postReceiptGoogle } from '../receipts';
import { AppStore } from '../vocabulary';

export const isTransactionAmazon = ({ userId }: StoreTransaction) => userId != null;
export const isTransactionApple = ({ appReceipt }: StoreTransaction) => appReceipt != null;
export const isTransactionGoogle = isTransactionApple;

/**
 * For each billing store: whether a transaction comes from it, and how to send the receipt to the
 * service.
 */
const stores = {
  [AppStore.AMAZON]: {
    isFromStore: isTransactionAmazon,
    send: ({ id, userId }: StoreTransaction, amazonProductSku: string | null) =>
      postReceiptAmazon([{ amazonReceiptId: id, amazonUserId: userId, amazonProductSku }]),
  },
  [AppStore.APPLE]: {
    isFromStore: isTransactionApple,
    send: ({ productId, id, transactionDate, appReceipt }: StoreTransaction) =>
      postReceiptApple(productId, id, transactionDate, appReceipt),
  },
  [AppStore.GOOGLE]: {
    isFromStore: isTransactionGoogle,
    send: ({ appReceipt }: StoreTransaction) => postReceiptGoogle(appReceipt),
  },
  [AppStore.UNKNOWN]: undefined,
};

/**
 * Sends the receipt of a transaction to the service. Returns false if the billing store isn't supported
 * or the transaction comes from another billing store.
 */
export async function sendReceipt(
  store: AppStore,
  transaction: StoreTransaction,
  amazonProductSku: string | null,
): Promise<boolean> {
  const { isFromStore, send } = stores[store] ?? {};
  if (!send || !isFromStore?.(transaction)) {
    log(LoggerMessageLevels.ERROR, `unsupported appStore: ${store}`);
    console.error(`[RN] LICENCE: unsupported appStore: ${store}`);
    return false;
  }
  await send(transaction, amazonProductSku);
  return true;
}
