/*
 * Checks which plans are listed, priced, labelled and sold on different platforms. The tests get
 * the rules from `loadRules`, which first sets the platform and then imports the module, because
 * platform checks such as `isXbox` are plain imported values rather than calls. `createPlan`
 * supplies the plans, numbered by a counter that all tests share.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import type { LicenceEntry } from '../../lib/store/licence/model';

// Without this reset, the dynamic import would return the module cached by an earlier test, with
// that test's platform.
beforeEach(() => vi.resetModules());

/** Loads the module with the rules for plans, as it is built for this platform. */
async function loadRules(PLATFORM = 'androidtv') {
  // `doMock` isn't hoisted like `mock`, so the factory can use the parameter. It only affects
  // later imports and therefore has to come before the import of the rules.
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM }));
  return import('./licenceRules');
}

/**
 * Never reset, so that plans created while the `test.each` tables are built don't share an id with
 * those created inside tests.
 */
let count = 0;
/** Creates a plan. By default, the viewer doesn't have it, and Google's billing store sells it. */
const createPlan = (
  licence: Partial<LicenceEntry['licence']> = {},
  status = 'INACTIVE',
  provider?: string | null,
): LicenceEntry => {
  const id = ++count;
  // The provider has three cases. A name becomes `{ type }`; null stays null, which
  // `findActiveLicence` takes as "not charged"; if omitted, the field is undefined, which counts
  // as charged by an unknown provider.
  return {
    licence: { id, type: 'STANDARD', storePrice: '$1', androidIAPCodes: [`p${id}`], ...licence },
    licenceStatus: { status },
    paymentProviderInfo: provider ? { type: provider } : (provider as null | undefined),
  };
};

test('active plans come first, and free ones are left out', async () => {
  const { sortLicences } = await loadRules();
  const [a, b, c, d] = [
    createPlan(),
    createPlan({}, 'ACTIVE'),
    createPlan({ type: 'FREE' }, 'ACTIVE'),
    createPlan({}, 'ACTIVE'),
  ];
  // `b` and `d` keep their order, because both groups are filtered from the same list. `c` is
  // missing although it's active, because it's free.
  expect(sortLicences([a, b, c, d])).toEqual([b, d, a]);
});

test('Xbox lists and prices only plans that its billing store sells', async () => {
  const { sortLicences, getDisplayedPrice } = await loadRules('xbox');
  const sold = createPlan({ microsoftIAPCodes: ['x'] });
  const plans = [createPlan(), createPlan({ microsoftIAPCodes: [] }), sold];
  expect(sortLicences(plans)).toEqual([sold]);
  // A missing list of product ids and an empty one both count as not sold. The third plan has no
  // `amounts`, so its price falls back to `storePrice`.
  expect(plans.map(getDisplayedPrice)).toEqual([undefined, undefined, '$1']);
});

// If there are several providers, Google wins over Amazon, and Amazon over Apple, whatever their
// order in the list. Null leads to "website", as Stripe alone would.
test.each([
  [['GOOGLE_IAP', 'APPLE_IAP'], 'androidTvApplication'],
  [['APPLE_IAP', 'AMAZON_IAP'], 'amazonFireTvApplication'],
  [['STRIPE', 'APPLE_IAP'], 'tvosOrIosApplication'],
  [[null], 'website'],
  [['MICROSOFT_IAP'], undefined],
  [[], 'androidTvApplication'],
])(
  'with plans paid by %j and a trial from Google, the place of purchase is "%s"',
  async (providers, origin) => {
    const { activeLicenceOrigin } = await loadRules();
    const trial = createPlan({}, 'TRIAL_ACTIVE', 'GOOGLE_IAP');
    const owned = providers.map((provider) => createPlan({}, 'ACTIVE', provider));
    // The trial is there in each row, but only the last one, without active plans, takes its
    // answer from it.
    expect(activeLicenceOrigin([trial, ...owned])).toBe(origin);
  },
);

test.each([
  ['androidtv', ['GOOGLE_IAP']],
  ['firetv', ['AMAZON_IAP']],
  ['tvos', ['APPLE_IAP']],
  ['tizen', ['STRIPE']],
  ['xbox', ['MICROSOFT_IAP', 'STRIPE']],
])('on %s, the viewer can manage plans paid with %j', async (platform, own) => {
  const { canManagePurchases } = await loadRules(platform);
  const providers = ['APPLE_IAP', 'GOOGLE_IAP', 'AMAZON_IAP', 'MICROSOFT_IAP', 'STRIPE', undefined];
  const canManage = (provider?: string) =>
    canManagePurchases([createPlan({}, 'TRIAL_ACTIVE', provider)]);
  // The trial has to count as charged here. Otherwise `every` would run on an empty list and
  // return true for all six providers. The undefined provider is never manageable.
  expect(providers.filter(canManage)).toEqual(own);
  // Plans that the viewer isn't charged for don't matter: the first one is free, the second has
  // expired.
  expect(
    canManagePurchases([createPlan({}, 'ACTIVE', null), createPlan({}, 'EXPIRED', 'ROKU_IAP')]),
  ).toBe(true);
});

// Fire TV and Xbox can manage these plans, as the test above shows, but can't replace them. The
// viewer would pay for both, so the purchase is refused.
test.each([
  ['androidtv', 'GOOGLE_IAP', true],
  ['tvos', 'APPLE_IAP', true],
  ['tizen', 'STRIPE', true],
  ['firetv', 'AMAZON_IAP', false],
  ['xbox', 'MICROSOFT_IAP', false],
  ['xbox', 'STRIPE', false],
])('on %s, a viewer who pays with %s can buy a plan of the same family: %s', async (...given) => {
  const [platform, provider, isSold] = given;
  const { canBeBought } = await loadRules(platform);
  const owned = createPlan({ family: 1 }, 'ACTIVE', provider);
  const higher = createPlan({ family: 1 });
  expect(canBeBought(higher, [owned, higher])).toBe(isSold);
  expect(canBeBought(createPlan({ family: 2 }), [owned, higher])).toBe(true);
});

test('after a purchase, plans that may unlock the same titles are not for sale until the service responds with it', async () => {
  const { canBeBought } = await loadRules();
  const subscription = { family: 1, purchaseStrategy: { type: 'SUBSCRIPTION' } } as const;
  const [bought, other, sameFamily, unrelated] = [
    createPlan(subscription),
    createPlan(),
    createPlan(subscription),
    createPlan(),
  ];
  const idsOf = (...entries: LicenceEntry[]) => entries.map(({ licence }) => licence.id);
  /** Returns which plans can be bought if the service sends this status for the bought one. */
  const getForSale = (status: string, provider?: string, listedAt?: number) => {
    const entry = {
      ...bought,
      licenceStatus: { status },
      paymentProviderInfo: provider ? { type: provider } : null,
      isNewPurchase: true,
      listedAt,
    };
    // `as const` makes this tuple readonly, so the calls below copy it into the mutable array that
    // `canBeBought` takes.
    const all = [entry, other, sameFamily, unrelated] as const;
    // The title's plans always include the one to buy. `sameTitle` adds the new purchase to them;
    // `sameFamily` doesn't, so there only the shared family can block the sale.
    const forTitle = (one: LicenceEntry, ...titlePlans: LicenceEntry[]) =>
      canBeBought(one, [...all], idsOf(one, ...titlePlans));
    return {
      again: canBeBought(entry, [...all]),
      inAccount: canBeBought(unrelated, [...all]),
      sameTitle: forTitle(other, entry),
      sameFamily: forTitle(sameFamily),
      otherTitle: forTitle(unrelated),
    };
  };
  const none = { again: false, inAccount: false, sameTitle: false, sameFamily: false };
  const everything = {
    ...{ again: true, inAccount: true, sameTitle: true, sameFamily: true, otherTitle: true },
  };
  const outdated = { ...none, otherTitle: true };
  // Without a provider, even a running trial doesn't confirm the purchase.
  for (const status of ['INACTIVE', 'EXPIRED', 'TRIAL_ACTIVE']) {
    expect(getForSale(status)).toEqual(outdated);
  }
  // A listing from 5 seconds ago is still too fresh to rule the purchase out. After 20 seconds,
  // the plan is no longer awaited and can even be bought again.
  expect(getForSale('INACTIVE', undefined, Date.now() - 5000)).toEqual(outdated);
  expect(getForSale('INACTIVE', undefined, Date.now() - 20_000)).toEqual(everything);
  for (const status of ['ACTIVE', 'TRIAL_ACTIVE']) {
    // The purchase is confirmed, so the account no longer waits for it. For a title that it
    // unlocks, the wait goes on until the title is unlocked, so `sameTitle` stays false.
    expect(getForSale(status, 'GOOGLE_IAP')).toEqual({
      ...everything,
      again: false,
      sameTitle: false,
    });
  }
});

describe('the button label of', () => {
  const family = (rank: number) => ({ family: 1, rank });
  test.each<[string, LicenceEntry, LicenceEntry[], string]>([
    ['the active plan', createPlan({}, 'ACTIVE'), [], 'active'],
    ['the first plan of a family', createPlan(family(1)), [createPlan(family(2))], 'selectAPlan'],
    [
      'a higher plan than the active one',
      createPlan(family(3)),
      [createPlan(family(2), 'ACTIVE')],
      'licenceUpgrade',
    ],
    [
      'a lower plan than the active one',
      createPlan(family(1)),
      [createPlan(family(2), 'ACTIVE')],
      'licenceDowngrade',
    ],
    [
      'a higher plan than a trial that this billing store will charge for',
      createPlan(family(3)),
      [createPlan(family(2), 'TRIAL_ACTIVE', 'GOOGLE_IAP')],
      'licenceUpgrade',
    ],
    [
      'a higher plan than a trial that ends without a charge',
      createPlan(family(3)),
      [createPlan(family(2), 'TRIAL_ACTIVE', null)],
      'selectAPlan',
    ],
    [
      'a plan without a family, beside an active one',
      createPlan({ family: -1 }),
      [createPlan({ family: -1 }, 'ACTIVE')],
      'selectAPlan',
    ],
    [
      'a plan without the field `family`, beside an active one',
      createPlan(),
      [createPlan({}, 'ACTIVE')],
      'selectAPlan',
    ],
  ])('%s', async (_, pressed, others, label) => {
    const { getLicenceItemPurchaseLabel } = await loadRules();
    // The pressed plan is part of the list, as in the app, but doesn't count as held unless it's
    // active. With ranks 3 and 2, no held plan is higher, which makes it an upgrade.
    expect(getLicenceItemPurchaseLabel(pressed, [pressed, ...others])).toBe(label);
  });
});

test.each([
  ['androidtv', 'google'],
  ['firetv', 'amazon'],
  ['tvos', 'apple'],
  ['tizen', undefined],
])('on %s, the product id of a plan is "%s" if it has a price there', async (platform, code) => {
  const { getProductIdForLicence } = await loadRules(platform);
  // The plan has a code for three stores, so the result depends on the platform alone.
  const codes = { androidIAPCodes: ['google'], amazonIAPCodes: ['amazon'], iOSIAPCodes: ['apple'] };
  expect(getProductIdForLicence(createPlan(codes))).toBe(code);
  expect(getProductIdForLicence(createPlan({ ...codes, storePrice: '' }))).toBeUndefined();
});

test.each([
  ['the local price', [{ default: true }, { local: true, amount: 1000 }], '€10.00'],
  ['the default price if there is no local one', [{}, { default: true, amount: 999 }], '€9.99'],
  ['no decimals if the currency has none', [{ default: true, amount: 5, scale: 0 }], '€5'],
  ["the billing store's price if the service has none", [{}], '$1'],
])('a device with a browser displays %s', async (_, amounts, price) => {
  const { getDisplayedPrice } = await loadRules('tizen');
  // An amount that is picked wrongly shows up as €0.01: in the first row, that would be the
  // default one, although it comes first in the list.
  const base = { amount: 1, scale: 2, currency: 'EUR', sku: '' };
  expect(
    getDisplayedPrice(createPlan({ amounts: amounts.map((amount) => ({ ...base, ...amount })) })),
  ).toBe(price);
});
