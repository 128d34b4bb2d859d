/*
 * Follows a purchase from an account that isn't linked yet to a licence, and then tries to use the
 * same purchase for a second customer.
 */
import { expect, test } from 'vitest';
import { plans } from '../catalogue/plans';
import { productCodesOf } from '../records/licences';
import { demoForTest } from '../testing';

test('a purchase on an Xbox needs an account that is linked to the customer', async () => {
  const client = await demoForTest();
  const [productStoreId] = productCodesOf(plans.cinema);
  const body = { productStoreId, skuId: '0010', productType: 'Durable', userStoreId: 'customer' };
  const sendReceipt = async (changes = {}) =>
    (await client.post('/microsoftiap/receipt', { body: { ...body, ...changes } })).status;
  const link = () => client.get('/customer/microsoft/access-token');
  await client.signIn();
  expect(await sendReceipt()).toBe(403);
  expect((await link()).body).toEqual({
    accessToken: expect.any(String),
    localReference: expect.any(String),
  });
  // The requests run one after the other, in the order of the list. The last one repeats a receipt
  // that was already accepted, which must not be an error for the same customer.
  expect([
    await sendReceipt({ productType: 'Game' }),
    await sendReceipt(),
    await sendReceipt(),
  ]).toEqual([400, 204, 204]);
  const entries = (await client.get('/licence')).body;
  expect(entries[1].paymentProviderInfo).toEqual({ type: 'MICROSOFT_IAP' });

  await client.signIn('nadia@corvane.example');
  await link();
  // The store's user and the product are the same as before, so this is the first customer's
  // purchase and can't be claimed again.
  expect(await sendReceipt()).toBe(409);
});
