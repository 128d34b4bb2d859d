import { expect, test, vi } from 'vitest';
import { getStore } from '../../lib/store/core/holder';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import { enter, pass, setForTest } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

const plan = (name: string, fields = {}) => ({
  licence: { id: name, name, type: 'STANDARD', androidIAPCodes: [name], ...fields },
});
const listOf = (...plans: object[]) => ({ parsedData: plans });

/** A set whose store knows prices. */
function shop() {
  const set = setForTest();
  const priced = (productId: string) => ({
    productId,
    platform: 'android',
    subscriptionOfferDetails: [
      {
        pricingPhases: {
          pricingPhaseList: [{ formattedPrice: '€ 5.99', priceCurrencyCode: 'EUR' }],
        },
      },
    ],
  });
  set.billing.querySubscriptions.mockImplementation(async (ids) => ids.map(priced));
  const plans = () =>
    set
      .purchases()
      .licences.map(({ licence }) => [licence.name, licence.storePrice, licence.price]);
  return { ...set, plans };
}

test('a store that comes late is tried seven times, and gives plans their prices then', async () => {
  const { billing, get, manager, plans, purchases } = shop();
  get.mockResolvedValue(listOf(plan('cinema')));
  billing.connect.mockRejectedValue(new Error('No store'));
  await manager.fetchLicences();
  expect(plans()).toEqual([['cinema', undefined, undefined]]);
  expect(purchases()).toMatchObject({ isFetchingStoreProducts: false, isStoreAway: true });
  await pass(15_000);
  expect(billing.connect).toHaveBeenCalledTimes(2);
  billing.connect.mockResolvedValueOnce();
  billing.flushFailedPurchases.mockRejectedValue(new Error('Nothing to flush'));
  await pass(15_000);
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);
  expect(purchases().isStoreAway).toBe(false);

  // Whoever has left is not connected behind their back, and a new start tries as often.
  billing.connect.mockClear();
  manager.destroy();
  await pass(600_000);
  expect(billing.connect).not.toHaveBeenCalled();
  manager.init();
  await pass(600_000);
  expect(billing.connect).toHaveBeenCalledTimes(7);
  manager.destroy();
  manager.init();
  manager.destroy();
  await pass(600_000);
  expect(billing.connect).toHaveBeenCalledTimes(8);
});

test('prices are on their way until the store has answered, also where it was given up before', async () => {
  const { billing, get, manager, plans, purchases } = shop();
  get.mockResolvedValue(listOf(plan('cinema')));
  billing.connect.mockRejectedValue(new Error('No store'));
  manager.init();
  await pass(600_000);
  billing.connect.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
  });
  manager.fetchLicences();
  await pass(4999);
  expect(purchases()).toMatchObject({ isFetchingStoreProducts: true, isStoreAway: false });
  await pass(1);
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);

  billing.querySubscriptions.mockRejectedValue(new Error('Gone'));
  await manager.fetchLicences();
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);
  expect(purchases().isStoreAway).toBe(false);
  billing.queryProducts.mockRejectedValue(new Error('Gone'));
  await manager.fetchLicences();
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);
  expect(purchases()).toMatchObject({ isFetchingStoreProducts: false, isStoreAway: true });
});

test('of several loads the last one counts, whenever it is answered', async () => {
  const { get, manager, plans, purchases } = shop();
  await manager.init();
  const answer = (name: string, time: number) =>
    get.mockImplementationOnce(async () => {
      await new Promise((resolve) => setTimeout(resolve, time));
      return listOf(plan(name));
    });
  answer('Kino', 2000);
  answer('Cinema', 1000);
  manager.fetchLicences();
  manager.fetchLicences();
  await pass(1000);
  expect(plans()).toEqual([['Cinema', '€ 5.99', '5.99']]);
  await pass(5000);
  expect(plans()).toEqual([['Cinema', '€ 5.99', '5.99']]);
  expect(purchases()).toMatchObject({ isFetching: false, isFetchingStoreProducts: false });
});

test.each([
  ['a guest', { sub: 'somebody', gue: true }],
  ['a child', { sub: 'robin', pro: { id: 'p3', tp: 'c' } }],
] as const)('%s is shown no plans, and kept waiting for none', async (_, claims) => {
  const { get, manager, purchases } = shop();
  enter(claims);
  await manager.fetchLicences();
  expect(get).not.toHaveBeenCalled();
  expect(purchases()).toMatchObject({ isFetching: false, isFetchingStoreProducts: false });
});

test('plans stand by rank, without the free one; what the store cannot say costs only itself', async () => {
  const { billing, get, manager, plans, purchases } = shop();
  await manager.init();
  const free = plan('free', { type: 'FREE' });
  const campus = plan('campus', {
    type: 'FREE',
    rank: 3,
    androidIAPCodes: null,
    purchaseStrategy: { type: 'EXTERNALLY_ACQUIRED' },
  });
  get.mockResolvedValue(
    listOf(campus, free, plan('night', { rank: 2 }), plan('cinema', { rank: 1 })),
  );
  billing.querySubscriptions.mockRejectedValueOnce({ code: 'E_NETWORK' });
  const night = { formattedPrice: '€ 14.99', priceCurrencyCode: 'EUR' };
  billing.queryProducts.mockResolvedValue([
    { productId: 'night', oneTimePurchaseOfferDetails: night },
  ] as never);
  getStore()?.dispatch(PurchaseActions.subscribe({ id: 'night' }));
  await manager.fetchLicences();
  expect(purchases().isPurchasing).toBe(true);
  expect(plans()).toEqual([
    ['cinema', undefined, undefined],
    ['night', '€ 14.99', '14.99'],
    ['campus', undefined, undefined],
  ]);
  // They can be asked for again.
  expect(purchases().isStoreAway).toBe(true);

  get.mockRejectedValue({ response: { status: 500 } });
  await manager.fetchLicences();
  expect(plans()).toHaveLength(3);
  expect(purchases()).toMatchObject({ isFetching: false, error: { response: { status: 500 } } });
});
