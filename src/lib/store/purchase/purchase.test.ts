/*
 * Tests how the offers of the billing stores become price phases, and how the purchase reducer
 * handles plans, prices, pending purchases and restores. The first two tests call
 * `getSubscriptionDetails` directly. The others use a store without workflows, so they dispatch
 * the responses themselves.
 */
import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../../platform/storeBilling';
import type { LicenceEntry } from '../licence/model';
import { storeForTest } from '../testing';
import { PurchaseActions } from './actions';
import { purchaseReducer } from './reducer';
import { getSubscriptionDetails } from './storeProducts';

/**
 * Without codes, as in `plan(3, 3)`, the list is empty and no store product can match the plan.
 */
const plan = (id: number, rank: number, ...androidIAPCodes: string[]): LicenceEntry => ({
  licence: { id, rank, androidIAPCodes },
});
/**
 * The default id equals the code in `plan(1, 1, 'sport')`, which links this product to that plan.
 */
const product = (fields: Partial<StoreProduct>): StoreProduct => ({
  productId: 'sport',
  ...fields,
});
const phase = (formattedPrice: string, billingPeriod: string) => ({
  billingCycleCount: 1,
  billingPeriod,
  formattedPrice,
  priceCurrencyCode: 'EUR',
});

// Each row has a title, the product's fields and the expected phases, where undefined means that
// there is no introductory offer to show. The stores describe a free period differently: Google
// lists phases, Amazon has words in a JSON string (`Quarterly` becomes `P3M`), and Apple has a
// unit and a count (7 times `DAY` becomes `P1D` with 7 cycles). A free phase has the price
// `freePrice` instead of the store's text.
test.each<[string, Partial<StoreProduct>, unknown]>([
  [
    'Google: a free week, then a monthly price',
    {
      platform: 'android',
      subscriptionOfferDetails: [
        { offerId: null, pricingPhases: { pricingPhaseList: [phase('€5', 'P1M')] } },
        {
          offerId: 'trial',
          pricingPhases: { pricingPhaseList: [phase('Free', 'P1W'), phase('€5', 'P1M')] },
        },
      ],
    },
    [
      { price: 'freePrice', billingPeriod: 'P1W', billingCycleCount: 1, currencyCode: 'EUR' },
      { price: '€5', billingPeriod: 'P1M', billingCycleCount: 1, currencyCode: 'EUR' },
    ],
  ],
  ['Google: the base plan alone', { platform: 'android', subscriptionOfferDetails: [] }, undefined],
  [
    'Amazon: a free week, then a price each quarter',
    {
      platform: 'amazon',
      localizedPrice: '€9',
      originalJson: '{"freeTrialPeriod":"Weekly","subscriptionPeriod":"Quarterly"}',
    },
    [
      { price: 'freePrice', billingPeriod: 'P1W' },
      { price: '€9', billingPeriod: 'P3M' },
    ],
  ],
  [
    'Apple: free days, then a monthly price',
    {
      platform: 'ios',
      localizedPrice: '€5',
      introductoryPricePaymentModeIOS: 'FREETRIAL',
      introductoryPriceNumberOfPeriodsIOS: 7,
      introductoryPriceSubscriptionPeriodIOS: 'DAY',
      subscriptionPeriodUnitIOS: 'MONTH',
    },
    [
      { price: 'freePrice', billingPeriod: 'P1D', billingCycleCount: 7 },
      { price: '€5', billingPeriod: 'P1M' },
    ],
  ],
  ['Apple: paid from the start', { platform: 'ios' }, undefined],
])('%s', (_, fields, phases) => {
  const details = getSubscriptionDetails(product(fields));
  // `toMatchObject` ignores additional fields of a phase, but the number of phases must be the
  // same.
  if (phases) expect(details).toMatchObject(phases as object);
  else expect(details).toBeUndefined();
});

// Whether a phase is free has to be found from its formatted price, in different languages and
// digits. A word without digits counts as free, and so does an amount with only zeros. One other
// digit makes it a paid phase: `১০.০০৳` starts with a one, and `0,99 €` has nines. An empty text
// isn't free.
test.each([
  ['Free', true],
  ['Kostenlos', true],
  ['Gratuit', true],
  ['無料', true],
  ['مجانًا', true],
  ['0,00 €', true],
  ['CHF 0.00', true],
  ['₩0', true],
  ['٠٫٠٠ ر.س.', true],
  ['০.০০৳', true],
  ['0,99 €', false],
  ['¥100', false],
  ['٠٫٥٠ ر.س.', false],
  ['১০.০০৳', false],
  ['฿๕๐', false],
  ['', false],
])('Google: a first month for "%s" is free: %s', (firstPrice, isFree) => {
  const regular = phase('€5', 'P1M');
  // Gives two offers: the first is the base plan with only the regular phase, the second puts the
  // tested price before it.
  const offers = [[regular], [phase(firstPrice, 'P1M'), regular]].map(
    (pricingPhaseList, index) => ({
      offerId: index ? 'first-month' : undefined,
      pricingPhases: { pricingPhaseList },
    }),
  );
  const fields = { platform: 'android', subscriptionOfferDetails: offers };
  // For a paid first month there are no details, so `prices` is undefined too.
  const prices = getSubscriptionDetails(product(fields))?.map(({ price }) => price);
  // If the first month costs something, the client sells the base plan.
  expect(prices).toEqual(isFree ? ['freePrice', '€5'] : undefined);
});

test('plans are sorted by rank, with the prices of the billing store and the pending purchase', () => {
  const { dispatch, state } = storeForTest({ reducers: { purchase: purchaseReducer } });
  const licences = () => state().purchase.licences;
  // The plans are out of order, so the test fails if the reducer doesn't sort them. Only plan 1
  // has a product code.
  const plans = [plan(3, 3), plan(1, 1, 'sport'), plan(2, 2)];
  dispatch(PurchaseActions.fetchLicencesSuccess(plans));
  expect(licences().map(({ licence }) => licence.id)).toEqual([1, 2, 3]);

  const products = [product({ localizedPrice: '€5', currency: 'EUR' })];
  dispatch(PurchaseActions.fetchStoreProductsSuccess({ licences: licences(), products }));
  // Load the plans again: their prices must stay.
  dispatch(PurchaseActions.fetchLicencesSuccess(plans));
  // The reloaded plans contain no price, so the reducer must take it over from the earlier entry.
  // Plans 2 and 3 never had one.
  expect(licences().map(({ licence }) => licence.storePrice)).toEqual(['€5', undefined, undefined]);

  dispatch(PurchaseActions.subscribe({ id: 2 }));
  // After sorting, plan 2 is the second entry, so only the second value is true.
  expect(licences().map((entry) => entry.isBeingPurchased)).toEqual([false, true, false]);
  dispatch(PurchaseActions.updateLicenceFailure());
  expect(licences().some((entry) => entry.isBeingPurchased)).toBe(false);
  // The failure was dispatched without details, but the state still has an error object.
  expect(state().purchase).toMatchObject({ isPurchasing: false, error: {} });
});

test('purchases can be restored again after half a minute', () => {
  // Stops the clock at 1000 ms so that the time is exact: 1000 + 30,000 = 31,000.
  vi.useFakeTimers({ now: 1000 });
  const { dispatch, state } = storeForTest({ reducers: { purchase: purchaseReducer } });
  dispatch(PurchaseActions.fetchRestoreRequest());
  expect(state().purchase).toMatchObject({ restoreNextAvailableTime: 31_000, isRestoring: true });
  dispatch(PurchaseActions.fetchRestoreFailure('restore_empty'));
  // The failure ends the restore and keeps its code for display.
  expect(state().purchase).toMatchObject({ restoreError: 'restore_empty', isRestoring: false });
  vi.useRealTimers();
});
