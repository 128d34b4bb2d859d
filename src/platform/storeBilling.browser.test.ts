import { expect, onTestFinished, test } from 'vitest';
import { startDemo } from '../../demo/server';
import { payAll, wishesOf } from '../../demo/store/customers';
import { saleWith } from '../../demo/store/receipts';
import { answerStore } from '../../test/store';
import { openModules, withTelevision } from '../../test/television';
import type { StoreError, StorePurchase } from './storeBilling';

withTelevision();

const codeOf = (name: string) => `ktx.corvane.${name}`;

/** A set with its store, on which the viewer has pressed a plan. */
async function openStore({ platform = 'androidtv', isItsOwn = false } = {}) {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const set = await openModules({ platform, isItsOwn });
  const { page, load } = set;
  if (isItsOwn) await page.clock.install();
  await page.route('**/store/**', (route) => {
    const { pathname, search } = new URL(route.request().url());
    return route.continue({ url: `${demo.address}${pathname}${search}` });
  });
  await page.setContent('<button data-focus-key="plan">Plan</button>');
  await page.focus('button');
  const remote = await load<typeof import('./remote')>('platform/remote');
  await remote.evaluate(({ connectRemote }) => connectRemote());

  const billing = await load<typeof import('./storeBilling')>('platform/storeBilling');
  const heard = await billing.evaluateHandle(async ({ storeBilling }) => {
    const heard: (StorePurchase | StoreError)[] = [];
    storeBilling.onPurchaseUpdate((purchase) => heard.push(purchase));
    storeBilling.onPurchaseError(({ code, debugMessage }) => heard.push({ code, debugMessage }));
    await storeBilling.connect();
    return heard;
  });
  return {
    ...set,
    demo,
    billing,
    /** What the client was told since the last call. */
    heard: () => heard.evaluate((heard) => heard.splice(0)),
    /** Asks for a plan as its card shows it, and gives the code of what it ends with, if it fails. */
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
] as const)('the store of %s says what will be paid, and sells it once', async (...given) => {
  const [platform, store, proofIn] = given;
  const set = await openStore({ platform });
  const { page, demo, billing, order, heard } = set;
  const bought = order('cinema');
  const dialog = await page.waitForSelector('dialog');
  const texts = await dialog.evaluate((dialog) =>
    [...dialog.querySelectorAll('h2, dt, dd')].map(({ textContent }) => textContent),
  );
  expect(texts).toEqual(['Cinema', 'Today', 'Free', expect.any(String), '$5.99 a month']);
  await answerStore(set, 'buy');
  expect(await bought).toBeUndefined();

  const told = await heard();
  expect(told).toMatchObject([{ productId: codeOf('cinema') }]);
  const [{ transactionReceipt = '' }] = told as [StorePurchase];
  expect(saleWith(demo.world, store, proofIn(transactionReceipt))).toMatchObject({
    productId: codeOf('cinema'),
    isFinished: false,
  });
  const finished = await billing.evaluate(async ({ storeBilling }) => {
    const purchases = await storeBilling.listAvailablePurchases();
    for (const purchase of purchases) await storeBilling.finishTransaction(purchase);
    return purchases;
  });
  expect(finished).toEqual(told);
  expect(saleWith(demo.world, store, proofIn(transactionReceipt))?.isFinished).toBe(true);

  expect(await order('cinema')).toBe('E_REFUSED');
  expect(await heard()).toEqual([{ code: 'E_REFUSED', debugMessage: 'You already have this' }]);
});

test('whoever cancels has bought nothing and is where they were', async () => {
  const set = await openStore();
  const { page, load, press, focus, order, heard } = set;
  const cancelled = [{ code: 'E_USER_CANCELLED' }];
  const first = order('arena');
  await answerStore(set, 'cancel');
  expect(await first).toBe('E_USER_CANCELLED');
  expect(await heard()).toEqual(cancelled);

  const second = order('fightnightpass');
  await page.waitForSelector('dialog');
  // The session ends meanwhile, which is nothing to the store.
  const dialog = await load<typeof import('./dialog')>('platform/dialog');
  await dialog.evaluate(({ showDialog, dismissDialogs }) => {
    showDialog({ title: 'Signed out' });
    dismissDialogs();
  });
  await press('ArrowLeft', 'ArrowUp');
  expect(await focus()).toBe('STORE-BUY');
  await press('Escape');
  expect(await second).toBe('E_USER_CANCELLED');
  expect(await heard()).toEqual(cancelled);
  expect(await focus()).toBe('plan');
});

test('what is paid later is told twice, and the store asked for it only in between', async () => {
  const set = await openStore({ isItsOwn: true });
  const { page, demo, billing, order, heard } = set;
  wishesOf(demo).now = { isPaidLater: true };
  const ordered = order('cinema');
  await answerStore(set, 'buy');
  expect(await ordered).toBeUndefined();
  const [pending] = await heard();
  expect(pending).not.toHaveProperty('transactionReceipt');

  payAll(demo);
  await page.clock.runFor(2000);
  const paid = { transactionDate: expect.any(Number), transactionReceipt: expect.any(String) };
  await expect.poll(heard).toEqual([{ ...pending, ...paid }]);
  demo.world.log.clear();
  await page.clock.runFor(60_000);
  await billing.evaluate(({ storeBilling }) => storeBilling.listAvailablePurchases());
  expect(demo.world.log.entries).toHaveLength(1);
});

type Demo = Awaited<ReturnType<typeof startDemo>>;

test.each([
  [
    'refuses the money',
    (demo: Demo) => Object.assign(wishesOf(demo), { now: { refusal: 'Card declined' } }),
    { code: 'E_REFUSED', debugMessage: 'Card declined' },
  ],
  [
    'makes a mistake',
    ({ world }: Demo) => world.faults.add({ path: '/store/google/purchases', status: 500 }),
    { code: 'E_UNKNOWN' },
  ],
  [
    'is gone',
    ({ world }: Demo) => world.faults.add({ path: '/store/google/purchases', drop: true }),
    { code: 'E_UNKNOWN' },
  ],
])('a store that %s says so', async (_, prepare, error) => {
  const set = await openStore();
  const { demo, order, heard } = set;
  prepare(demo);
  const ordered = order('fightnightpass');
  await answerStore(set, 'buy');
  expect(await ordered).toBe(error.code);
  expect(await heard()).toEqual([error]);
});

test('another host has no store, whatever it answers', async () => {
  const { page, load } = await openModules();
  await page.route('**/store/**', (route) => route.fulfill({ body: '<!doctype html>' }));
  const billing = await load<typeof import('./storeBilling')>('platform/storeBilling');
  const connected = billing.evaluate(({ storeBilling }) => storeBilling.connect());
  await expect(connected).rejects.toThrow('out of reach');
});
