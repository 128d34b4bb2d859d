import { creators } from '../../core/actions';
import type { Licence, PurchaseStrategy } from '../../core/licences';
import type { LicenceEntry, ServiceProduct, StoreTransaction } from '../model';

export interface PurchaseRequest {
  productId: string;
  purchaseStrategy: PurchaseStrategy;
  licenceId: Licence['id'];
  callback?: () => void;
}

export type UpgradeRequest = PurchaseRequest & { oldProductIds: string[] };

const action = creators('Licence');
/**
 * Actions for applications that sell plans with their own `PaymentService`. This client doesn't
 * dispatch them, because it uses `PurchaseActions`.
 */
export const LicenceActions = {
  empty: action('EMPTY'),
  fetchRequest: action('FETCH_REQUEST'),
  fetchSuccess: action<LicenceEntry[]>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  fetchStoreRequest: action('FETCH_STORE_REQUEST'),
  fetchStoreSuccess: action<{ products: ServiceProduct[]; isAmazonStore: boolean }>(
    'FETCH_STORE_SUCCESS',
  ),
  purchaseStoreRequest: action<PurchaseRequest>('PURCHASE_STORE_REQUEST'),
  purchaseStoreSuccess: action('PURCHASE_STORE_SUCCESS'),
  purchaseStoreFailure: action('PURCHASE_STORE_FAILURE'),
  restorePurchasesRequest: action('RESTORE_PURCHASES_REQUEST'),
  restorePurchasesSuccess: action<StoreTransaction[] | undefined>('RESTORE_PURCHASES_SUCCESS'),
  restorePurchasesFailure: action('RESTORE_PURCHASES_FAILURE'),
  upgradeRequest: action<UpgradeRequest>('UPGRADE_REQUEST'),
  upgradeSuccess: action('UPGRADE_SUCCESS'),
  upgradeFailure: action('UPGRADE_FAILURE'),
};
