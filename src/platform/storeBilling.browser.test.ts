import { expect, onTestFinished, test } from 'vitest';
import { startDemo } from '../../demo/server';
import { completePayments, storeOverridesOf } from '../../demo/store/customers';
import { findSale } from '../../demo/store/receipts';
import { answerPurchaseDialog } from '../../test/billingStore';
import { openModules, withTelevision } from '../../test/television';
import type { StoreError, StorePurchase } from './storeBilling';

withTelevision();

const codeOf = (name: string) => `ktx.corvane.${name}`;

/** Opens a page on a device with a billing store. The button of a plan has the focus. */
async function openStore({ platform = 'androidtv', isIsolated = false } = {}) {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const device = await openModules({ platform, isIsolated });
  const { page, load } = device;
  if (isIsolated) await page.clock.install();
  await page.route('**/store/**', (route) => {
    const { pathname, search } = new URL(route.request().url());
    return route.continue({ url: `${demo.address}${pathname}${search}` });
  });
  await page.setContent('<button data-focus-key="plan">Plan</button>');
  await page.focus('button');
  const remote = await load<typeof import('./remote')>('platform/remote');
  await remote.evaluate(({ connectRemote }) => connectRemote());

  const billing = await load<typeof import('./storeBilling')>('platform/storeBilling');
  const reports = await billing.evaluateHandle(async ({ storeBilling }) => {
    const reports: (StorePurchase | StoreError)[] = [];
    storeBilling.onPurchaseUpdate((purchase) => reports.push(purchase));
    storeBilling.onPurchaseError(({ code, debugMessage }) => reports.push({ code, debugMessage }));
    await storeBilling.connect();
    return reports;
  });
  return {
    ...device,
    demo,
    billing,
    /** Returns the purchases and errors that were reported since the previous call. */
    reports: () => reports.evaluate((reports) => reports.splice(0)),
    /**
     * Orders a product. For a subscription, the last offer is chosen. Returns the error code if the
     * order fails.
     */
    order: (name: string) =>
      billing.evaluate(async ({ storeBilling }, productId) => {
        const [subscription] = await storeBilling.querySubscriptions([productId]);
        const { offerToken } = subscription?.subscriptionOfferDetails?.at(-1) ?? {};
        const ordered = subscription
          ? storeBilling.requestSubscription({ productId, offerToken })
          : storeBilling.requestPurchase(productId);
        return ordered.then(
          () => undefined,
          ({ code }) => code as string,
        );
      }, codeOf(name)),
  };
}

test.each([
  ['androidtv', 'google', (receipt: string) => JSON.parse(receipt).purchaseToken],
  ['firetv', 'amazon', (receipt: string) => JSON.parse(receipt).receiptId],
  ['tvos', 'apple', (receipt: string) => receipt],
] as const)(
  'the store of %s displays the prices, and sells a product only once',
  async (...given) => {
    const [platform, store, proofIn] = given;
    const device = await openStore({ platform });
    const { page, demo, billing, order, reports } = device;
    const bought = order('cinema');
    const dialog = await page.waitForSelector('dialog');
    const texts = await dialog.evaluate((dialog) =>
      [...dialog.querySelectorAll('h2, dt, dd')].map(({ textContent }) => textContent),
    );
    expect(texts).toEqual(['Cinema', 'Today', 'Free', expect.any(String), '$5.99 a month']);
    await answerPurchaseDialog(device, 'buy');
    expect(await bought).toBeUndefined();

    const reported = await reports();
    expect(reported).toMatchObject([{ productId: codeOf('cinema') }]);
    const [{ transactionReceipt = '' }] = reported as [StorePurchase];
    expect(findSale(demo.world, store, proofIn(transactionReceipt))).toMatchObject({
      productId: codeOf('cinema'),
      isFinished: false,
    });
    const finished = await billing.evaluate(async ({ storeBilling }) => {
      const purchases = await storeBilling.listAvailablePurchases();
      for (const purchase of purchases) await storeBilling.finishTransaction(purchase);
      return purchases;
    });
    expect(finished).toEqual(reported);
    expect(findSale(demo.world, store, proofIn(transactionReceipt))?.isFinished).toBe(true);

    expect(await order('cinema')).toBe('E_REFUSED');
    expect(await reports()).toEqual([{ code: 'E_REFUSED', debugMessage: 'You already have this' }]);
  },
);

test('a viewer who cancels has bought nothing, and the focus returns to the plan', async () => {
  const device = await openStore();
  const { page, load, press, focus, order, reports } = device;
  const cancelled = [{ code: 'E_USER_CANCELLED' }];
  const first = order('arena');
  await answerPurchaseDialog(device, 'cancel');
  expect(await first).toBe('E_USER_CANCELLED');
  expect(await reports()).toEqual(cancelled);

  const second = order('fightnightpass');
  await page.waitForSelector('dialog');
  // Show and dismiss an alert, as when the viewer is signed out. This must not close the dialog of the
  // billing store.
  const dialog = await load<typeof import('./dialog')>('platform/dialog');
  await dialog.evaluate(({ showDialog, dismissDialogs }) => {
    showDialog({ title: 'Signed out' });
    dismissDialogs();
  });
  await press('ArrowLeft', 'ArrowUp');
  expect(await focus()).toBe('STORE-BUY');
  await press('Escape');
  expect(await second).toBe('E_USER_CANCELLED');
  expect(await reports()).toEqual(cancelled);
  expect(await focus()).toBe('plan');
});

test('a purchase that is paid later is reported twice, and the store is only polled in between', async () => {
  const device = await openStore({ isIsolated: true });
  const { page, demo, billing, order, reports } = device;
  storeOverridesOf(demo).current = { isPaidLater: true };
  const ordered = order('cinema');
  await answerPurchaseDialog(device, 'buy');
  expect(await ordered).toBeUndefined();
  const [pending] = await reports();
  expect(pending).not.toHaveProperty('transactionReceipt');

  completePayments(demo);
  await page.clock.runFor(2000);
  const paid = { transactionDate: expect.any(Number), transactionReceipt: expect.any(String) };
  await expect.poll(reports).toEqual([{ ...pending, ...paid }]);
  demo.world.log.clear();
  await page.clock.runFor(60_000);
  await billing.evaluate(({ storeBilling }) => storeBilling.listAvailablePurchases());
  expect(demo.world.log.entries).toHaveLength(1);
});

type Demo = Awaited<ReturnType<typeof startDemo>>;

test.each([
  [
    'rejects the payment',
    (demo: Demo) =>
      Object.assign(storeOverridesOf(demo), { current: { refusal: 'Card declined' } }),
    { code: 'E_REFUSED', debugMessage: 'Card declined' },
  ],
  [
    'has an internal error',
    ({ world }: Demo) => world.faults.add({ path: '/store/google/purchases', status: 500 }),
    { code: 'E_UNKNOWN' },
  ],
  [
    'cannot be reached',
    ({ world }: Demo) => world.faults.add({ path: '/store/google/purchases', drop: true }),
    { code: 'E_UNKNOWN' },
  ],
])('a purchase fails if the store %s', async (_, prepare, error) => {
  const device = await openStore();
  const { demo, order, reports } = device;
  prepare(demo);
  const ordered = order('fightnightpass');
  await answerPurchaseDialog(device, 'buy');
  expect(await ordered).toBe(error.code);
  expect(await reports()).toEqual([error]);
});

test('connecting fails on a host without a store, even if it answers', async () => {
  const { page, load } = await openModules();
  await page.route('**/store/**', (route) => route.fulfill({ body: '<!doctype html>' }));
  const billing = await load<typeof import('./storeBilling')>('platform/storeBilling');
  const connected = billing.evaluate(({ storeBilling }) => storeBilling.connect());
  await expect(connected).rejects.toThrow("can't be reached");
});
