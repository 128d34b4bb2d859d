/*
 * Tests buying a plan by card, from the basket to the licence. The helper signs in, loads the
 * saved cards and adds shortcuts to the client, which all act for whoever is signed in at that
 * moment.
 */
import { expect, test } from 'vitest';
import { plans } from '../catalogue/plans';
import { demoSignIn } from '../people/accounts';
import { amountsOf } from '../records/licences';
import { demoForTest } from '../testing';

/** Signs in a viewer who pays by card, as in the browser of a television. */
async function signInCustomer(email = demoSignIn().email) {
  const client = await demoForTest();
  await client.signIn(email);
  const { cards } = (await client.get('/customer/cards?rpp=10')).body;
  return {
    ...client,
    cards,
    // Orders the plan by the `sku` of its first price. The query can carry the agreement to a plan
    // without a trial.
    order: (name: keyof typeof plans, query = {}) =>
      client.put(`/baskets/${amountsOf(plans[name])[0]?.sku}`, { body: {}, query }),
    pay: (cardId = cards[0]?.cardId) =>
      client.post(`/customer/baskets/pay/${cardId}`, { body: {} }),
    async has(id: number) {
      const { body } = await client.get('/licence');
      return body.find(({ licence }: { licence: { id: number } }) => licence.id === id);
    },
  };
}

test('the plan in the basket is paid only once, with a saved card', async () => {
  const { order, pay, has } = await signInCustomer();
  expect((await pay()).status).toBe(409);
  const { subTotal, tax, total } = (await order('cinema')).body;
  expect(total).toEqual({ amount: 599, currency: 'USD', scale: 2 });
  expect(subTotal.amount + tax.amount).toBe(total.amount);

  // An unknown card is rejected before the basket is touched, so the plan is still there for the
  // next payments.
  expect((await pay('stolen')).status).toBe(404);
  const responses = await Promise.all([pay(), pay()]);
  // Whichever payment is handled first empties the basket, and the other finds nothing to pay. The
  // statuses are sorted because either can come first.
  expect(responses.map(({ status }) => status).sort()).toEqual([204, 409]);
  expect(await has(plans.cinema.id)).toMatchObject({
    licenceStatus: { status: 'ACTIVE' },
    paymentProviderInfo: { type: 'STRIPE' },
  });
  expect((await order('cinema')).status).toBe(409);
});

test('viewers who have had a trial have to agree to a plan without one', async () => {
  const { order } = await signInCustomer(demoSignIn().withPlan.email);
  // This order needs no agreement because the plan offers no trial. `arena` offers one, which this
  // account can't have again.
  expect((await order('cinemaPlus')).status).toBe(200);
  const refused = await order('arena');
  expect([refused.status, refused.body.messages]).toEqual([409, ['freeTrialDenied']]);
  expect((await order('arena', { acknowledgeNoFreeTrial: 'true' })).status).toBe(200);
});

test('guests have neither cards nor a basket', async () => {
  const { signInAsGuest, get, order } = await signInCustomer();
  // `order` uses the same client, so after this line it sends its requests as the guest.
  await signInAsGuest();
  const responses = await Promise.all([get('/customer/cards'), order('cinema')]);
  expect(responses.map(({ status }) => status)).toEqual([403, 403]);
});
