/*
 * Runs the row of plans in a browser page and checks it from outside, through key presses, the
 * focused key, visible texts and a log of requests. `open` loads the page, displays the given
 * plans and waits until the first one has the focus, so each test starts from there. The page
 * holds a started purchase until `finishPurchase` ends it, which lets tests look at the state in
 * between. Reading the log with `takeRequests` also empties it, so each check covers only what
 * happened since the previous one.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';
import type { LicenceEntry } from '../../../lib/store/licence/model';

/**
 * Only the type is imported here. The module itself is loaded inside the browser, by the `import`
 * in `open`.
 */
type Page = typeof import('../../../../test/pages/plans');

withTelevision();

/**
 * By default a monthly subscription that the viewer doesn't have, with a price and no family. The
 * id recurs in the name, the price and the product code, so a request for `p2` belongs to
 * `plan(2)`. `licence` is spread last: `{ storePrice: undefined }` therefore removes the price.
 */
const plan = (id: number, licence: object = {}, status = 'INACTIVE'): LicenceEntry => ({
  licence: {
    id,
    name: `Plan ${id}`,
    type: 'STANDARD',
    rank: id,
    storePrice: `$${id}`,
    androidIAPCodes: [`p${id}`],
    purchaseStrategy: { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1M' },
    ...licence,
  },
  licenceStatus: { status },
  paymentProviderInfo: { type: 'GOOGLE_IAP' },
});

interface Opening {
  isAccount?: boolean;
  isIsolated?: boolean;
  platform?: string;
  /**
   * The plans that the service returns when a press on a plan reloads them. By default, the displayed
   * plans.
   */
  currentPlans?: LicenceEntry[];
}

async function open(plans: LicenceEntry[], opening: Opening = {}) {
  const { isAccount = false, isIsolated = false, platform, currentPlans = plans } = opening;
  const device = await openModules({ isIsolated, platform });
  const { page, focus } = device;
  await page.goto(new URL('/test/pages/plans.html', page.url()).href);
  const testPage = await runInPage<Page>(page, `import('/test/pages/plans.tsx')`);
  await page.waitForSelector('[data-focus-key=HOME]');
  // `as const` makes the list a tuple, so that its spread matches the parameters of `openPlans`.
  await testPage.evaluate(({ openPlans }, args) => openPlans(...args), [
    plans,
    isAccount,
    currentPlans,
  ] as const);
  // The focus moves some time after rendering, so poll for it. A key pressed earlier could miss
  // the plan. With an empty list this would time out, so a test needs at least one plan.
  await expect.poll(focus).toBe(`LICENSES_ROW-${plans[0]?.licence.id}`);
  return {
    ...device,
    testPage,
    /** Returns what the client has requested since the previous call. */
    takeRequests: () => testPage.evaluate(({ requests }) => requests.splice(0)),
    /** Completes the pending purchase or, with an error, lets it fail. */
    finishPurchase: (error?: object) =>
      testPage.evaluate(({ purchase }, error) => purchase.finish?.(error), error),
    isLoading: () => page.getByText('Verifying Purchase').isVisible(),
  };
}

/**
 * Shares family 1 with the plans that are meant to replace it. The objects below are spread over
 * it to change who is paid.
 */
const owned = plan(2, { family: 1 }, 'ACTIVE');
const free = { paymentProviderInfo: null };
const paidElsewhere = { paymentProviderInfo: { type: 'STRIPE' } };
const singleTitle = { purchaseStrategy: { type: 'PPV' } };

// Each row has a name, the displayed plans and the expected requests. The plan to press comes
// first, because it has the focus. An upgrade names the new product before the old one.
test.each([
  ['a plan is subscribed to', [plan(1)], ['subscribe p1']],
  ['a single title is bought', [plan(1, singleTitle)], ['purchase p1']],
  ['a plan replaces another one of its family', [plan(1, { family: 1 }), owned], ['upgrade p1 p2']],
  [
    'a plan replaces one that the billing store no longer sells',
    [plan(1, { family: 1 }), plan(2, { family: 1, storePrice: undefined }, 'ACTIVE')],
    ['upgrade p1 p2'],
  ],
  [
    'a plan does not replace a free one',
    [plan(1, { family: 1 }), { ...owned, ...free }],
    ['subscribe p1'],
  ],
  [
    'a single title does not replace a plan',
    [plan(1, { family: 1, ...singleTitle }), owned],
    ['purchase p1'],
  ],
  ["the viewer's plan can't be bought again", [owned], []],
  [
    "a trial that this billing store will charge for can't be bought",
    [plan(1, {}, 'TRIAL_ACTIVE')],
    [],
  ],
  [
    'a trial that ends without a charge can be bought',
    [{ ...plan(1, {}, 'TRIAL_ACTIVE'), ...free }],
    ['subscribe p1'],
  ],
  [
    "a plan that is paid elsewhere can't be replaced",
    [plan(1, { family: 1 }), { ...owned, ...paidElsewhere }],
    [],
  ],
  [
    'a plan of another family can be bought beside one that is paid elsewhere',
    [plan(1), { ...owned, ...paidElsewhere }],
    ['subscribe p1'],
  ],
  [
    "a plan that this billing store does not sell can't be bought",
    [plan(1, { storePrice: undefined })],
    [],
  ],
])('%s', async (_, plans, requests) => {
  const { press, takeRequests } = await open(plans);
  // The second press checks that a purchase that has been started isn't started again: the
  // expected lists have one request at most.
  await press('Enter', 'Enter');
  expect(await takeRequests()).toEqual(requests);
});

// The screen shows plan 1 as not owned in each row, while the service already returns
// `currentPlans`. The outcome has to follow the latter.
test.each<[string, LicenceEntry[], string[]]>([
  ['has got the plan', [plan(1, { family: 1 }, 'ACTIVE')], ['plans']],
  [
    'pays elsewhere for another plan of its family',
    [plan(1, { family: 1 }), { ...owned, ...paidElsewhere }],
    ['plans'],
  ],
  [
    'has got another plan of its family in this billing store',
    [plan(1, { family: 1 }), owned],
    ['upgrade p1 p2'],
  ],
])(
  'a viewer who %s since the screen was opened does not pay twice',
  async (_, currentPlans, requests) => {
    const { press, focus, takeRequests, isLoading } = await open([plan(1, { family: 1 })], {
      currentPlans,
    });
    await press('Enter');
    // Each attempt empties the log, so the poll passes only if one attempt finds the whole list. A
    // single expected request can't be split between two attempts.
    await expect.poll(takeRequests).toEqual(requests);
    // The upgrade is left pending, so the focus and the overlay are checked only where no purchase
    // was started.
    if (!requests.includes('plans')) return;
    await expect.poll(focus).toBe('LICENSES_ROW-1');
    expect(await isLoading()).toBe(false);
  },
);

// A plan sold by the device's own store points to the settings of that store, one paid with Stripe
// to the website.
test.each([
  ['firetv', 'AMAZON_IAP', 'Settings of your store account'],
  ['firetv', 'STRIPE', 'Website'],
  ['xbox', 'MICROSOFT_IAP', 'Settings of your store account'],
  ['xbox', 'STRIPE', 'Website'],
])('%s says where a plan that was paid with %s is managed', async (platform, type, place) => {
  const plans = [plan(1, { family: 1 }), { ...owned, paymentProviderInfo: { type } }];
  const { page } = await open(plans, { platform });
  // `getByText` also matches a part of a text, so a name in front of "Website" doesn't matter.
  await page.getByText(place).waitFor();
});

test('a purchase leads to Home and reloads the content', async () => {
  const { press, focus, finishPurchase, takeRequests, isLoading } = await open([plan(1)]);
  await press('Enter');
  // Wait for the overlay first: `finishPurchase` does nothing while there is no purchase to
  // finish.
  await expect.poll(isLoading).toBe(true);
  await finishPurchase();
  await expect.poll(focus).toBe('HOME');
  expect(await isLoading()).toBe(false);
  // This is the first reading of the log, so it covers the whole test, including the order.
  expect(await takeRequests()).toEqual(['subscribe p1', 'titles', 'plans']);
});

test('after a failed purchase, the focus returns to the plan, also when a message is closed', async () => {
  const { press, focus, finishPurchase, isLoading, testPage } = await open([
    plan(1),
    plan(2),
    plan(3),
  ]);
  // The second of three plans is used, so that a focus that merely falls back to the first plan
  // fails the test.
  await press('ArrowRight', 'Enter');
  await finishPurchase({ code: 'E_USER_CANCELLED' });
  await expect.poll(focus).toBe('LICENSES_ROW-2');
  expect(await isLoading()).toBe(false);

  await press('Enter');
  // The failure is handed over before the message opens, so the dialog takes the focus afterwards
  // and has to give it back to the plan.
  await testPage.evaluate(async ({ purchase, showNotice }) => {
    await purchase.finish?.({ code: 'E_REFUSED' });
    showNotice('anErrorOccured');
  });
  await expect.poll(focus).toBe('DIALOG-OK');
  await press('Enter');
  await expect.poll(focus).toBe('LICENSES_ROW-2');
});

test('the loading overlay closes when another screen is opened during a purchase', async () => {
  const { press, focus, isLoading, testPage } = await open([plan(1)]);
  await press('Enter');
  await expect.poll(isLoading).toBe(true);
  // The purchase is never finished here, so leaving the screen alone has to close the overlay.
  await testPage.evaluate(({ goBack }) => goBack());
  await expect.poll(focus).toBe('HOME');
  expect(await isLoading()).toBe(false);
});

test('a plan can be bought once its price is loaded, and keeps the focus until then', async () => {
  const plans = [plan(1), plan(2)];
  // The same plans are opened without prices. `plans` itself, with prices, is displayed later.
  const { press, focus, takeRequests, page, testPage } = await open(
    plans.map(({ licence }) => plan(Number(licence.id), { storePrice: undefined })),
  );
  await testPage.evaluate(({ loadPrices }) => loadPrices());
  await press('ArrowRight', 'Enter');
  await testPage.evaluate(({ showPrices }, plans) => showPrices(plans), plans);
  // Once the price is visible, the cards have been rendered anew, and the focus check below is
  // meaningful.
  await page.getByText('$2').waitFor();
  expect(await focus()).toBe('LICENSES_ROW-2');
  // Covers the press made before the price was there, which must not be remembered and carried out
  // later.
  expect(await takeRequests()).toEqual([]);
  await press('Enter');
  expect(await takeRequests()).toEqual(['subscribe p2']);
});

test('the viewer can retry when the billing store is unavailable, and the first plan gets the focus afterwards', async () => {
  const plans = [plan(1), plan(2), plan(3)];
  const { press, focus, takeRequests, page, testPage } = await open(plans);
  await testPage.evaluate(({ failToLoadPrices }) => failToLoadPrices());
  await page.getByText("The store can't be reached").waitFor();
  await press('ArrowDown', 'Enter');
  expect(await takeRequests()).toEqual(['plans']);
  // The button "Try again" has the focus when it disappears. The row then has to choose the first
  // plan, not the one nearest to the button.
  await testPage.evaluate(({ showPrices }, plans) => showPrices(plans), plans);
  await expect.poll(focus).toBe('LICENSES_ROW-1');
});

test('several presses within 10 s restore purchases once', async () => {
  const plans = [plan(1), plan(2), plan(3)];
  const { press, focus, takeRequests, page } = await open(plans, {
    isAccount: true,
    isIsolated: true,
  });
  // Replace the page's timers before the first press, so that the pause started by it can be run
  // forward instead of waited for.
  await page.clock.install();
  await press('ArrowDown', 'ArrowRight', 'Enter', 'Enter');
  expect(await focus()).toBe('RESTORE_PURCHASE');
  expect(await takeRequests()).toEqual(['restore']);
  // Exactly the length of the pause, after which the next press counts again.
  await page.clock.runFor(10_000);
  await press('Enter');
  expect(await takeRequests()).toEqual(['restore']);
});
