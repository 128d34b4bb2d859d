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

const google = (id: string): StoreTransaction => ({ id, productId: id, appReceipt: `paid ${id}` });

/** A set with this store, and a service that takes every receipt unless it is away. */
function client(paymentService: Partial<PaymentService>, isAway = false) {
  const post = vi.fn(async (..._: unknown[]) => (isAway ? undefined : { parsedData: {} }));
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
  const records = () => logMessage.mock.calls.map(([{ message }]) => message).join('\n');
  return { ...store, post, records };
}

const request = (productId: string, callback?: () => void) => ({
  productId,
  licenceId: 1,
  purchaseStrategy: { type: 'SUBSCRIPTION' } as const,
  callback,
});

test('plans come with the products of the store; one without a code keeps its place', async () => {
  const loadProducts = vi.fn(async function (this: { prices: Record<string, number> }) {
    return Object.entries(this.prices).map(([id, price]) => ({ id, price }));
  });
  const { dispatch, next, state } = client({ loadProducts, prices: { sport: 5 } } as object);
  dispatch(LicenceActions.fetchRequest());
  await next(LicenceActions.fetchStoreSuccess);
  expect(loadProducts).toHaveBeenCalledWith(['sport', '']);
  expect(state().licence.data.map(({ licence }) => licence.store?.price)).toEqual([5, undefined]);
});

test('two purchases at once both reach the service', async () => {
  const subscribe = vi.fn(async (id: string) => google(id));
  const { dispatch, post, records, sent } = client({ subscribe });
  const callback = vi.fn();
  dispatch(LicenceActions.purchaseStoreRequest(request('sport', callback)));
  dispatch(LicenceActions.purchaseStoreRequest(request('films', callback)));
  await vi.waitFor(() => expect(callback).toHaveBeenCalledTimes(2));
  expect(subscribe).toHaveBeenCalledWith(
    'sport',
    '{"purchaseStrategy":{"type":"SUBSCRIPTION"},"id":1}',
  );
  expect(post.mock.calls.map(([, body]) => body)).toEqual([
    { base64EncodedReceipt: 'paid sport' },
    { base64EncodedReceipt: 'paid films' },
  ]);
  expect(records()).not.toContain('paid');
  const { type } = LicenceActions.purchaseStoreSuccess;
  expect(sent.filter((action) => action.type === type)).toHaveLength(2);
});

test.each<[string, Partial<PaymentService>, boolean]>([
  ['the receipt does not arrive', { subscribe: async () => google('sport') }, true],
  [
    'the store is none that the service knows',
    { subscribe: async () => google('sport'), availableAppStore: () => AppStore.UNKNOWN },
    false,
  ],
  [
    'an Amazon purchase names no user',
    { subscribe: async () => google('sport'), availableAppStore: () => AppStore.AMAZON },
    false,
  ],
  ['the build has no store', {}, false],
])('paid and not delivered is no success: %s', async (_, service, isAway) => {
  const { dispatch, next } = client(service, isAway);
  const callback = vi.fn();
  dispatch(LicenceActions.purchaseStoreRequest(request('sport', callback)));
  await next(LicenceActions.purchaseStoreFailure);
  expect(callback).not.toHaveBeenCalled();
});

test('earlier purchases are handed over one by one; a foreign one is passed over', async () => {
  const transactions = [google('a'), { ...google('b'), appReceipt: null }, google('c')];
  const { dispatch, next, post } = client({ restore: async () => transactions });
  dispatch(LicenceActions.restorePurchasesRequest());
  expect(await next(LicenceActions.restorePurchasesSuccess)).toBe(transactions);
  expect(post).toHaveBeenCalledTimes(2);
});
