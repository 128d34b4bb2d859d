import { expect, test, vi } from 'vitest';
import { getStore } from '../../lib/store/core/holder';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import { advanceTime, createTestDevice, switchViewer } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

const createPlan = (name: string, fields = {}) => ({
  licence: { id: name, name, type: 'STANDARD', androidIAPCodes: [name], ...fields },
});
const listOf = (...plans: object[]) => ({ parsedData: plans });

/** Creates a device whose billing store has a price for each plan. */
function createShop() {
  const device = createTestDevice();
  const withPrice = (productId: string) => ({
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
  device.billing.querySubscriptions.mockImplementation(async (ids) => ids.map(withPrice));
  const plans = () =>
    device
      .purchases()
      .licences.map(({ licence }) => [licence.name, licence.storePrice, licence.price]);
  return { ...device, plans };
}

test('the client tries seven times to connect to the billing store, and then loads the missing prices', async () => {
  const { billing, get, manager, plans, purchases } = createShop();
  get.mockResolvedValue(listOf(createPlan('cinema')));
  billing.connect.mockRejectedValue(new Error('No store'));
  await manager.fetchLicences();
  expect(plans()).toEqual([['cinema', undefined, undefined]]);
  expect(purchases()).toMatchObject({ isFetchingStoreProducts: false, isStoreUnavailable: true });
  await advanceTime(15_000);
  expect(billing.connect).toHaveBeenCalledTimes(2);
  billing.connect.mockResolvedValueOnce();
  billing.flushFailedPurchases.mockRejectedValue(new Error('Nothing to flush'));
  await advanceTime(15_000);
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);
  expect(purchases().isStoreUnavailable).toBe(false);

  // Count the attempts to connect from here: `destroy()` has to stop the retries, and a new `init()`
  // has to start all seven attempts again.
  billing.connect.mockClear();
  manager.destroy();
  await advanceTime(600_000);
  expect(billing.connect).not.toHaveBeenCalled();
  manager.init();
  await advanceTime(600_000);
  expect(billing.connect).toHaveBeenCalledTimes(7);
  manager.destroy();
  manager.init();
  manager.destroy();
  await advanceTime(600_000);
  expect(billing.connect).toHaveBeenCalledTimes(8);
});

test('prices are loading until the billing store has answered, also after all retries have failed', async () => {
  const { billing, get, manager, plans, purchases } = createShop();
  get.mockResolvedValue(listOf(createPlan('cinema')));
  billing.connect.mockRejectedValue(new Error('No store'));
  manager.init();
  await advanceTime(600_000);
  billing.connect.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
  });
  manager.fetchLicences();
  await advanceTime(4999);
  expect(purchases()).toMatchObject({ isFetchingStoreProducts: true, isStoreUnavailable: false });
  await advanceTime(1);
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);

  billing.querySubscriptions.mockRejectedValue(new Error('Gone'));
  await manager.fetchLicences();
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);
  expect(purchases().isStoreUnavailable).toBe(false);
  billing.queryProducts.mockRejectedValue(new Error('Gone'));
  await manager.fetchLicences();
  expect(plans()).toEqual([['cinema', '€ 5.99', '5.99']]);
  expect(purchases()).toMatchObject({ isFetchingStoreProducts: false, isStoreUnavailable: true });
});

test('only the latest of several loads counts, even if it is answered first', async () => {
  const { get, manager, plans, purchases } = createShop();
  await manager.init();
  const answer = (name: string, time: number) =>
    get.mockImplementationOnce(async () => {
      await new Promise((resolve) => setTimeout(resolve, time));
      return listOf(createPlan(name));
    });
  answer('Kino', 2000);
  answer('Cinema', 1000);
  manager.fetchLicences();
  manager.fetchLicences();
  await advanceTime(1000);
  expect(plans()).toEqual([['Cinema', '€ 5.99', '5.99']]);
  await advanceTime(5000);
  expect(plans()).toEqual([['Cinema', '€ 5.99', '5.99']]);
  expect(purchases()).toMatchObject({ isFetching: false, isFetchingStoreProducts: false });
});

test.each([
  ['a guest', { sub: 'somebody', gue: true }],
  ['a child', { sub: 'robin', pro: { id: 'p3', tp: 'c' } }],
] as const)('%s sees no plans and no loading indicator', async (_, claims) => {
  const { get, manager, purchases } = createShop();
  switchViewer(claims);
  await manager.fetchLicences();
  expect(get).not.toHaveBeenCalled();
  expect(purchases()).toMatchObject({ isFetching: false, isFetchingStoreProducts: false });
});

test('plans are sorted by rank without the free one, and only those without a price miss it', async () => {
  const { billing, get, manager, plans, purchases } = createShop();
  await manager.init();
  const free = createPlan('free', { type: 'FREE' });
  const campus = createPlan('campus', {
    type: 'FREE',
    rank: 3,
    androidIAPCodes: null,
    purchaseStrategy: { type: 'EXTERNALLY_ACQUIRED' },
  });
  get.mockResolvedValue(
    listOf(campus, free, createPlan('night', { rank: 2 }), createPlan('cinema', { rank: 1 })),
  );
  billing.querySubscriptions.mockRejectedValueOnce({ code: 'E_NETWORK' });
  const night = { formattedPrice: '€ 14.99', priceCurrencyCode: 'EUR' };
  billing.queryProducts.mockResolvedValue([
    {
      productId: 'night',
      platform: 'android',
      oneTimePurchaseOfferDetails: night,
      subscriptionOfferDetails: null,
    },
    { productId: 'other', oneTimePurchaseOfferDetails: null },
  ] as never);
  getStore()?.dispatch(PurchaseActions.subscribe({ id: 'night' }));
  await manager.fetchLicences();
  expect(purchases().isPurchasing).toBe(true);
  expect(plans()).toEqual([
    ['cinema', undefined, undefined],
    ['night', '€ 14.99', '14.99'],
    ['campus', undefined, undefined],
  ]);
  // Expect this flag although one price is known: the page of plans then offers to load the missing
  // prices again.
  expect(purchases().isStoreUnavailable).toBe(true);

  get.mockRejectedValue({ response: { status: 500 } });
  await manager.fetchLicences();
  expect(plans()).toHaveLength(3);
  expect(purchases()).toMatchObject({ isFetching: false, error: { response: { status: 500 } } });
});
