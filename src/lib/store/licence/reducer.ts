import { on, reducerOf } from '../core/reducers';
import { LicenceActions } from './actions';
import type { LicenceEntry } from './model';
import { productCodeOf } from './productCode';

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
 * The plans where the store's own workflows buy them, for which start-up must hand over a payment
 * service. This client's does not: screens read the plans in the slice `purchase`.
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
      const store = byId.get(productCodeOf(entry, isAmazonStore) ?? '');
      return { ...entry, licence: { ...entry.licence, store } };
    });
    return { ...state, data, fetchingStore: false };
  }),
);
