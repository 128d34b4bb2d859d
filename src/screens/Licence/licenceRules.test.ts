import { beforeEach, describe, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import type { LicenceEntry } from '../../lib/store/licence/model';

beforeEach(() => vi.resetModules());

/** The rules as they are on one kind of set. */
async function rulesOn(PLATFORM = 'androidtv') {
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM }));
  return import('./licenceRules');
}

let count = 0;
/** A plan that Google's store sells, unless it is told otherwise. */
const plan = (
  licence: Partial<LicenceEntry['licence']> = {},
  status = 'INACTIVE',
  provider?: string | null,
): LicenceEntry => {
  const id = ++count;
  return {
    licence: { id, type: 'STANDARD', storePrice: '$1', androidIAPCodes: [`p${id}`], ...licence },
    licenceStatus: { status },
    paymentProviderInfo: provider ? { type: provider } : (provider as null | undefined),
  };
};

test('plans that the viewer has come first, and free ones not at all', async () => {
  const { sortLicences } = await rulesOn();
  const [a, b, c, d] = [
    plan(),
    plan({}, 'ACTIVE'),
    plan({ type: 'FREE' }, 'ACTIVE'),
    plan({}, 'ACTIVE'),
  ];
  expect(sortLicences([a, b, c, d])).toEqual([b, d, a]);
});

test('an Xbox lists what its store sells, and has no price for anything else', async () => {
  const { sortLicences, shownPriceOf } = await rulesOn('xbox');
  const sold = plan({ microsoftIAPCodes: ['x'] });
  const plans = [plan(), plan({ microsoftIAPCodes: [] }), sold];
  expect(sortLicences(plans)).toEqual([sold]);
  expect(plans.map(shownPriceOf)).toEqual([undefined, undefined, '$1']);
});

test.each([
  [['GOOGLE_IAP', 'APPLE_IAP'], 'androidTvApplication'],
  [['APPLE_IAP', 'AMAZON_IAP'], 'amazonFireTvApplication'],
  [['STRIPE', 'APPLE_IAP'], 'tvosOrIosApplication'],
  [[null], 'website'],
  [['MICROSOFT_IAP'], undefined],
  [[], 'androidTvApplication'],
])('who has paid with %j besides a trial on Google reads "%s"', async (providers, origin) => {
  const { activeLicenceOrigin } = await rulesOn();
  const trial = plan({}, 'TRIAL_ACTIVE', 'GOOGLE_IAP');
  const held = providers.map((provider) => plan({}, 'ACTIVE', provider));
  expect(activeLicenceOrigin([trial, ...held])).toBe(origin);
});

test.each([
  ['androidtv', ['GOOGLE_IAP']],
  ['firetv', ['AMAZON_IAP']],
  ['tvos', ['APPLE_IAP']],
  ['tizen', ['STRIPE']],
  ['xbox', ['MICROSOFT_IAP', 'STRIPE']],
])('%s manages what was paid with %j', async (platform, own) => {
  const { canManagePurchases } = await rulesOn(platform);
  const providers = ['APPLE_IAP', 'GOOGLE_IAP', 'AMAZON_IAP', 'MICROSOFT_IAP', 'STRIPE', undefined];
  const canManage = (provider?: string) => canManagePurchases([plan({}, 'TRIAL_ACTIVE', provider)]);
  expect(providers.filter(canManage)).toEqual(own);
  // Nobody pays for these.
  expect(canManagePurchases([plan({}, 'ACTIVE', null), plan({}, 'EXPIRED', 'ROKU_IAP')])).toBe(
    true,
  );
});

test.each([
  ['androidtv', 'GOOGLE_IAP', true],
  ['tvos', 'APPLE_IAP', true],
  ['tizen', 'STRIPE', true],
  ['firetv', 'AMAZON_IAP', false],
  ['xbox', 'MICROSOFT_IAP', false],
  ['xbox', 'STRIPE', false],
])('whether %s sells a larger plan to somebody who pays with %s: %s', async (...given) => {
  const [platform, provider, isSold] = given;
  const { canBeBought } = await rulesOn(platform);
  const held = plan({ family: 1 }, 'ACTIVE', provider);
  const larger = plan({ family: 1 });
  expect(canBeBought(larger, [held, larger])).toBe(isSold);
  expect(canBeBought(plan({ family: 2 }), [held, larger])).toBe(true);
});

describe('what a press on a plan does', () => {
  const family = (rank: number) => ({ family: 1, rank });
  test.each<[string, LicenceEntry, LicenceEntry[], string]>([
    ['one that is held', plan({}, 'ACTIVE'), [], 'active'],
    ['the first of a family', plan(family(1)), [plan(family(2))], 'selectAPlan'],
    ['more than is held', plan(family(3)), [plan(family(2), 'ACTIVE')], 'licenceUpgrade'],
    ['less than is held', plan(family(1)), [plan(family(2), 'ACTIVE')], 'licenceDowngrade'],
    [
      'more than a trial that this store will charge',
      plan(family(3)),
      [plan(family(2), 'TRIAL_ACTIVE', 'GOOGLE_IAP')],
      'licenceUpgrade',
    ],
    [
      'more than a trial that ends by itself',
      plan(family(3)),
      [plan(family(2), 'TRIAL_ACTIVE', null)],
      'selectAPlan',
    ],
    [
      'beside others of no family',
      plan({ family: -1 }),
      [plan({ family: -1 }, 'ACTIVE')],
      'selectAPlan',
    ],
    ['beside others without a word of a family', plan(), [plan({}, 'ACTIVE')], 'selectAPlan'],
  ])('%s', async (_, pressed, others, label) => {
    const { getLicenceItemPurchaseLabel } = await rulesOn();
    expect(getLicenceItemPurchaseLabel(pressed, [pressed, ...others])).toBe(label);
  });
});

test.each([
  ['androidtv', 'google'],
  ['firetv', 'amazon'],
  ['tvos', 'apple'],
  ['tizen', undefined],
])('the store of %s knows the plan as "%s", while it has a price there', async (platform, code) => {
  const { getProductIdForLicence } = await rulesOn(platform);
  const codes = { androidIAPCodes: ['google'], amazonIAPCodes: ['amazon'], iOSIAPCodes: ['apple'] };
  expect(getProductIdForLicence(plan(codes))).toBe(code);
  expect(getProductIdForLicence(plan({ ...codes, storePrice: '' }))).toBeUndefined();
});

test.each([
  [
    'the amount of where the viewer is',
    [{ default: true }, { local: true, amount: 1000 }],
    '€10.00',
  ],
  ['else the usual one', [{}, { default: true, amount: 999 }], '€9.99'],
  ['whole numbers stay whole', [{ default: true, amount: 5, scale: 0 }], '€5'],
  ['else none', [{}], '$1'],
])('the browser of a set shows %s', async (_, amounts, price) => {
  const { shownPriceOf } = await rulesOn('tizen');
  const base = { amount: 1, scale: 2, currency: 'EUR', sku: '' };
  expect(shownPriceOf(plan({ amounts: amounts.map((amount) => ({ ...base, ...amount })) }))).toBe(
    price,
  );
});
