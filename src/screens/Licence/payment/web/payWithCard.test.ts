import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { plans } from '../../../../../demo/catalogue/plans';
import { changePlanStatus } from '../../../../../demo/people/accountPlans';
import { demoSignIn } from '../../../../../demo/people/accounts';
import { amountsOf } from '../../../../../demo/records/licences';
import { createClientStore } from '../../../../../test/clientStore';
import { claimsOf } from '../../../../foundation/storage';
import { $tokens } from '../../../../foundation/tokens';
import { getAccountId } from '../../../../lib/store/licence/getAccountId';
import { PurchaseActions } from '../../../../lib/store/purchase/actions';
import { serviceForTest } from '../../../../lib/store/testing';
import { PurchaseApi } from '../../../../libraries/IAPManager/PurchaseApi';
import { $translation } from '../../../../localisation/service';
import { CardPaymentApi } from './CardPaymentApi';
import { checkEarlierPayments, payWithCard } from './payWithCard';
import { removePayment, storePayment } from './unconfirmedPayments';

afterEach(() => void vi.useRealTimers());

const cinema = { licence: { id: plans.cinema.id } };

type Status = Parameters<typeof changePlanStatus>[2]['status'];

/**
 * Signs in a viewer who has a saved credit card. Returns functions that buy plans and change their
 * status.
 */
async function signInCustomer() {
  const { demo, requestLog } = await serviceForTest();
  const viewer = claimsOf((await demo.signIn(demoSignIn().email)).authorisationToken);
  onTestFinished(() => removePayment(viewer.sub, cinema));
  const [{ cardId } = { cardId: '' }] = await CardPaymentApi.savedCards();
  const fill = (name: 'cinema' | 'arenaYear') => {
    const [amount] = amountsOf(plans[name]);
    if (!amount) throw new Error('The plan has no price');
    return CardPaymentApi.addToBasket(amount);
  };
  const payBasket = () => CardPaymentApi.payWithCard(cardId, $tokens.session);
  return {
    world: demo.world,
    signIn: async (email: string) => $tokens.begin(await demo.signIn(email)),
    requestLog,
    cardId,
    fill,
    payBasket,
    pay: (afterFilling?: () => Promise<unknown>) =>
      payWithCard(cinema, cardId, async () => {
        await fill('cinema');
        await afterFilling?.();
      }),
    setPlanStatus: (status: Status, name: 'cinema' | 'cinemaPlus' = 'cinema') =>
      changePlanStatus({ world: demo.world, viewer: { sub: viewer.sub ?? '' } }, plans[name], {
        status,
        provider: 'STRIPE',
      }),
    async paidPlans() {
      const entries = await PurchaseApi.getLicences();
      return entries.flatMap((entry) => (entry.paymentProviderInfo ? [entry.licence.name] : []));
    },
  };
}

test('the plan that the viewer has chosen is paid, even if another device has filled the basket', async () => {
  const { fill, pay, paidPlans } = await signInCustomer();
  await fill('arenaYear');
  expect(await pay()).toBe(true);
  expect(await paidPlans()).toEqual(['Cinema']);
});

test('a slow request does not overwrite a plan that was put into the basket later', async () => {
  const { world, fill, payBasket, paidPlans } = await signInCustomer();
  world.faults.add({ path: '/api/v2/baskets/plan-34', delay: 300, times: 1 });
  const [overtaken] = await Promise.allSettled([fill('arenaYear'), fill('cinema')]);
  // Expect an error for the first plan: the second one has replaced it in the basket, so the viewer
  // must not pay for it.
  expect(overtaken.status).toBe('rejected');
  await payBasket();
  expect(await paidPlans()).toEqual(['Cinema']);
});

test.each<[string, (viewer: Awaited<ReturnType<typeof signInCustomer>>) => void]>([
  [
    'the list of plans fails to load',
    ({ world }) => world.faults.add({ path: '/api/v2/licence', status: 503 }),
  ],
  [
    'the viewer pays elsewhere for a plan that this one would replace',
    ({ setPlanStatus }) => setPlanStatus('ACTIVE', 'cinemaPlus'),
  ],
])('nothing is paid if %s', async (_, prepare) => {
  const viewer = await signInCustomer();
  prepare(viewer);
  await expect(viewer.pay()).rejects.toBeDefined();
  expect(viewer.requestLog().filter((path) => path.includes('/baskets/'))).toEqual([]);
});

test('a payment is successful even if the browser repeats it and the second request is rejected', async () => {
  const { pay, payBasket } = await signInCustomer();
  expect(await pay(payBasket)).toBe(true);
});

const PAY = '/api/v2/customer/baskets/pay/*';

test('a payment is not sent if another one for the plan was sent during its preparation', async () => {
  const { world, requestLog, pay } = await signInCustomer();
  world.faults.add({ path: PAY, drop: true });
  const countPayments = () => requestLog().filter((path) => path.includes('/pay/')).length;
  const isPaid = await pay(async () => {
    void pay();
    await expect.poll(countPayments).toBe(1);
  });
  expect([isPaid, countPayments()]).toEqual([false, 1]);
});

test('a viewer who signs in again during the preparation of a payment can pay afterwards', async () => {
  const { pay, signIn, paidPlans } = await signInCustomer();
  await expect(pay(() => signIn(demoSignIn().email))).rejects.toBeDefined();
  expect(await paidPlans()).toEqual([]);
  expect(await checkEarlierPayments(cinema)).toBe(undefined);
  expect(await pay()).toBe(true);
});

/** Waits until the client checks the plan again. Returns the result of the payment, if there is one. */
async function waitForCheck(payment: Promise<unknown>) {
  await vi.advanceTimersByTimeAsync(5000);
  return Promise.race([payment, 'open']);
}

test('a payment without a response counts as successful although the service sends old plans for half a minute', async () => {
  const { world, requestLog, pay, setPlanStatus } = await signInCustomer();
  world.faults.add({ path: PAY, drop: true });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const paid = pay().catch(() => 'refused');
  await expect.poll(() => requestLog().some((path) => path.includes('/pay/'))).toBe(true);
  const countRequests = () => requestLog().filter((path) => path.endsWith('/licence')).length;
  for (let check = 2; check <= 7; check += 1) {
    await expect.poll(countRequests).toBe(check);
    expect(await waitForCheck(paid)).toBe('open');
  }
  setPlanStatus('ACTIVE');
  await expect.poll(() => waitForCheck(paid)).toBe(true);
});

const declined = { messages: ['paymentCardDeclined'] };
/** A rejection for which the client has no text. */
const unknownReason = { messages: ['Your bank has declined the payment.'] };

test.each<[string, object, Status, boolean | 'refused']>([
  ['is lost, and the plan becomes active later', { drop: true }, 'ACTIVE', true],
  ['is lost, and a free trial begins', { drop: true }, 'TRIAL_ACTIVE', true],
  ['is a server error, and the plan becomes active', { status: 502 }, 'ACTIVE', true],
  [
    'is a server error with an invalid reason, and the plan becomes active',
    { status: 500, body: { messages: 'Internal error' } },
    'ACTIVE',
    true,
  ],
  ['is lost, and an older purchase expires', { drop: true }, 'EXPIRED', false],
  ['is a success, but the plan never becomes active', { status: 200, body: {} }, 'EXPIRED', false],
  ['is a conflict without a known reason', { status: 409, body: unknownReason }, 'EXPIRED', false],
  [
    'is a conflict with a general reason',
    { status: 409, body: { messages: ['paymentError'] } },
    'EXPIRED',
    false,
  ],
  ['is a timeout of the service', { status: 408, body: {} }, 'EXPIRED', false],
  [
    'is a rejection without a known reason',
    { status: 400, body: unknownReason },
    'EXPIRED',
    'refused',
  ],
  [
    'is a web page with a rejection',
    { status: 403, body: '<p>Forbidden</p>' },
    'EXPIRED',
    'refused',
  ],
  ['is a rejection, but the plan becomes active', { status: 400, body: {} }, 'ACTIVE', true],
  ['is a rejection with a reason', { status: 409, body: declined }, 'EXPIRED', 'refused'],
  [
    'is a server error because the card was declined',
    { status: 500, body: declined },
    'EXPIRED',
    'refused',
  ],
  [
    'is a server error with a general reason and a declined card',
    { status: 500, body: { messages: ['paymentError', 'paymentCardDeclined'] } },
    'EXPIRED',
    'refused',
  ],
  [
    "is a server error because the bank didn't answer",
    { status: 502, body: { messages: ['bankUnreachable'] } },
    'EXPIRED',
    false,
  ],
  [
    'is a server error with a general reason',
    { status: 500, body: { messages: ['paymentError'] } },
    'EXPIRED',
    false,
  ],
])('the response to a payment %s', async (_, fault, status, outcome) => {
  const { world, requestLog, pay, setPlanStatus } = await signInCustomer();
  Object.assign($translation.labels, {
    paymentCardDeclined: 'Your card was declined',
    bankUnreachable: "We couldn't reach your bank",
    paymentError: "Your payment couldn't be processed",
  });
  world.faults.add({ path: PAY, ...fault });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const paid = pay().catch(() => 'refused');
  const countRequests = () => requestLog().filter((path) => path.endsWith('/licence')).length;
  await expect.poll(() => requestLog().some((path) => path.includes('/pay/'))).toBe(true);
  if (outcome !== 'refused') await expect.poll(countRequests).toBe(2);
  setPlanStatus(status);
  await expect.poll(() => waitForCheck(paid)).toBe(outcome);
  // Only an unknown result prevents another payment, and only until the plan is active.
  expect(await checkEarlierPayments(cinema)).toBe(outcome ? undefined : 'unconfirmed');
  setPlanStatus('ACTIVE');
  expect(await checkEarlierPayments(cinema)).toBe(outcome ? undefined : 'confirmed');
});

test('after a payment that was confirmed late, an upgrade can be bought as soon as the plan is displayed as active', async () => {
  const { setPlanStatus } = await signInCustomer();
  const { dispatch } = createClientStore();
  const all = await PurchaseApi.getLicences();
  const paid = all.find(({ licence }) => licence.id === plans.cinema.id);
  const upgrade = all.find(({ licence }) => licence.id === plans.cinemaPlus.id);
  if (!paid || !upgrade) throw new Error('The plans are missing');
  dispatch(PurchaseActions.fetchLicencesSuccess(all));
  await storePayment(getAccountId(), paid);
  expect(await checkEarlierPayments(upgrade)).toBe('unconfirmed');
  setPlanStatus('ACTIVE');
  expect(await checkEarlierPayments(upgrade)).toBe('confirmed');

  await storePayment(getAccountId(), paid);
  dispatch(PurchaseActions.fetchLicencesSuccess(await PurchaseApi.getLicences()));
  expect(await checkEarlierPayments(upgrade)).toBe(undefined);
});

test('if another viewer has the plan, the payment of the previous viewer stays unconfirmed', async () => {
  const { world, requestLog, pay, signIn } = await signInCustomer();
  const { email, withPlan } = demoSignIn();
  world.faults.add({ path: PAY, drop: true });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const paid = pay();
  await expect.poll(() => requestLog().some((path) => path.includes('/pay/'))).toBe(true);
  await signIn(withPlan.email);
  await expect.poll(() => waitForCheck(paid)).toBe(false);
  expect(await checkEarlierPayments(cinema)).toBe(undefined);
  await signIn(email);
  expect(await checkEarlierPayments(cinema)).toBe('unconfirmed');
});
