import { IAPManager } from '../../../../libraries/IAPManager/IAPManager';
import { fetchStoreAccess, linkCustomer } from '../../../../libraries/IAPManager/xboxCustomer';
import { xboxStore } from '../../../../platform/xboxStore';

/** Label keys of the steps of a purchase, displayed as its progress. */
export const XboxPurchaseProgress = {
  CONNECTING: 'xboxPurchaseStatusConnecting',
  LINKING: 'xboxPurchaseStatusLinking',
  FETCHING: 'xboxPurchaseStatusFetching',
  REQUESTING: 'xboxPurchaseStatusRequesting',
} as const;

export type Progress = (typeof XboxPurchaseProgress)[keyof typeof XboxPurchaseProgress];

/**
 * Returns the id of the first of these products that the Xbox's billing store sells. Also links the
 * viewer's account to the store, because the service needs this link to confirm the purchase.
 */
export async function findXboxProduct(
  productIds: readonly string[],
  onProgress: (progress: Progress) => void,
): Promise<string> {
  onProgress(XboxPurchaseProgress.CONNECTING);
  if (!(await IAPManager.init())) throw new Error("The store can't be reached");
  const access = await fetchStoreAccess();
  onProgress(XboxPurchaseProgress.LINKING);
  await linkCustomer(access);
  onProgress(XboxPurchaseProgress.FETCHING);
  const [product] = await xboxStore.querySubscriptions([...productIds]);
  if (!product) throw new Error(`No product match for ${JSON.stringify(productIds)}`);
  return product.productId;
}
