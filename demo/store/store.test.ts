/*
 * Tests the billing stores over HTTP, from the list of products to the proof of purchase. Each
 * test opens a store of its own with `openStore`, buys through the same endpoint as a client, and
 * uses the control endpoints to delay payment or remove products. One test also passes the lists
 * to the client's own parser, so that the formats and their reader stay in step.
 */
import { expect, test } from 'vitest';
import { getSubscriptionDetails } from '../../src/lib/store/purchase/storeProducts';
import { demoForTest } from '../testing';
import { findSale } from './receipts';
import { salesOf, stores } from './sales';

const codeOf = (name: string) => `ktx.corvane.${name}`;

/**
 * Starts a billing store for a test. `buy` places an order without the dialog in which customers
 * confirm it.
 */
async function openStore(store = 'google') {
  const { world, address, get, post } = await demoForTest();
  const urlOf = (path: string) => `${address}/store/${store}/${path}`;
  return {
    world,
    control: (path: string, body?: object) => post(`${address}/control/${path}`, { body }),
    list: async (kind: string, query: Record<string, string>) =>
      (await get(urlOf(kind), { query })).body,
    // `more` is spread last, so a test can replace the customer or add `replaces`.
    buy: (name: string, more: object = {}) =>
      post(urlOf('purchases'), { body: { customer: 'me', productId: codeOf(name), ...more } }),
  };
}

test.each(stores)(
  'the client can read trial and price from products of the %s store',
  async (store) => {
    const { list } = await openStore(store);
    // One product of each sort: a subscription with a trial, one without, a single purchase, and
    // an id that doesn't exist.
    const ids = [codeOf('cinema'), codeOf('cinemaplus'), codeOf('fightnightpass'), 'other'].join();
    const subscriptions = await list('subscriptions', { ids });
    // `toMatchObject` also compares the length of arrays. Two entries therefore prove that the
    // pass and the unknown id were left out. The undefined one is the subscription without a
    // trial.
    expect(subscriptions.map(getSubscriptionDetails)).toMatchObject([
      [
        { price: 'freePrice', billingPeriod: 'P1W', billingCycleCount: 1 },
        { price: '$5.99', billingPeriod: 'P1M' },
      ],
      undefined,
    ]);
    expect(await list('products', { ids })).toMatchObject([
      { productId: codeOf('fightnightpass') },
    ]);
  },
);

test('a larger plan replaces the smaller one as soon as it is paid for', async () => {
  const { list, buy, control } = await openStore();
  const owned = async () => {
    const purchases = await list('purchases', { customer: 'me' });
    return purchases.map(({ productId }: { productId: string }) => productId);
  };
  const { body: cinema } = await buy('cinema');
  const replaces = cinema.transactionId;
  // The transaction belongs to "me", so another customer can't replace it.
  expect((await buy('cinemaplus', { replaces, customer: 'you' })).status).toBe(400);

  await control('store', { isPaidLater: true });
  await buy('cinemaplus', { replaces });
  // Until the larger plan is paid for, both count as purchases, and ordering it again is a
  // conflict.
  expect(await owned()).toEqual([codeOf('cinema'), codeOf('cinemaplus')]);
  expect((await buy('cinemaplus')).status).toBe(409);
  await control('store/pay');
  expect(await owned()).toEqual([codeOf('cinemaplus')]);
});

// No order names a plan to replace. Apple's store still drops cinema when cinemaplus is bought,
// because it allows one subscription per family. Arena is of another family and stays.
test.each([
  ['google', ['cinema', 'arena', 'cinemaplus']],
  ['amazon', ['cinema', 'arena', 'cinemaplus']],
  ['apple', ['arena', 'cinemaplus']],
])('after buying three plans in the %s store, the customer has %j', async (store, names) => {
  const { list, buy } = await openStore(store);
  for (const name of ['cinema', 'arena', 'cinemaplus']) await buy(name);
  const owned: { productId: string }[] = await list('purchases', { customer: 'me' });
  expect(owned.map(({ productId }) => productId)).toEqual(names.map(codeOf));
});

test('a proof of purchase is only valid for a sale that is paid for, and in its store', async () => {
  const { world, buy, control } = await openStore();
  const { body } = await buy('cinema');
  const { purchaseToken } = JSON.parse(body.transactionReceipt);
  const sale = salesOf({ world }).get(body.transactionId);
  // The token works only as a whole and in its own store. The other store, the bare transaction id
  // and a wrong signature each fail.
  expect(findSale(world, 'google', purchaseToken)).toBe(sale);
  expect(findSale(world, 'apple', purchaseToken)).toBeUndefined();
  expect(findSale(world, 'google', body.transactionId)).toBeUndefined();
  expect(findSale(world, 'google', `${body.transactionId}.forged`)).toBeUndefined();

  await control('store', { isPaidLater: true });
  // While payment is pending, the client gets no receipt, so it has no proof to send.
  expect((await buy('arena')).body).not.toHaveProperty('transactionReceipt');
});

test('tests can remove a plan from the store', async () => {
  const { list, buy, control } = await openStore();
  await control('store', { unknown: [codeOf('cinema')] });
  expect(await list('subscriptions', { ids: codeOf('cinema') })).toEqual([]);
  expect((await buy('cinema')).status).toBe(404);
});
