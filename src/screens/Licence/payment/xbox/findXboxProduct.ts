import { IAPManager } from '../../../../libraries/IAPManager/IAPManager';
import { fetchStoreAccess, linkCustomer } from '../../../../libraries/IAPManager/xboxCustomer';
import { xboxStore } from '../../../../platform/xboxStore';

/** The steps of a purchase, as the keys of the texts that show its progress. */
export const XboxPurchaseProgress = {
  CONNECTING: 'xboxPurchaseStatusConnecting',
  LINKING: 'xboxPurchaseStatusLinking',
  FETCHING: 'xboxPurchaseStatusFetching',
  REQUESTING: 'xboxPurchaseStatusRequesting',
} as const;

export type Progress = (typeof XboxPurchaseProgress)[keyof typeof XboxPurchaseProgress];

/**
 * Returns the first of these products that the store of the Xbox sells. Fails before anybody pays if the
 * service couldn't confirm the purchase, for which the account must be linked to the store's customer.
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
