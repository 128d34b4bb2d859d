import { on, reducerOf } from '../../core/reducers';
import type { LicenceEntry } from '../model';
import { getProductCode } from '../productCode';
import { LicenceActions } from './actions';

export const LicenceInitialState = {
  data: [] as LicenceEntry[],
  error: false,
  fetchingStore: true,
  fetching: true,
  isSendingReceipt: false,
  isPurchasing: false,
  isRestoring: false,
  restoreNextAvailableTime: 0,
  restoreSuccess: false,
  restoreError: undefined,
};

/**
 * The plans of other applications that use this store with their own `PaymentService`. This client's
 * plans are in the slice `purchase`.
 */
export const licenceReducer = reducerOf<typeof LicenceInitialState>(
  LicenceInitialState,
  on(LicenceActions.empty, () => LicenceInitialState),
  on(LicenceActions.fetchRequest, (state) => ({ ...state, fetching: true, error: false })),
  on(LicenceActions.fetchSuccess, (state, data) => ({
    ...state,
    data,
    fetching: false,
    error: false,
  })),
  on(LicenceActions.fetchFailure, (state) => ({ ...state, fetching: false, error: true })),
  on(LicenceActions.fetchStoreRequest, (state) => ({ ...state, fetchingStore: true })),
  on(LicenceActions.fetchStoreSuccess, (state, { products, isAmazonStore }) => {
    const byId = new Map(products.map((product) => [product.id, product]));
    const data = state.data.map((entry) => {
      const store = byId.get(getProductCode(entry, isAmazonStore) ?? '');
      return { ...entry, licence: { ...entry.licence, store } };
    });
    return { ...state, data, fetchingStore: false };
  }),
);
