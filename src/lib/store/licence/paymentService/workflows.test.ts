import { beforeEach, expect, test, vi } from 'vitest';
import type { Http } from '../../../../foundation/http/Http';
import { DependencyManager } from '../../core/DependencyManager';
import { storeForTest } from '../../testing';
import type { PaymentService, StoreTransaction } from '../model';
import { AppStore } from '../vocabulary';
import { LicenceActions } from './actions';
import { licenceReducer } from './reducer';
import { licenceSagas } from './workflows';

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));

const createGoogleTransaction = (id: string): StoreTransaction => ({
  id,
  productId: id,
  appReceipt: `paid ${id}`,
});

/**
 * Creates a store for an application with this payment service. If `isServiceDown` is true, the
 * streaming service doesn't respond to receipts.
 */
function createClient(paymentService: Partial<PaymentService>, isServiceDown = false) {
  const post = vi.fn(async (..._: unknown[]) => (isServiceDown ? undefined : { parsedData: {} }));
  const plans = [{ licence: { id: 1, androidIAPCodes: ['sport'] } }, { licence: { id: 2 } }];
  const get = async () => ({ parsedData: plans });
  const logMessage = vi.fn(async (_: { message: string; level: string }) => {});
  DependencyManager.init({
    httpService: { baseUrl: '', get, post } as unknown as Http,
    loggerService: { logMessage },
    realmService: { data: undefined },
    paymentService: { availableAppStore: () => AppStore.GOOGLE, ...paymentService },
  });
  const store = storeForTest({ reducers: { licence: licenceReducer }, workflows: licenceSagas });
  const getLogMessages = () => logMessage.mock.calls.map(([{ message }]) => message).join('\n');
  return { ...store, post, records: getLogMessages };
}

const createRequest = (productId: string, callback?: () => void) => ({
  productId,
  licenceId: 1,
  purchaseStrategy: { type: 'SUBSCRIPTION' } as const,
  callback,
});

test('plans get the products of the billing store, and those without a product stay in the list', async () => {
  const loadProducts = vi.fn(async function (this: { prices: Record<string, number> }) {
    return Object.entries(this.prices).map(([id, price]) => ({ id, price }));
  });
  const { dispatch, next, state } = createClient({ loadProducts, prices: { sport: 5 } } as object);
  dispatch(LicenceActions.fetchRequest());
  await next(LicenceActions.fetchStoreSuccess);
  expect(loadProducts).toHaveBeenCalledWith(['sport', '']);
  expect(state().licence.data.map(({ licence }) => licence.store?.price)).toEqual([5, undefined]);
});

test('the receipts of two simultaneous purchases are both sent to the service', async () => {
  const subscribe = vi.fn(async (id: string) => createGoogleTransaction(id));
  const { dispatch, post, records: getLogMessages, sent } = createClient({ subscribe });
  const callback = vi.fn();
  dispatch(LicenceActions.purchaseStoreRequest(createRequest('sport', callback)));
  dispatch(LicenceActions.purchaseStoreRequest(createRequest('films', callback)));
  await vi.waitFor(() => expect(callback).toHaveBeenCalledTimes(2));
  expect(subscribe).toHaveBeenCalledWith(
    'sport',
    '{"purchaseStrategy":{"type":"SUBSCRIPTION"},"id":1}',
  );
  expect(post.mock.calls.map(([, body]) => body)).toEqual([
    { base64EncodedReceipt: 'paid sport' },
    { base64EncodedReceipt: 'paid films' },
  ]);
  expect(getLogMessages()).not.toContain('paid');
  const { type } = LicenceActions.purchaseStoreSuccess;
  expect(sent.filter((action) => action.type === type)).toHaveLength(2);
});

test.each<[string, Partial<PaymentService>, boolean]>([
  [
    'the service does not accept the receipt',
    { subscribe: async () => createGoogleTransaction('sport') },
    true,
  ],
  [
    'the billing store is not supported',
    {
      subscribe: async () => createGoogleTransaction('sport'),
      availableAppStore: () => AppStore.UNKNOWN,
    },
    false,
  ],
  [
    'an Amazon purchase contains no user',
    {
      subscribe: async () => createGoogleTransaction('sport'),
      availableAppStore: () => AppStore.AMAZON,
    },
    false,
  ],
  ['the application has no payment service', {}, false],
])('a purchase fails if its receipt is not delivered: %s', async (_, service, isServiceDown) => {
  const { dispatch, next } = createClient(service, isServiceDown);
  const callback = vi.fn();
  dispatch(LicenceActions.purchaseStoreRequest(createRequest('sport', callback)));
  await next(LicenceActions.purchaseStoreFailure);
  expect(callback).not.toHaveBeenCalled();
});

test('receipts of earlier purchases are sent, except those of other billing stores', async () => {
  const transactions = [
    createGoogleTransaction('a'),
    { ...createGoogleTransaction('b'), appReceipt: null },
    createGoogleTransaction('c'),
  ];
  const { dispatch, next, post } = createClient({ restore: async () => transactions });
  dispatch(LicenceActions.restorePurchasesRequest());
  expect(await next(LicenceActions.restorePurchasesSuccess)).toBe(transactions);
  expect(post).toHaveBeenCalledTimes(2);
});
