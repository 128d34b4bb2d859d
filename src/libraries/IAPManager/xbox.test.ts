import { expect, onTestFinished, test, vi } from 'vitest';
import { $storage } from '../../foundation/storage';
import { XboxPurchaseStatus, xboxStore } from '../../platform/xboxStore';
import { purchaseManagerFor } from './IAPManager';
import { enter, pass, plan, refusal, setForTest } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');
vi.mock('../../foundation/identity', async (load) => ({ ...(await load<object>()), isXbox: true }));

const { SUCCESSFUL_PURCHASE, ALREADY_OWNED, UNSUCCESSFUL_PURCHASE } = XboxPurchaseStatus;

const soldOnXbox = (id: number, name: string) => {
  const { licence, ...entry } = plan(id, name);
  return { ...entry, licence: { ...licence, microsoftIAPCodes: ['gone', name] } };
};
const DAYS = 4 * 24 * 60 * 60_000;
const plans = [soldOnXbox(1, 'cinema'), soldOnXbox(2, 'cinemaPlus')];

/** An Xbox whose user has bought nothing yet, and whose viewer is robin. */
async function turnOn() {
  const { get, post, said, named } = setForTest();
  get.mockImplementation((async (path: string) => ({
    parsedData: path === '/licence' ? plans : { accessToken: 'token', localReference: 'robin' },
  })) as typeof get);

  const owned = new Set<string>();
  /** What the store does when it is asked for a product. */
  const sell = vi.fn(async (id: string) => {
    if (owned.has(id)) return { status: ALREADY_OWNED as number };
    owned.add(id);
    return { status: SUCCESSFUL_PURCHASE as number };
  });
  /** Whether the store's list is up to date. */
  const isListed = vi.fn(() => true);
  const lookup = (id: string) => ({
    storeId: id,
    productKind: 'Durable',
    skus: [{ storeId: `${id}/0010` }],
    get isInUserCollection() {
      return isListed() && owned.has(id);
    },
    requestPurchaseAsync: () => sell(id),
  });
  const context = {
    getCustomerCollectionsIdAsync: async (token: string) => `customer for ${token}`,
    getAssociatedStoreProductsAsync: async () => ({
      products: { hasKey: (id: string) => id.startsWith('cinema'), lookup },
    }),
  };
  vi.stubGlobal('Windows', {
    Services: { Store: { StoreContext: { getDefault: () => context } } },
  });

  let manager = purchaseManagerFor(xboxStore);
  onTestFinished(() => {
    manager.destroy();
    vi.unstubAllGlobals();
  });
  await manager.init();
  return {
    owned,
    isListed,
    post,
    said,
    named,
    sell,
    async buy(productId = 'cinema') {
      const callback = vi.fn();
      const licenceId = productId === 'cinema' ? 1 : 2;
      const purchaseStrategy = { type: 'SUBSCRIPTION' } as const;
      await manager.fetchLicences();
      manager.subscribe({ productId, licenceId, purchaseStrategy, page: undefined, callback });
      await pass();
      return callback.mock.calls;
    },
    async restart() {
      manager.destroy();
      vi.clearAllTimers();
      manager = purchaseManagerFor(xboxStore);
      await manager.init();
      await pass();
    },
    /** The receipts that the service has got, each with the account that it is for. */
    receipts: () =>
      post.mock.calls.map(([, body, options]) => [
        (options as { user: string }).user,
        (body as { productStoreId: string }).productStoreId,
      ]),
  };
}

test('a purchase is confirmed by the service, also when the service has lost it since', async () => {
  const { buy, post, said } = await turnOn();
  expect(await buy()).toEqual([[undefined]]);
  expect(await buy()).toEqual([[undefined]]);
  const receipt = {
    productStoreId: 'cinema',
    skuId: '0010',
    productType: 'Durable',
    userStoreId: 'customer for token',
  };
  const call = ['/microsoftiap/receipt', receipt, { user: 'robin' }];
  expect(post.mock.calls).toEqual([call, call]);
  expect(said()).toEqual([]);
});

type Xbox = Awaited<ReturnType<typeof turnOn>>;

/** Ends the client after the store has sold the plan and before it has answered. Then nadia signs in. */
async function endWhileRobinPays({ buy, owned, restart, sell }: Xbox) {
  sell.mockImplementationOnce((id) => {
    owned.add(id);
    return new Promise(() => {});
  });
  await buy();
  enter({ sub: 'nadia' });
  await restart();
}

test.each<[string, (xbox: Xbox) => Promise<void>, string[]]>([
  [
    'the client ended before the store had answered, days ago',
    async (xbox) => {
      await endWhileRobinPays(xbox);
      vi.setSystemTime(Date.now() + DAYS);
    },
    ['checkoutSuccessful'],
  ],
  [
    'another account signed in before the store had answered',
    async ({ buy, owned, sell }) => {
      sell.mockImplementationOnce(async (id) => {
        enter({ sub: 'nadia' });
        owned.add(id);
        return { status: SUCCESSFUL_PURCHASE };
      });
      await buy();
    },
    ['checkoutSuccessful'],
  ],
  [
    'the store lists it only after the next account has pressed it',
    async (xbox) => {
      await endWhileRobinPays(xbox);
      xbox.isListed.mockReturnValueOnce(false).mockReturnValueOnce(false);
    },
    ['checkoutSuccessful'],
  ],
  [
    'an earlier version of the client sold it',
    async ({ owned, restart }) => {
      owned.add('cinema');
      await $storage.set('xboxBuyers', JSON.stringify({ cinema: 'robin' }));
      enter({ sub: 'nadia' });
      await restart();
    },
    [],
  ],
])('a plan is its buyer’s alone, though %s', async (_, act, words) => {
  const xbox = await turnOn();
  const { buy, receipts, said } = xbox;
  await act(xbox);
  vi.clearAllMocks();
  expect(await buy()).toEqual([[expect.anything()]]);
  expect([receipts(), said()]).toEqual([[], ['purchaseOfAnotherAccountDescription']]);
  vi.clearAllMocks();
  enter({ sub: 'robin' });
  await pass();
  expect([receipts(), said()]).toEqual([[['robin', 'cinema']], words]);
});

test.each<[string, (xbox: Xbox) => Promise<unknown>]>([
  [
    'robin has cancelled its purchase',
    async ({ buy, sell }) => {
      sell.mockResolvedValueOnce({ status: UNSUCCESSFUL_PURCHASE });
      await buy();
    },
  ],
  [
    'the client ended before robin had paid',
    async ({ buy, restart, sell }) => {
      sell.mockReturnValueOnce(new Promise(() => {}));
      await buy();
      await restart();
    },
  ],
  [
    'robin had it before',
    async ({ buy, owned }) => {
      await buy();
      owned.clear();
    },
  ],
  [
    'the store still lists the same pass of robin, which can be bought again',
    async ({ buy, sell }) => {
      await buy();
      sell.mockResolvedValueOnce({ status: SUCCESSFUL_PURCHASE });
    },
  ],
  ['it was bought on another console', async ({ owned }) => owned.add('cinema')],
])('nadia gets a plan, though %s', async (_, act) => {
  const xbox = await turnOn();
  const { buy, post, receipts, restart } = xbox;
  await act(xbox);
  enter({ sub: 'nadia' });
  post.mockRejectedValue(refusal(500));
  expect(await buy()).toEqual([[expect.anything()]]);
  post.mockResolvedValue({});
  vi.clearAllMocks();
  expect(await buy()).toEqual([[undefined]]);
  await restart();
  enter({ sub: 'robin' });
  await pass();
  expect(receipts()).toEqual([['nadia', 'cinema']]);
});

test('a receipt that is rejected for good says so, and goes out again when the plan is pressed', async () => {
  const { buy, post, receipts, said, sell } = await turnOn();
  post.mockRejectedValueOnce(refusal(409));
  expect(await buy()).toEqual([[expect.anything()]]);
  expect([receipts().length, said()]).toEqual([1, ['purchaseRefusedDescription']]);
  expect(await buy()).toEqual([[undefined]]);
  expect(await Promise.all(sell.mock.results.map(({ value }) => value))).toEqual([
    { status: SUCCESSFUL_PURCHASE },
    { status: ALREADY_OWNED },
  ]);
});

test('no other plan of the family is sold, also before the service knows of the first one', async () => {
  const { buy, named, post, said, sell } = await turnOn();
  post.mockRejectedValue(refusal(500));
  await buy();
  vi.mocked(sell).mockClear();
  await buy('cinemaPlus');
  expect(sell).not.toHaveBeenCalled();
  expect([said().at(-1), named()]).toEqual(['toManageYourSubscriptions', []]);
});
