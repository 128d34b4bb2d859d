import { expect, test } from 'vitest';
import labels from '../../../../../config/labels';
import { openModules, withTelevision } from '../../../../../test/television';
import { holdRequests } from '../../../../../test/waiting';
import { fallbackTexts } from '../../../../localisation/fallbackTexts';

withTelevision();

const money = (amount: number) => ({ amount, scale: 2, currency: 'USD' });
const cards = [
  null,
  { cardId: 'a', cardType: 'visa', last4Digits: '1111' },
  {
    cardId: 'b',
    cardType: 'Other',
    last4Digits: '2222',
    defaultCard: true,
    hasExpiryDate: true,
    expiryMonth: 3,
    expiryYear: 2031,
  },
  { cardId: 'c', cardType: null, last4Digits: '3333', hasExpiryDate: null },
];

/** A response of the service. Undefined stands for a connection that fails. */
type Answer = { status?: number; json?: unknown } | undefined;
const createRejection = (message: string): Answer => ({
  status: 409,
  json: { messages: [message] },
});

/** The responses of the service, by path. */
const responses: Record<string, Answer> = {
  '/customer/cards': { json: { cards } },
  '/baskets/sku-2': {
    json: { subTotal: money(1900), tax: money(100), total: money(2000) },
  },
  '/customer/baskets/pay/b': { json: {} },
};

/**
 * Creates the service's list of plans. It contains only the plan that the tests buy, with this status.
 */
const createPlans = (status: string): Answer => ({
  json: [{ licence: { id: 2 }, licenceStatus: { status } }],
});

type Device = Awaited<ReturnType<typeof openModules>>;

/** Opens three plans on a device without a billing store, and presses the second one. */
async function choosePlan(changes: typeof responses = {}, opened?: Device) {
  const device = opened ?? (await openModules({ platform: 'tizen' }));
  const sent: string[] = [];
  let status = 'INACTIVE';
  await device.page.route(/\/(customer|baskets|licence)(?=\/|\?|$)/, (route) => {
    const { pathname, search } = new URL(route.request().url());
    sent.push(pathname + search);
    const answers: typeof responses = { ...responses, '/licence': createPlans(status), ...changes };
    const answer = answers[pathname + search] ?? answers[pathname];
    if (pathname.includes('/pay/') && answer && !answer.status) status = 'ACTIVE';
    return answer ? route.fulfill(answer) : route.abort();
  });
  await device.page.clock.install();
  await device.page.goto(new URL('/test/pages/payment.html', device.page.url()).href);
  await expect.poll(device.focus).toBe('LICENSES_ROW-1');
  await device.press('ArrowRight', 'Enter');
  return { ...device, sent };
}

test('a plan is paid once with the default card, and the client restarts', async () => {
  const { page, press, confirm, focus, sent } = await choosePlan();
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  const cardTexts = await page.locator('[data-focus-key^=PAYMENT_CARD]').allInnerTexts();
  expect(cardTexts.map((text) => text.split('\n').slice(0, 2))).toEqual([
    ['Default Card', '***2222 | 3/2031'],
    ['***1111', 'Amount'],
    ['***3333', 'Amount'],
  ]);
  await press('Enter');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  const question = await page.locator('[role=dialog]').innerText();
  for (const part of ['Cinema', '***2222', '20.00 PER MONTH']) expect(question).toContain(part);
  await confirm();
  await press('Escape', 'Enter');
  await expect.poll(focus).toBe('LICENSES_ROW-1');
  expect(sent).toEqual([
    '/customer/cards?rpp=10',
    '/baskets/sku-2',
    '/licence',
    '/baskets/sku-2',
    '/customer/baskets/pay/b',
    '/licence',
  ]);
});

test('a viewer who presses Enter again and again does not pay, and does not close a message about it', async () => {
  const { page, confirm, focus, sent } = await choosePlan({
    '/customer/baskets/pay/b': createRejection('paymentCardDeclined'),
  });
  const pressAgain = async () => {
    await page.keyboard.press('Enter');
    await page.waitForTimeout(500);
  };
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  for (let press = 0; press < 5; press += 1) await pressAgain();
  expect(await focus()).toBe('OVERLAY_GENERIC_MESSAGE');
  expect(sent.filter((path) => path.includes('/pay/'))).toEqual([]);
  await confirm();
  for (let press = 0; press < 5; press += 1) await pressAgain();
  expect(await page.getByText(texts.paymentCardDeclined).count()).toBe(1);
});

test('a viewer can pay on a full device whose database never answers', async () => {
  const device = await openModules({ platform: 'tizen' });
  await device.page.addInitScript(() => {
    indexedDB.open = () => ({}) as IDBOpenDBRequest;
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (key, text) {
      if (key.startsWith('cardPayments/')) throw new Error('The device is full');
      setItem.call(this, key, text);
    };
  });
  const { page, press, confirm, focus, sent } = await choosePlan({}, device);
  await page.clock.runFor(5000);
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Enter');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  await confirm();
  await expect.poll(() => sent).toContain('/customer/baskets/pay/b');
});

const texts = labels.translations.en_US;

test.each([
  ['there is no card', { '/customer/cards': { json: {} } }, 'at www.corvane.example'],
  ['the cards fail to load', { '/customer/cards': undefined }, texts.sorrySomethingWentWrong],
  [
    'the service rejects the plan',
    { '/baskets/sku-2': createRejection('paymentExpiredCard') },
    texts.paymentExpiredCard,
  ],
  ['the basket has no price', { '/baskets/sku-2': { json: {} } }, texts.paymentError],
  ['there is no basket', { '/baskets/sku-2': { json: null } }, texts.paymentError],
])('when %s, the viewer sees a message and returns to the plan', async (_, changes, text) => {
  const { page, confirm, focus, sent } = await choosePlan(changes);
  await page.getByText(text).waitFor();
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  await confirm();
  await expect.poll(focus).toBe('LICENSES_ROW-2');
  // Expect a reload of the plans, because the viewer may have bought the plan on another device.
  await expect.poll(() => sent.at(-1)).toBe('/licence');
});

test('a viewer who has had a free trial must agree to pay without one', async () => {
  const { press, confirm, focus, sent } = await choosePlan({
    '/baskets/sku-2': createRejection('freeTrialDenied'),
    '/baskets/sku-2?acknowledgeNoFreeTrial=true': responses['/baskets/sku-2'],
  });
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  await press('Escape');
  await expect.poll(focus).toBe('LICENSES_ROW-2');
  await press('Enter');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  expect(sent.filter((path) => path.includes('acknowledge'))).toEqual([]);
  await confirm();
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
});

test('a viewer who has gone to another screen is not asked to pay without a free trial', async () => {
  const changes: typeof responses = {};
  const { page, press, focus, load, sent } = await choosePlan(changes);
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Escape');
  await expect.poll(focus).toBe('LICENSES_ROW-2');
  const isRequested = page.waitForRequest('**/baskets/sku-2');
  changes['/baskets/sku-2'] = createRejection('freeTrialDenied');
  const answer = await holdRequests(page, '**/baskets/sku-2');
  await press('Enter');
  await isRequested;
  const navigator =
    await load<typeof import('../../../../navigation/navigator')>('navigation/navigator');
  await navigator.evaluate(({ navigate }) => navigate('Alert'));
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  answer();
  // Expect a reload of the plans, which ends the payment.
  await expect.poll(() => sent.at(-1)).toBe('/licence');
  expect(await focus()).toBe('ALERT_BUTTON_OK');
});

test.each([
  ['presses the back key', 'LICENSES_ROW-2'],
  ['opens another screen', 'ALERT_BUTTON_OK'],
])('a payment does not begin if the viewer %s while its code is loading', async (_, next) => {
  const device = await openModules({ platform: 'tizen' });
  const load = await holdRequests(device.page, '**/web/CardPayment.tsx*');
  const { page, press, focus, sent } = await choosePlan({}, device);
  await expect.poll(focus).not.toMatch(/^LICENSES_ROW/);
  if (next === 'LICENSES_ROW-2') await press('Escape');
  else
    await page.evaluate(
      `import('/src/navigation/navigator.ts').then(({ navigate }) => navigate('Alert'))`,
    );
  await expect.poll(focus).toBe(next);
  const code = page.waitForResponse('**/web/CardPayment.tsx*');
  load();
  await code;
  await page.waitForTimeout(500);
  expect(await focus()).toBe(next);
  expect(sent.filter((path) => path !== '/licence')).toEqual([]);
});

test('after a card was declined, the viewer can choose another card or plan', async () => {
  const { page, press, confirm, focus } = await choosePlan({
    '/customer/baskets/pay/b': createRejection('paymentCardDeclined'),
  });
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Enter');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  await confirm();
  await page.getByText(texts.paymentCardDeclined).waitFor();
  await confirm();
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Escape');
  await expect.poll(focus).toBe('LICENSES_ROW-2');
});

test.each([
  ['no other price', money(9900), '99.00'],
  ['nothing if the price is missing', undefined, '20.00'],
])('a viewer who has agreed to one price pays %s', async (_, total, shown) => {
  const changes: typeof responses = {};
  const { page, press, confirm, focus, sent } = await choosePlan(changes);
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Enter');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  changes['/baskets/sku-2'] = { json: { total } };
  await confirm();
  await page.getByText(texts.paymentError).waitFor();
  await confirm();
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Enter');
  await page.locator('[role=dialog]', { hasText: shown }).waitFor();
  expect(sent.filter((path) => path.includes('/pay/'))).toEqual([]);
});

test.each([
  ['the viewer is not asked to pay again', false, 'LICENSES_ROW-2'],
  ['a pending link does not close the message', true, 'LICENSES_ROW-1'],
])('while the result of a payment is unknown, %s', async (_, isLinkWaiting, next) => {
  const { page, press, confirm, focus, load } = await choosePlan({
    '/customer/baskets/pay/b': undefined,
  });
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Enter');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  await confirm();
  if (isLinkWaiting) {
    const path = 'navigation/navigator';
    const navigator = await load<typeof import('../../../../navigation/navigator')>(path);
    await navigator.evaluate(({ resetTo }) => void resetTo('Main'));
  }
  // Press the plan as soon as it has the focus again, before the message is displayed.
  await page.evaluate(() => {
    function pressPlan({ target }: FocusEvent) {
      if (!(target instanceof HTMLElement && target.dataset.focusKey === 'LICENSES_ROW-2')) return;
      removeEventListener('focusin', pressPlan, true);
      target.click();
    }
    addEventListener('focusin', pressPlan, true);
  });
  await expect
    .poll(async () => {
      await page.clock.runFor(5000);
      return focus();
    })
    .toBe('ALERT_BUTTON_OK');
  expect(await page.getByText(fallbackTexts.paymentOpen).count()).toBe(1);
  await confirm();
  await expect.poll(focus).toBe(next);
});

test('after a power cut during a payment, the viewer can neither pay again nor change the basket', async () => {
  const { page, press, confirm, focus, sent } = await choosePlan({
    '/customer/baskets/pay/b': undefined,
  });
  await expect.poll(focus).toBe('PAYMENT_CARD-b');
  await press('Enter');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_MESSAGE');
  await confirm();
  await expect.poll(() => sent.some((path) => path.includes('/pay/'))).toBe(true);
  await page.reload();
  sent.length = 0;
  await expect.poll(focus).toBe('LICENSES_ROW-1');
  await press('ArrowRight', 'Enter');
  await page.getByText(fallbackTexts.paymentOpen).waitFor();
  expect(sent.filter((path) => path.includes('/baskets/'))).toEqual([]);
});
