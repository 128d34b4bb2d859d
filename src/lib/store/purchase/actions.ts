/*
 * Defines the actions for loading plans and store products, buying a plan, sending receipts and
 * restoring purchases. Most steps have a request, a success and a failure action, which the
 * reducer turns into progress flags and errors.
 */
import type { StoreProduct } from '../../../platform/storeBilling';
import { creators } from '../core/actions';
import type { Licence } from '../core/licences';
import type { LicenceEntry } from '../licence/model';

/**
 * These values share the payload of `fetchRestoreFailure` with plain messages, so compare the
 * payload with them before treating it as text.
 */
export const PurchaseErrorCodes = {
  ERROR_IOS_RESTORE_FAILED: 'restore_failed',
  ERROR_IOS_USER_CANCELED: 'user_cancelled',
  ERROR_RESTORE_EMPTY: 'restore_empty',
} as const;

/**
 * Undefined is allowed so that a failure can be dispatched without details.
 */
type Failure = object | undefined;
/**
 * Carries only the id, so whoever handles the action must look up the plan itself.
 */
type ById = { id: Licence['id'] };

const action = creators('Purchase');
export const PurchaseActions = {
  fetchLicencesRequest: action('FETCH_LICENCES_REQUEST'),
  fetchLicencesSuccess: action<LicenceEntry[]>('FETCH_LICENCES_SUCCESS'),
  fetchLicencesFailure: action<Failure>('FETCH_LICENCES_FAILURE'),
  fetchStoreProductsRequest: action('FETCH_STORE_PRODUCTS'),
  fetchStoreProductsSuccess: action<{ licences: LicenceEntry[]; products: StoreProduct[] }>(
    'FETCH_STORE_PRODUCTS_SUCCESS',
  ),
  fetchStoreProductsFailure: action<Failure>('FETCH_STORE_PRODUCTS_FAILURE'),
  purchase: action<ById>('PURCHASE'),
  subscribe: action<ById>('SUBSCRIBE'),
  upgrade: action<ById>('UPGRADE'),
  updateLicenceSuccess: action('UPDATE_LICENCE_SUCCESS'),
  updateLicenceFailure: action<Failure>('UPDATE_LICENCE_FAILURE'),
  sendReceiptSuccess: action('SEND_RECEIPT_SUCCESS'),
  sendReceiptFailure: action<Failure>('SEND_RECEIPT_FAILURE'),
  sendReceiptReset: action('SEND_RECEIPT_RESET'),
  fetchRestoreRequest: action('FETCH_RESTORE_REQUEST'),
  fetchRestoreSuccess: action('FETCH_RESTORE_SUCCESS'),
  /** The payload is a value of `PurchaseErrorCodes` or an error message. */
  fetchRestoreFailure: action<string>('FETCH_RESTORE_FAILURE'),
  emptyRestore: action('EMPTY_RESTORE'),
};
