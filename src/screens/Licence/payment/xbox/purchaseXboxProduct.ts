import { $storage } from '../../../../foundation/storage';
import { api, dataOf } from '../../../../lib/store/core/api';
import { accountHere } from '../../../../lib/store/licence/accountHere';
import { handOver } from '../../../../lib/store/licence/handOver';
import { Reasons } from '../../../../libraries/IAPManager/messages';
import { XboxPurchaseStatus, xboxStore } from '../../../../platform/xboxStore';

/** How far a purchase is, as the keys of texts. */
export const XboxPurchaseProgress = {
  CONNECTING: 'xboxPurchaseStatusConnecting',
  LINKING: 'xboxPurchaseStatusLinking',
  FETCHING: 'xboxPurchaseStatusFetching',
  REQUESTING: 'xboxPurchaseStatusRequesting',
} as const;

export type Progress = (typeof XboxPurchaseProgress)[keyof typeof XboxPurchaseProgress];

const XboxStoreEndpoints = {
  ACCESS_TOKEN: '/customer/microsoft/access-token',
  SEND_RECEIPT: '/microsoftiap/receipt',
} as const;

const BUYERS_KEY = 'xboxBuyers';

/** By product. The store has one customer, whichever account of the service is there. */
async function knownBuyers(): Promise<Partial<Record<string, string>>> {
  try {
    return JSON.parse((await $storage.get(BUYERS_KEY)) ?? '{}');
  } catch (error) {
    console.warn('Who bought what on this console cannot be read', error);
    return {};
  }
}

async function remember(productId: string, account: string | undefined) {
  try {
    const buyers = await knownBuyers();
    await $storage.set(BUYERS_KEY, JSON.stringify({ ...buyers, [productId]: account }));
  } catch (error) {
    console.warn('Who bought this is forgotten', error);
  }
}

/**
 * Buys the first of these products that the store has, and proves it to the service. What the viewer
 * has already is proved again, unless another account paid for it. Answers whether they have it.
 */
export async function purchaseXboxProduct(
  productIds: readonly string[],
  tell: (progress: Progress) => void,
): Promise<boolean> {
  const account = accountHere();
  tell(XboxPurchaseProgress.CONNECTING);
  const { accessToken, localReference } = await dataOf(
    api.get<{ accessToken: string; localReference: string }>(XboxStoreEndpoints.ACCESS_TOKEN),
  );
  tell(XboxPurchaseProgress.LINKING);
  const userStoreId = await xboxStore.customerIdFor(accessToken, localReference);
  tell(XboxPurchaseProgress.FETCHING);
  const product = await xboxStore.findProduct(productIds);
  if (!product) throw new Error(`No product match for ${JSON.stringify(productIds)}`);
  tell(XboxPurchaseProgress.REQUESTING);
  const { status } = await product.requestPurchaseAsync();
  const { SUCCESSFUL_PURCHASE, ALREADY_OWNED } = XboxPurchaseStatus;
  if (status !== SUCCESSFUL_PURCHASE && status !== ALREADY_OWNED) return false;
  if (status === SUCCESSFUL_PURCHASE) await remember(product.storeId, account);
  const { [product.storeId]: buyer = account } = await knownBuyers();
  if (buyer !== account) throw Reasons.OF_ANOTHER_ACCOUNT;
  const receipt = {
    productStoreId: product.storeId,
    skuId: product.skus[0]?.storeId.split('/')[1],
    productType: product.productKind,
    userStoreId,
  };
  await handOver(account, (buyer) => api.post(XboxStoreEndpoints.SEND_RECEIPT, receipt, buyer));
  return true;
}
