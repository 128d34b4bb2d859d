import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../../test/television';
import type { LicenceEntry } from '../../../lib/store/licence/model';

type Page = typeof import('../../../../test/pages/plans');

withTelevision();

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
  isItsOwn?: boolean;
  platform?: string;
  /** What the service lists by the time of a press. */
  now?: LicenceEntry[];
}

async function open(plans: LicenceEntry[], opening: Opening = {}) {
  const { isAccount = false, isItsOwn = false, platform, now = plans } = opening;
  const set = await openModules({ isItsOwn, platform });
  const { page, focus } = set;
  await page.goto(new URL('/test/pages/plans.html', page.url()).href);
  const scene = (await page.evaluateHandle(`import('/test/pages/plans.tsx')`)) as JSHandle<Page>;
  await page.waitForSelector('[data-focus-key=HOME]');
  await scene.evaluate(({ openPlans }, given) => openPlans(...given), [
    plans,
    isAccount,
    now,
  ] as const);
  await expect.poll(focus).toBe(`LICENSES_ROW-${plans[0]?.licence.id}`);
  return {
    ...set,
    scene,
    asked: () => scene.evaluate(({ asked }) => asked.splice(0)),
    /** Ends the purchase, with why it failed if it did. */
    answer: (error?: object) =>
      scene.evaluate(({ seller }, error) => seller.answer?.(error), error),
    isCovered: () => page.getByText('Verifying Purchase').isVisible(),
  };
}

const held = plan(2, { family: 1 }, 'ACTIVE');
const given = { paymentProviderInfo: null };
const elsewhere = { paymentProviderInfo: { type: 'STRIPE' } };
const ppv = { purchaseStrategy: { type: 'PPV' } };

test.each([
  ['a subscription begins', [plan(1)], ['subscribe p1']],
  ['a single title is bought', [plan(1, ppv)], ['purchase p1']],
  ['a plan takes the place of its like', [plan(1, { family: 1 }), held], ['upgrade p1 p2']],
  [
    'a plan takes the place of one that the store sells no more',
    [plan(1, { family: 1 }), plan(2, { family: 1, storePrice: undefined }, 'ACTIVE')],
    ['upgrade p1 p2'],
  ],
  [
    'a plan is bought beside one that nobody pays for',
    [plan(1, { family: 1 }), { ...held, ...given }],
    ['subscribe p1'],
  ],
  ['a single title takes no place', [plan(1, { family: 1, ...ppv }), held], ['purchase p1']],
  ['what is held is not bought again', [held], []],
  ['nor what is tried until this store asks money for it', [plan(1, {}, 'TRIAL_ACTIVE')], []],
  [
    'but what was tried for nothing',
    [{ ...plan(1, {}, 'TRIAL_ACTIVE'), ...given }],
    ['subscribe p1'],
  ],
  [
    'what is paid for elsewhere has no place taken',
    [plan(1, { family: 1 }), { ...held, ...elsewhere }],
    [],
  ],
  ['but plans beside it', [plan(1), { ...held, ...elsewhere }], ['subscribe p1']],
  ['what this store does not sell stays there', [plan(1, { storePrice: undefined })], []],
])('%s', async (_, plans, requests) => {
  const { press, asked } = await open(plans);
  await press('Enter', 'Enter');
  expect(await asked()).toEqual(requests);
});

test.each<[string, LicenceEntry[], string[]]>([
  ['has the plan', [plan(1, { family: 1 }, 'ACTIVE')], ['plans']],
  ['pays elsewhere for its like', [plan(1, { family: 1 }), { ...held, ...elsewhere }], ['plans']],
  ['has its like from this store', [plan(1, { family: 1 }), held], ['upgrade p1 p2']],
])('whoever %s since the page was opened does not pay twice', async (_, now, requests) => {
  const { press, focus, asked, isCovered } = await open([plan(1, { family: 1 })], { now });
  await press('Enter');
  await expect.poll(asked).toEqual(requests);
  if (!requests.includes('plans')) return;
  await expect.poll(focus).toBe('LICENSES_ROW-1');
  expect(await isCovered()).toBe(false);
});

test.each([
  ['firetv', 'AMAZON_IAP', 'Settings of your store account'],
  ['firetv', 'STRIPE', 'Website'],
  ['xbox', 'MICROSOFT_IAP', 'Settings of your store account'],
  ['xbox', 'STRIPE', 'Website'],
])('%s says where a plan that was paid with %s is managed', async (platform, type, place) => {
  const plans = [plan(1, { family: 1 }), { ...held, paymentProviderInfo: { type } }];
  const { page } = await open(plans, { platform });
  await page.getByText(place).waitFor();
});

test('whoever has bought is on Home, with all that the plan opens', async () => {
  const { press, focus, answer, asked, isCovered } = await open([plan(1)]);
  await press('Enter');
  await expect.poll(isCovered).toBe(true);
  await answer();
  await expect.poll(focus).toBe('HOME');
  expect(await isCovered()).toBe(false);
  expect(await asked()).toEqual(['subscribe p1', 'titles', 'plans']);
});

test('whoever has not is on the same plan again, also after a message', async () => {
  const { press, focus, answer, isCovered, scene } = await open([plan(1), plan(2), plan(3)]);
  await press('ArrowRight', 'Enter');
  await answer({ code: 'E_USER_CANCELLED' });
  await expect.poll(focus).toBe('LICENSES_ROW-2');
  expect(await isCovered()).toBe(false);

  await press('Enter');
  await scene.evaluate(async ({ seller, showNotice }) => {
    await seller.answer?.({ code: 'E_REFUSED' });
    showNotice('anErrorOccured');
  });
  await expect.poll(focus).toBe('DIALOG-OK');
  await press('Enter');
  await expect.poll(focus).toBe('LICENSES_ROW-2');
});

test('whoever is led away from a purchase does not wait for its end', async () => {
  const { press, focus, isCovered, scene } = await open([plan(1)]);
  await press('Enter');
  await expect.poll(isCovered).toBe(true);
  await scene.evaluate(({ goBack }) => goBack());
  await expect.poll(focus).toBe('HOME');
  expect(await isCovered()).toBe(false);
});

test('prices may come late: nothing is bought before, and the focus stays', async () => {
  const plans = [plan(1), plan(2)];
  const { press, focus, asked, page, scene } = await open(
    plans.map(({ licence }) => plan(Number(licence.id), { storePrice: undefined })),
  );
  await scene.evaluate(({ loadPrices }) => loadPrices());
  await press('ArrowRight', 'Enter');
  await scene.evaluate(({ showPrices }, plans) => showPrices(plans), plans);
  await page.getByText('$2').waitFor();
  expect(await focus()).toBe('LICENSES_ROW-2');
  expect(await asked()).toEqual([]);
  await press('Enter');
  expect(await asked()).toEqual(['subscribe p2']);
});

test('a store that is away can be asked again, and leads back to the first plan when it answers', async () => {
  const plans = [plan(1), plan(2), plan(3)];
  const { press, focus, asked, page, scene } = await open(plans);
  await scene.evaluate(({ loseStore }) => loseStore());
  await page.getByText("The store can't be reached").waitFor();
  await press('ArrowDown', 'Enter');
  expect(await asked()).toEqual(['plans']);
  await scene.evaluate(({ showPrices }, plans) => showPrices(plans), plans);
  await expect.poll(focus).toBe('LICENSES_ROW-1');
});

test('restoring takes its time, however often it is asked for', async () => {
  const plans = [plan(1), plan(2), plan(3)];
  const { press, focus, asked, page } = await open(plans, { isAccount: true, isItsOwn: true });
  await page.clock.install();
  await press('ArrowDown', 'ArrowRight', 'Enter', 'Enter');
  expect(await focus()).toBe('RESTORE_PURCHASE');
  expect(await asked()).toEqual(['restore']);
  await page.clock.runFor(10_000);
  await press('Enter');
  expect(await asked()).toEqual(['restore']);
});
