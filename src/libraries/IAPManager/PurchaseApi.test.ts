import { expect, test, vi } from 'vitest';
import { PurchaseApi } from './PurchaseApi';
import { createTestDevice, paid } from './testing';

const build = vi.hoisted(() => ({ platform: 'androidtv' }));
vi.mock('../../platform/detection', async (load) => ({
  ...(await load<object>()),
  isFiretv: () => build.platform === 'firetv',
  get isPlatformTvos() {
    return build.platform === 'tvos';
  },
}));

/**
 * Decodes a receipt of Google's store. Expects its field `receiptData` to contain all other fields as
 * JSON.
 */
function decodeReceipt({ base64EncodedReceipt }: { base64EncodedReceipt: string }) {
  const bytes = Uint8Array.from(atob(base64EncodedReceipt), (char) => char.charCodeAt(0));
  const { receiptData, ...purchase } = JSON.parse(new TextDecoder().decode(bytes));
  expect(JSON.parse(receiptData)).toEqual(purchase);
  return purchase;
}

const payload = '{"purchaseStrategy":{"type":"PPV"},"id":35}';
const receipt = '{"orderId":"Bühne"}';
const amazon = (fields: object) => ({
  transactionReceipt: JSON.stringify({ receiptId: 'proof-1', ...fields }),
  userIdAmazon: 'proof-2',
});
const amazonItem = { amazonReceiptId: 'proof-1', amazonUserId: 'proof-2' };

test.each<[string, string, object, string | undefined, string, object]>([
  [
    'Google, ordered on this device',
    'androidtv',
    { transactionReceipt: receipt },
    payload,
    '/googlePlay/receipt',
    { orderId: 'Bühne', developerPayload: `inapp:night:${payload}` },
  ],
  [
    'Google, bought elsewhere',
    'androidtv',
    { transactionReceipt: receipt },
    undefined,
    '/googlePlay/receipt',
    { orderId: 'Bühne' },
  ],
  [
    'Amazon, a subscription',
    'firetv',
    amazon({ termSku: 'monthly' }),
    payload,
    '/amazoniap/receipt',
    { items: [{ ...amazonItem, amazonProductSku: 'monthly' }] },
  ],
  [
    'Amazon, a purchase',
    'firetv',
    amazon({ termSku: null }),
    payload,
    '/amazoniap/receipt',
    { items: [{ ...amazonItem, amazonProductSku: 'night' }] },
  ],
  [
    'Apple',
    'tvos',
    { transactionReceipt: 'proof', transactionDate: '1700' },
    payload,
    '/appleStore/receipt',
    { productIdentifier: 'night', transactionId: 't1', receipt: 'proof', purchaseDate: 1700 },
  ],
])('sends the receipt of %s', async (_, platform, fields, payload, path, expected) => {
  build.platform = platform;
  const { logged, post } = createTestDevice();
  const purchase = { ...paid('night', 't1'), ...fields };
  await PurchaseApi.sendReceipt(purchase, { account: 'robin', payload });
  const [[sentTo, body] = []] = post.mock.calls;
  expect(sentTo).toBe(path);
  expect(platform === 'androidtv' ? decodeReceipt(body as never) : body).toEqual(expected);
  expect(JSON.stringify(logged.mock.calls)).not.toContain('proof');
});
