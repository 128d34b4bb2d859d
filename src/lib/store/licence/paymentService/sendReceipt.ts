import { LoggerMessageLevels } from '../../../../foundation/services/RemoteLogger';
import type { StoreTransaction } from '../model';
import { log, postReceiptAmazon, postReceiptApple, postReceiptGoogle } from '../receipts';
import { AppStore } from '../vocabulary';

export const isTransactionAmazon = ({ userId }: StoreTransaction) => userId != null;
export const isTransactionApple = ({ appReceipt }: StoreTransaction) => appReceipt != null;
export const isTransactionGoogle = isTransactionApple;

/** By store: which transactions are its own, and how the service takes their receipts. */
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

/** Hands a transaction to the service. False when no receipt of this store can be sent. */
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
