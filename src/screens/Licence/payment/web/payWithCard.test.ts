import { afterEach, expect, test, vi } from 'vitest';
import { plans } from '../../../../../demo/catalogue/plans';
import { demoSignIn } from '../../../../../demo/people/accounts';
import { changePlan } from '../../../../../demo/people/heldPlans';
import { amountsOf } from '../../../../../demo/records/licences';
import { claimsOf } from '../../../../foundation/storage';
import { $tokens } from '../../../../foundation/tokens';
import { serviceForTest } from '../../../../lib/store/testing';
import { PurchaseApi } from '../../../../libraries/IAPManager/PurchaseApi';
import { CardPaymentApi } from './CardPaymentApi';
import { payWithCard } from './payWithCard';

afterEach(() => void vi.useRealTimers());

type Status = Parameters<typeof changePlan>[2]['status'];

/** A viewer with a card who is about to pay for a plan. */
async function customer() {
  const { demo, requestLog } = await serviceForTest();
  const viewer = claimsOf((await demo.signIn(demoSignIn().email)).authorisationToken);
  const [{ cardId } = { cardId: '' }] = await CardPaymentApi.savedCards();
  const fill = (name: 'cinema' | 'arenaYear') => {
    const [amount] = amountsOf(plans[name]);
    if (!amount) throw new Error('The plan has no price');
    return CardPaymentApi.addToBasket(amount);
  };
  const payBasket = () => CardPaymentApi.payWithCard(cardId, $tokens.session);
  return {
    world: demo.world,
    requestLog,
    cardId,
    fill,
    payBasket,
    pay: (afterFilling?: () => Promise<unknown>) =>
      payWithCard({ licence: { id: plans.cinema.id } }, cardId, async () => {
        await fill('cinema');
        await afterFilling?.();
      }),
    give: (status: Status, name: 'cinema' | 'cinemaPlus' = 'cinema') =>
      changePlan({ world: demo.world, viewer: { sub: viewer.sub ?? '' } }, plans[name], {
        status,
        provider: 'STRIPE',
      }),
    async paidPlans() {
      const entries = await PurchaseApi.getLicences();
      return entries.flatMap((entry) => (entry.paymentProviderInfo ? [entry.licence.name] : []));
    },
  };
}

test('the plan is paid that the viewer has agreed to, whatever another set has put into the basket', async () => {
  const { fill, pay, paidPlans } = await customer();
  await fill('arenaYear');
  expect(await pay()).toBe(true);
  expect(await paidPlans()).toEqual(['Cinema']);
});

test('what is slow to reach the basket does not take the place of what was put there later', async () => {
  const { world, fill, payBasket, paidPlans } = await customer();
  world.faults.add({ path: '/api/v2/baskets/plan-34', delay: 300, times: 1 });
  const [overtaken] = await Promise.allSettled([fill('arenaYear'), fill('cinema')]);
  // Its viewer has agreed to another price.
  expect(overtaken.status).toBe('rejected');
  await payBasket();
  expect(await paidPlans()).toEqual(['Cinema']);
});

test.each<[string, (viewer: Awaited<ReturnType<typeof customer>>) => void]>([
  [
    'the service does not say which plans there are',
    ({ world }) => world.faults.add({ path: '/api/v2/licence', status: 503 }),
  ],
  [
    'the viewer pays elsewhere for a plan that this one would replace',
    ({ give }) => give('ACTIVE', 'cinemaPlus'),
  ],
])('nothing is paid while %s', async (_, prepare) => {
  const viewer = await customer();
  prepare(viewer);
  await expect(viewer.pay()).rejects.toBeDefined();
  expect(viewer.requestLog().filter((path) => path.includes('/baskets/'))).toEqual([]);
});

test('a payment that the browser repeats, since the connection broke, is none that was rejected', async () => {
  const { pay, payBasket } = await customer();
  expect(await pay(payBasket)).toBe(true);
});

const PAY = '/api/v2/customer/baskets/pay/*';

test.each<[string, object, Status, boolean | 'refused']>([
  ['lost, and the plan comes a while later', { drop: true }, 'ACTIVE', true],
  ['lost, and a free trial begins', { drop: true }, 'TRIAL_ACTIVE', true],
  ['that something is broken, and the plan comes', { status: 502 }, 'ACTIVE', true],
  ['lost, and an older purchase runs out', { drop: true }, 'EXPIRED', false],
  ['yes, and the plan never comes', { status: 200, body: {} }, 'EXPIRED', false],
  ['no, while an older purchase runs out', { status: 402 }, 'EXPIRED', 'refused'],
])('the answer to a payment is %s', async (_, fault, status, outcome) => {
  const { world, requestLog, pay, give } = await customer();
  world.faults.add({ path: PAY, ...fault });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const paid = pay().catch(() => 'refused');
  const looks = () => requestLog().filter((path) => path.endsWith('/licence')).length;
  await expect.poll(() => requestLog().some((path) => path.includes('/pay/'))).toBe(true);
  if (outcome !== 'refused') await expect.poll(looks).toBe(2);
  give(status);
  const nextLook = async () => {
    await vi.advanceTimersByTimeAsync(5000);
    return Promise.race([paid, 'open']);
  };
  await expect.poll(nextLook).toBe(outcome);
});
