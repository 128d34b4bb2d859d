import type { Licence } from '../core/licences';
import { on, reducerOf } from '../core/reducers';
import type { LicenceEntry } from '../licence/model';
import { byRank } from '../licence/planRules';
import { PurchaseActions } from './actions';
import { withStoreProduct } from './storeProducts';

/** Minimum time between two attempts to restore purchases, in milliseconds. */
const RESTORE_INTERVAL_MS = 30_000;

export interface PurchaseState {
  licences: LicenceEntry[];
  isFetching: boolean;
  isFetchingStoreProducts: boolean;
  /** Whether the billing store failed to return its prices, so that nothing can be bought for now. */
  isStoreUnavailable: boolean;
  isSendingReceipt: boolean;
  isPurchasing: boolean;
  /** The properties of the latest error, or false if there is none. */
  error: false | object;
  isRestoring: boolean;
  restoreNextAvailableTime: number;
  restoreSuccess: boolean;
  restoreError?: string;
}

const initialState: PurchaseState = {
  licences: [],
  isFetching: true,
  isFetchingStoreProducts: false,
  isStoreUnavailable: false,
  isSendingReceipt: false,
  isPurchasing: false,
  error: false,
  isRestoring: false,
  restoreNextAvailableTime: 0,
  restoreSuccess: false,
};

const copyError = (error: object | undefined) => ({ ...error });

const markPurchasedPlan = ({ licences }: PurchaseState, id?: Licence['id']) =>
  licences.map((entry) => ({ ...entry, isBeingPurchased: entry.licence.id === id }));

const startPurchase = (state: PurchaseState, { id }: { id: Licence['id'] }): PurchaseState => ({
  ...state,
  licences: markPurchasedPlan(state, id),
  isPurchasing: true,
  error: false,
});

const endPurchase = (state: PurchaseState, change: Partial<PurchaseState>): PurchaseState => ({
  ...state,
  licences: markPurchasedPlan(state),
  isPurchasing: false,
  error: false,
  ...change,
});

/** Keeps the price and other data from the billing store when the plans are loaded again. */
const keepStoreData = (state: PurchaseState) => (entry: LicenceEntry) => {
  const storedPlan = state.licences.find(({ licence }) => licence.id === entry.licence.id);
  return { ...entry, licence: { ...storedPlan?.licence, ...entry.licence } };
};

/** Stores the plans with the prices of the billing store, and the state of the current purchase. */
export const purchaseReducer = reducerOf<PurchaseState>(
  initialState,
  on(PurchaseActions.fetchLicencesRequest, (state) => ({
    ...state,
    isFetching: true,
    error: false,
  })),
  on(PurchaseActions.fetchLicencesSuccess, (state, licences) => ({
    ...state,
    licences: Array.isArray(licences) ? licences.map(keepStoreData(state)).sort(byRank) : [],
    isFetching: false,
    error: false,
  })),
  on(PurchaseActions.fetchLicencesFailure, (state, error) => ({
    ...state,
    isFetching: false,
    isFetchingStoreProducts: false,
    error: copyError(error),
  })),
  on(PurchaseActions.fetchStoreProductsRequest, (state) => ({
    ...state,
    isFetchingStoreProducts: true,
    error: false,
  })),
  on(PurchaseActions.fetchStoreProductsSuccess, (state, { licences, products }) => ({
    ...state,
    licences: licences.map((entry) => withStoreProduct(entry, products)).sort(byRank),
    isFetchingStoreProducts: false,
    isStoreUnavailable: false,
    error: false,
  })),
  on(PurchaseActions.fetchStoreProductsFailure, (state, error) => ({
    ...state,
    isFetchingStoreProducts: false,
    isStoreUnavailable: true,
    error: copyError(error),
  })),

  on(PurchaseActions.purchase, startPurchase),
  on(PurchaseActions.subscribe, startPurchase),
  on(PurchaseActions.upgrade, startPurchase),
  on(PurchaseActions.updateLicenceSuccess, (state) => endPurchase(state, {})),
  on(PurchaseActions.updateLicenceFailure, (state, error) =>
    endPurchase(state, { error: copyError(error) }),
  ),
  on(PurchaseActions.sendReceiptSuccess, (state) => endPurchase(state, { isSendingReceipt: true })),
  on(PurchaseActions.sendReceiptFailure, (state, error) =>
    endPurchase(state, { isSendingReceipt: false, error: copyError(error) }),
  ),
  on(PurchaseActions.sendReceiptReset, (state) => ({ ...state, isSendingReceipt: false })),

  on(PurchaseActions.fetchRestoreRequest, (state) => ({
    ...state,
    restoreNextAvailableTime: Date.now() + RESTORE_INTERVAL_MS,
    isRestoring: true,
    restoreError: undefined,
    restoreSuccess: false,
  })),
  on(PurchaseActions.fetchRestoreSuccess, (state) => ({
    ...state,
    isRestoring: false,
    restoreError: undefined,
    restoreSuccess: true,
  })),
  on(PurchaseActions.fetchRestoreFailure, (state, restoreError) => ({
    ...state,
    isRestoring: false,
    restoreError,
    restoreSuccess: false,
  })),
  on(PurchaseActions.emptyRestore, (state) => ({
    ...state,
    isRestoring: false,
    restoreError: undefined,
    restoreSuccess: false,
  })),
);
