/*
 * Runs purchases through a demo service from order to receipt, and checks when a receipt gives an
 * account its plan. `signInWithStore` starts a new demo for each call and returns the client with
 * helpers: `buy` places an order, `sendReceipt` turns the purchase into the store's request and
 * posts it, and `paidPlans` reads the result back. Buying alone gives the account nothing, so
 * tests have to send the receipt before they expect a plan. Tests that need a malformed request
 * build the body with `bodyOf`, change it, and post it with `postReceipt`.
 */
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

/**
 * The purchase is in the request twice: as fields and, as JSON text, in `receiptData`. A change
 * made to `purchase` reaches both copies, so they still agree. A change passed in `changes` is
 * spread last and reaches only the outer object, which is how a test makes the copies differ.
 */
function googleBody(purchase: object, changes: object = {}) {
  const receipt = { ...purchase, receiptData: JSON.stringify(purchase), ...changes };
  return { base64EncodedReceipt: toBase64(receipt) };
}

/**
 * Undoes `googleBody`: decodes the Base64 and parses the inner copy, so that a test can alter one
 * field and encode the purchase again.
 */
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
    // For Google and Amazon, `transactionReceipt` is JSON text that has to be parsed first. For
    // Apple it is passed on as it is.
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
/**
 * The cast holds because the type of `receipts` demands exactly one entry for each store name.
 */
const stores = Object.keys(receipts) as StoreName[];

type PlanName = keyof typeof plans;

/** Signs in a viewer on a device with a billing store. */
async function signInWithStore(store: StoreName = 'google') {
  const client = await demoForTest();
  await client.signIn();
  const { path, bodyOf } = receipts[store];
  const postReceipt = (body: object) => client.post(path, { body });
  return {
    ...client,
    postReceipt,
    bodyOf,
    sendReceipt: (purchase: Purchase) => postReceipt(bodyOf(purchase)),
    async buy(name: PlanName, replaces?: Purchase): Promise<Purchase> {
      // A plan can have several product codes; the first one is ordered.
      const [productId] = productCodesOf(plans[name]);
      const body = { customer: 'this device', productId, replaces: replaces?.transactionId };
      return (await client.post(`${client.address}/store/${store}/purchases`, { body })).body;
    },
    /** Returns the names of the plans for which the account pays. */
    async paidPlans() {
      // Plans without `paymentProviderInfo` are dropped, so an account that pays for nothing gives
      // an empty list.
      const { body } = await client.get('/licence');
      return body.flatMap((entry: { licence: { name: string }; paymentProviderInfo?: object }) =>
        entry.paymentProviderInfo ? [entry.licence.name] : [],
      );
    },
  };
}

test.each(stores)('a purchase in the %s store belongs to one account', async (store) => {
  const { buy, sendReceipt, paidPlans, signIn, signInAsGuest, get } = await signInWithStore(store);
  const film = `/vod/${films.find(({ licenceId }) => licenceId === plans.cinema.id)?.id}`;
  const purchase = await buy('cinema');
  // A guest can't redeem the purchase (403), and the attempt must not use it up, because the
  // account that signs in next redeems it successfully.
  await signInAsGuest();
  expect((await sendReceipt(purchase)).status).toBe(403);

  await signIn();
  expect((await get(film)).body.accessLevel).toBe('DENIED');
  // Sending the same receipt twice at once must succeed both times and still give one plan.
  // Clients may repeat a receipt, so a repetition by the owner isn't an error.
  const responses = await Promise.all([sendReceipt(purchase), sendReceipt(purchase)]);
  expect(responses.map(({ status }) => status)).toEqual([204, 204]);
  expect(await paidPlans()).toEqual(['Cinema']);
  expect((await get(film)).body).toMatchObject({
    accessLevel: 'GRANTED',
    availablePurchases: [],
  });

  // For a second account the same receipt is a conflict (409), unlike the 403 for a purchase that
  // the store doesn't know.
  await signIn('nadia@corvane.example');
  expect((await sendReceipt(purchase)).status).toBe(409);
  expect(await paidPlans()).toEqual([]);
});

const arenaProduct = { productId: 'ktx.corvane.arena' };

// Each row has a name, a store, the expected status and a function that spoils a valid body. The
// parameter is `never` because the stores have bodies of different shapes, and a function with any
// parameter type fits it.
test.each<[string, StoreName, number, (body: never) => object]>([
  ['no receipt', 'google', 400, () => ({})],
  [
    'a receipt in Base64 with wrong characters',
    'google',
    400,
    ({ base64EncodedReceipt }) => ({ base64EncodedReceipt: `${base64EncodedReceipt}-_` }),
  ],
  [
    'a receipt whose copy of the purchase differs',
    'google',
    400,
    (body) => googleBody(purchaseIn(body), { receiptData: '{}' }),
  ],
  [
    'the payload of another plan',
    'google',
    400,
    (body) => {
      // `googleBody` encodes the altered purchase again, so `receiptData` still matches and the
      // request gets as far as the check of the payload. The product stays the one that was
      // bought, and only the payload names another.
      const developerPayload = 'subs:ktx.corvane.arena:{"id":32}';
      return googleBody({ ...purchaseIn(body), developerPayload });
    },
  ],
  [
    'a receipt for a plan that was not sold',
    'google',
    403,
    (body) => googleBody({ ...purchaseIn(body), ...arenaProduct }),
  ],
  [
    'two items',
    'amazon',
    400,
    ({ items }: { items: object[] }) => ({ items: [...items, ...items] }),
  ],
  [
    'the customer of another device',
    'amazon',
    403,
    ({ items: [item] }: { items: object[] }) => ({
      items: [{ ...item, amazonUserId: 'somebody' }],
    }),
  ],
  ['a date as text', 'apple', 400, (body: object) => ({ ...body, purchaseDate: 'today' })],
  ['a receipt without a signature', 'apple', 403, (body: object) => ({ ...body, receipt: 'paid' })],
])('%s is rejected', async (_, store, status, change) => {
  const { buy, postReceipt, bodyOf, paidPlans } = await signInWithStore(store);
  const body = bodyOf(await buy('cinema'));
  expect((await postReceipt(change(body as never))).status).toBe(status);
  expect(await paidPlans()).toEqual([]);
  // The untouched body must still be accepted, which proves that the rejected request neither
  // claimed nor blocked the purchase.
  expect((await postReceipt(body)).status).toBe(204);
});

test('a receipt can contain the order of the plan', async () => {
  const { buy, postReceipt, paidPlans } = await signInWithStore();
  const { transactionReceipt, productId } = await buy('fightNight');
  // The payload is compared as text, so the order of the keys matters: `purchaseStrategy` comes
  // before `id`.
  const developerPayload = `inapp:${productId}:{"purchaseStrategy":{"type":"PPV"},"id":35}`;
  await postReceipt(googleBody({ ...JSON.parse(transactionReceipt), developerPayload }));
  expect(await paidPlans()).toEqual(['Fight Night Pass']);
});

test('an account has the latest plan of a family, even if older purchases are restored', async () => {
  const { buy, sendReceipt, paidPlans } = await signInWithStore();
  const cinema = await buy('cinema');
  const arena = await buy('arena');
  await Promise.all([cinema, arena].map(sendReceipt));
  // Ordering the replacement already ends Cinema, before any receipt for Cinema Plus has arrived.
  // That leaves only Arena, which belongs to another family and isn't affected.
  const cinemaPlus = await buy('cinemaPlus', cinema);
  expect(await paidPlans()).toEqual(['Arena']);
  await sendReceipt(cinemaPlus);
  expect(await paidPlans()).toEqual(['Cinema Plus', 'Arena']);
  // Restoring sends the replaced purchase after its successor. It is answered with 204 like the
  // others, but must not bring Cinema back.
  const responses = await Promise.all([cinemaPlus, cinema, arena].map(sendReceipt));
  expect(responses.map(({ status }) => status)).toEqual([204, 204, 204]);
  expect(await paidPlans()).toEqual(['Cinema Plus', 'Arena']);
});

test('a late receipt of an older purchase does not replace a newer plan', async () => {
  const { buy, sendReceipt, paidPlans, post, address, world } = await signInWithStore();
  const cinema = await buy('cinema');
  // Moves the clock by a second so that the plan set through the control endpoint is newer than
  // the sale of Cinema, whose receipt arrives last.
  world.clock.forward(1000);
  const body = {
    email: 'robin@corvane.example',
    licenceId: 33,
    status: 'ACTIVE',
    provider: 'STRIPE',
  };
  await post(`${address}/control/plans`, { body });
  expect((await sendReceipt(cinema)).status).toBe(204);
  expect(await paidPlans()).toEqual(['Cinema Plus']);
});

test('a pending purchase gives no plan before it is paid for', async () => {
  const { buy, sendReceipt, paidPlans, post, address, world } = await signInWithStore();
  const purchase = await buy('cinemaPlus');
  // Marks the sale as pending directly in the records of the store. The empty object only
  // satisfies the type when there is no such sale.
  Object.assign(salesOf({ world }).get(purchase.transactionId) ?? {}, { isPending: true });
  expect((await sendReceipt(purchase)).status).toBe(403);
  world.clock.forward(1000);
  await sendReceipt(await buy('cinema'));
  expect(await paidPlans()).toEqual(['Cinema']);
  world.clock.forward(1000);
  // Cinema Plus was ordered before Cinema but is paid for after it. Once paid, it must count as
  // the later plan and replace Cinema.
  await post(`${address}/control/store/pay`);
  await sendReceipt(purchase);
  expect(await paidPlans()).toEqual(['Cinema Plus']);
});
