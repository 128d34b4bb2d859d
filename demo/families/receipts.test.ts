import { expect, test } from 'vitest';
import { plans } from '../catalogue/plans';
import { films } from '../catalogue/titles';
import { productCodesOf } from '../records/licences';
import { type StoreName, salesOf } from '../store/sales';
import { demoForTest } from '../testing';

interface Purchase {
  productId: string;
  transactionId: string;
  transactionDate: number;
  transactionReceipt: string;
  userIdAmazon?: string;
}

const toBase64 = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64');

function googleBody(purchase: object, changes: object = {}) {
  const receipt = { ...purchase, receiptData: JSON.stringify(purchase), ...changes };
  return { base64EncodedReceipt: toBase64(receipt) };
}

const purchaseIn = ({ base64EncodedReceipt }: { base64EncodedReceipt: string }) => {
  const { receiptData } = JSON.parse(Buffer.from(base64EncodedReceipt, 'base64').toString());
  return JSON.parse(receiptData);
};

/**
 * The endpoint for the receipts of each billing store, and the request that clients create from a
 * purchase.
 */
const receipts: Record<StoreName, { path: string; bodyOf: (purchase: Purchase) => object }> = {
  google: {
    path: '/googlePlay/receipt',
    bodyOf: ({ transactionReceipt }) => googleBody(JSON.parse(transactionReceipt)),
  },
  amazon: {
    path: '/amazoniap/receipt',
    bodyOf: ({ transactionReceipt, userIdAmazon, productId }) => {
      const { receiptId } = JSON.parse(transactionReceipt);
      const amazonProductSku = productId;
      return {
        items: [{ amazonReceiptId: receiptId, amazonUserId: userIdAmazon, amazonProductSku }],
      };
    },
  },
  apple: {
    path: '/appleStore/receipt',
    bodyOf: ({ productId, transactionId, transactionDate, transactionReceipt }) => ({
      productIdentifier: productId,
      transactionId,
      receipt: transactionReceipt,
      purchaseDate: transactionDate,
    }),
  },
};
const stores = Object.keys(receipts) as StoreName[];

type PlanName = keyof typeof plans;

/** Signs in a viewer on a device with a billing store. */
async function setWithStore(store: StoreName = 'google') {
  const client = await demoForTest();
  await client.signIn();
  const { path, bodyOf } = receipts[store];
  const send = (body: object) => client.post(path, { body });
  return {
    ...client,
    send,
    bodyOf,
    prove: (purchase: Purchase) => send(bodyOf(purchase)),
    async buy(name: PlanName, replaces?: Purchase): Promise<Purchase> {
      const [productId] = productCodesOf(plans[name]);
      const body = { customer: 'this set', productId, replaces: replaces?.transactionId };
      return (await client.post(`${client.address}/store/${store}/purchases`, { body })).body;
    },
    /** Returns the names of the plans for which the account pays. */
    async paid() {
      const { body } = await client.get('/licence');
      return body.flatMap((entry: { licence: { name: string }; paymentProviderInfo?: object }) =>
        entry.paymentProviderInfo ? [entry.licence.name] : [],
      );
    },
  };
}

test.each(stores)('what the store of %s has sold belongs to who proves it first', async (store) => {
  const { buy, prove, paid, signIn, signInAsGuest, get } = await setWithStore(store);
  const film = `/vod/${films.find(({ licenceId }) => licenceId === plans.cinema.id)?.id}`;
  const purchase = await buy('cinema');
  await signInAsGuest();
  expect((await prove(purchase)).status).toBe(403);

  await signIn();
  expect((await get(film)).body.accessLevel).toBe('DENIED');
  const answers = await Promise.all([prove(purchase), prove(purchase)]);
  expect(answers.map(({ status }) => status)).toEqual([204, 204]);
  expect(await paid()).toEqual(['Cinema']);
  expect((await get(film)).body).toMatchObject({ accessLevel: 'GRANTED', availablePurchases: [] });

  await signIn('nadia@corvane.example');
  expect((await prove(purchase)).status).toBe(409);
  expect(await paid()).toEqual([]);
});

const ofArena = { productId: 'ktx.corvane.arena' };

test.each<[string, StoreName, number, (body: never) => object]>([
  ['no receipt', 'google', 400, () => ({})],
  [
    'a receipt in another alphabet',
    'google',
    400,
    ({ base64EncodedReceipt }) => ({ base64EncodedReceipt: `${base64EncodedReceipt}-_` }),
  ],
  [
    'a copy that says something else',
    'google',
    400,
    (body) => googleBody(purchaseIn(body), { receiptData: '{}' }),
  ],
  [
    'the payload of another plan',
    'google',
    400,
    (body) => {
      const developerPayload = 'subs:ktx.corvane.arena:{"id":32}';
      return googleBody({ ...purchaseIn(body), developerPayload });
    },
  ],
  [
    'another plan than was sold',
    'google',
    403,
    (body) => googleBody({ ...purchaseIn(body), ...ofArena }),
  ],
  [
    'two items',
    'amazon',
    400,
    ({ items }: { items: object[] }) => ({ items: [...items, ...items] }),
  ],
  [
    'the customer of another set',
    'amazon',
    403,
    ({ items: [item] }: { items: object[] }) => ({
      items: [{ ...item, amazonUserId: 'somebody' }],
    }),
  ],
  ['a date as text', 'apple', 400, (body: object) => ({ ...body, purchaseDate: 'today' })],
  ['a receipt that nobody signed', 'apple', 403, (body: object) => ({ ...body, receipt: 'paid' })],
])('%s gives no plan', async (_, store, status, change) => {
  const { buy, send, bodyOf, paid } = await setWithStore(store);
  const body = bodyOf(await buy('cinema'));
  expect((await send(change(body as never))).status).toBe(status);
  expect(await paid()).toEqual([]);
  expect((await send(body)).status).toBe(204);
});

test('a receipt may say what the viewer asked for', async () => {
  const { buy, send, paid } = await setWithStore();
  const { transactionReceipt, productId } = await buy('fightNight');
  const developerPayload = `inapp:${productId}:{"purchaseStrategy":{"type":"PPV"},"id":35}`;
  await send(googleBody({ ...JSON.parse(transactionReceipt), developerPayload }));
  expect(await paid()).toEqual(['Fight Night Pass']);
});

test('of a family an account has the plan that was bought last, also after restoring', async () => {
  const { buy, prove, paid } = await setWithStore();
  const cinema = await buy('cinema');
  const arena = await buy('arena');
  await Promise.all([cinema, arena].map(prove));
  const cinemaPlus = await buy('cinemaPlus', cinema);
  expect(await paid()).toEqual(['Arena']);
  await prove(cinemaPlus);
  expect(await paid()).toEqual(['Cinema Plus', 'Arena']);
  const answers = await Promise.all([cinemaPlus, cinema, arena].map(prove));
  expect(answers.map(({ status }) => status)).toEqual([204, 204, 204]);
  expect(await paid()).toEqual(['Cinema Plus', 'Arena']);
});

test('an older purchase whose receipt comes late takes nothing away', async () => {
  const { buy, prove, paid, post, address, world } = await setWithStore();
  const cinema = await buy('cinema');
  world.clock.forward(1000);
  const body = {
    email: 'robin@corvane.example',
    licenceId: 33,
    status: 'ACTIVE',
    provider: 'STRIPE',
  };
  await post(`${address}/control/plans`, { body });
  expect((await prove(cinema)).status).toBe(204);
  expect(await paid()).toEqual(['Cinema Plus']);
});

test('what is paid for later opens nothing before, and counts from then on', async () => {
  const { buy, prove, paid, post, address, world } = await setWithStore();
  const purchase = await buy('cinemaPlus');
  Object.assign(salesOf({ world }).get(purchase.transactionId) ?? {}, { isPending: true });
  expect((await prove(purchase)).status).toBe(403);
  world.clock.forward(1000);
  await prove(await buy('cinema'));
  expect(await paid()).toEqual(['Cinema']);
  world.clock.forward(1000);
  await post(`${address}/control/store/pay`);
  await prove(purchase);
  expect(await paid()).toEqual(['Cinema Plus']);
});
