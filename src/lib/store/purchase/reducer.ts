import type { Licence } from '../core/licences';
import { on, reducerOf } from '../core/reducers';
import type { LicenceEntry } from '../licence/model';
import { byRank } from '../licence/planRules';
import { PurchaseActions } from './actions';
import { withStoreProduct } from './storeProducts';

/** Between two attempts to restore purchases. */
const RESTORE_PAUSE = 30_000;

export interface PurchaseState {
  licences: LicenceEntry[];
  isFetching: boolean;
  isFetchingStoreProducts: boolean;
  /** The set's store has not said its prices: nothing can be bought for now. */
  isStoreAway: boolean;
  isSendingReceipt: boolean;
  isPurchasing: boolean;
  /** The fields of what failed last. */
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
  isStoreAway: false,
  isSendingReceipt: false,
  isPurchasing: false,
  error: false,
  isRestoring: false,
  restoreNextAvailableTime: 0,
  restoreSuccess: false,
};

const copyOf = (error: object | undefined) => ({ ...error });

const marked = ({ licences }: PurchaseState, id?: Licence['id']) =>
  licences.map((entry) => ({ ...entry, isBeingPurchased: entry.licence.id === id }));

const begin = (state: PurchaseState, { id }: { id: Licence['id'] }): PurchaseState => ({
  ...state,
  licences: marked(state, id),
  isPurchasing: true,
  error: false,
});

const end = (state: PurchaseState, change: Partial<PurchaseState>): PurchaseState => ({
  ...state,
  licences: marked(state),
  isPurchasing: false,
  error: false,
  ...change,
});

/** What the set's store has said of a plan holds until it says something else. */
const withHeldPrice = (state: PurchaseState) => (entry: LicenceEntry) => {
  const held = state.licences.find(({ licence }) => licence.id === entry.licence.id);
  return { ...entry, licence: { ...held?.licence, ...entry.licence } };
};

/** The plans as the set's store sells them, and how far a purchase is. */
export const purchaseReducer = reducerOf<PurchaseState>(
  initialState,
  on(PurchaseActions.fetchLicencesRequest, (state) => ({
    ...state,
    isFetching: true,
    error: false,
  })),
  on(PurchaseActions.fetchLicencesSuccess, (state, licences) => ({
    ...state,
    licences: Array.isArray(licences) ? licences.map(withHeldPrice(state)).sort(byRank) : [],
    isFetching: false,
    error: false,
  })),
  on(PurchaseActions.fetchLicencesFailure, (state, error) => ({
    ...state,
    isFetching: false,
    isFetchingStoreProducts: false,
    error: copyOf(error),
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
    isStoreAway: false,
    error: false,
  })),
  on(PurchaseActions.fetchStoreProductsFailure, (state, error) => ({
    ...state,
    isFetchingStoreProducts: false,
    isStoreAway: true,
    error: copyOf(error),
  })),

  on(PurchaseActions.purchase, begin),
  on(PurchaseActions.subscribe, begin),
  on(PurchaseActions.upgrade, begin),
  on(PurchaseActions.updateLicenceSuccess, (state) => end(state, {})),
  on(PurchaseActions.updateLicenceFailure, (state, error) => end(state, { error: copyOf(error) })),
  on(PurchaseActions.sendReceiptSuccess, (state) => end(state, { isSendingReceipt: true })),
  on(PurchaseActions.sendReceiptFailure, (state, error) =>
    end(state, { isSendingReceipt: false, error: copyOf(error) }),
  ),
  on(PurchaseActions.sendReceiptReset, (state) => ({ ...state, isSendingReceipt: false })),

  on(PurchaseActions.fetchRestoreRequest, (state) => ({
    ...state,
    restoreNextAvailableTime: Date.now() + RESTORE_PAUSE,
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
