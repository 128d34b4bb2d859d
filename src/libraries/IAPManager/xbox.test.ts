import { expect, onTestFinished, test, vi } from 'vitest';
import { showAlert } from '../../alerts/showAlert';
import { $storage } from '../../foundation/storage';
import { XboxPurchaseStatus, xboxStore } from '../../platform/xboxStore';
import { createPurchaseManager } from './IAPManager';
import { advanceTime, createTestDevice, httpError, plan, switchViewer } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');
vi.mock('../../foundation/identity', async (load) => ({ ...(await load<object>()), isXbox: true }));

const { SUCCESSFUL_PURCHASE, ALREADY_OWNED, UNSUCCESSFUL_PURCHASE } = XboxPurchaseStatus;

const soldOnXbox = (id: number, name: string) => {
  const { licence, ...entry } = plan(id, name);
  return { ...entry, licence: { ...licence, microsoftIAPCodes: ['gone', name] } };
};
const FOUR_DAYS_MS = 4 * 24 * 60 * 60_000;
const plans = [soldOnXbox(1, 'cinema'), soldOnXbox(2, 'cinemaPlus')];

/** Starts the client on an Xbox whose user has bought nothing yet. The viewer "robin" is signed in. */
async function startOnXbox() {
  const { get, post, shownMessages, shownPlans } = createTestDevice();
  get.mockImplementation((async (path: string) => ({
    parsedData: path === '/licence' ? plans : { accessToken: 'token', localReference: 'robin' },
  })) as typeof get);

  const owned = new Set<string>();
  /** The billing store's answer to a purchase request. */
  const sell = vi.fn(async (id: string) => {
    if (owned.has(id)) return { status: ALREADY_OWNED as number };
    owned.add(id);
    return { status: SUCCESSFUL_PURCHASE as number };
  });
  /** Whether the billing store already lists the products that it has sold. */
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

  let manager = createPurchaseManager(xboxStore);
  onTestFinished(() => {
    manager.destroy();
    vi.unstubAllGlobals();
  });
  await manager.init();
  return {
    owned,
    isListed,
    post,
    shownMessages,
    shownPlans,
    sell,
    async buy(productId = 'cinema') {
      const callback = vi.fn();
      const licenceId = productId === 'cinema' ? 1 : 2;
      const purchaseStrategy = { type: 'SUBSCRIPTION' } as const;
      await manager.fetchLicences();
      manager.subscribe({ productId, licenceId, purchaseStrategy, page: undefined, callback });
      await advanceTime();
      return callback.mock.calls;
    },
    async restart() {
      manager.destroy();
      vi.clearAllTimers();
      manager = createPurchaseManager(xboxStore);
      await manager.init();
      await advanceTime();
    },
    /** Returns the account and the product of each receipt that was sent to the service. */
    receipts: () =>
      post.mock.calls.map(([, body, options]) => [
        (options as { user: string }).user,
        (body as { productStoreId: string }).productStoreId,
      ]),
  };
}

test('a purchase sends its receipt to the service, also when the viewer buys the plan again', async () => {
  const { buy, post, shownMessages } = await startOnXbox();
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
  expect(shownMessages()).toEqual([]);
});

type Xbox = Awaited<ReturnType<typeof startOnXbox>>;

/**
 * The viewer Robin buys a plan, but the client is closed before it gets the billing store's answer.
 * Then another viewer, Nadia, signs in.
 */
async function endWhileRobinPays({ buy, owned, restart, sell }: Xbox) {
  sell.mockImplementationOnce((id) => {
    owned.add(id);
    return new Promise(() => {});
  });
  await buy();
  switchViewer({ sub: 'nadia' });
  await restart();
}

test.each<[string, (xbox: Xbox) => Promise<void>, string[]]>([
  [
    'the client ended days ago, before the billing store had answered',
    async (xbox) => {
      await endWhileRobinPays(xbox);
      vi.setSystemTime(Date.now() + FOUR_DAYS_MS);
    },
    ['checkoutSuccessful'],
  ],
  [
    'another account signed in before the billing store had answered',
    async ({ buy, owned, sell }) => {
      sell.mockImplementationOnce(async (id) => {
        switchViewer({ sub: 'nadia' });
        owned.add(id);
        return { status: SUCCESSFUL_PURCHASE };
      });
      await buy();
    },
    ['checkoutSuccessful'],
  ],
  [
    'the billing store lists it only after the next account has tried to buy it',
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
      switchViewer({ sub: 'nadia' });
      await restart();
    },
    [],
  ],
])('a plan is only delivered to its buyer although %s', async (_, act, messages) => {
  const xbox = await startOnXbox();
  const { buy, receipts, shownMessages } = xbox;
  await act(xbox);
  vi.clearAllMocks();
  expect(await buy()).toEqual([[expect.anything()]]);
  expect([receipts(), shownMessages()]).toEqual([[], ['purchaseOfAnotherAccountDescription']]);
  vi.clearAllMocks();
  switchViewer({ sub: 'robin' });
  await advanceTime();
  expect([receipts(), shownMessages()]).toEqual([[['robin', 'cinema']], messages]);
});

test.each<[string, (xbox: Xbox) => Promise<unknown>]>([
  [
    'robin cancelled its purchase',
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
    'the billing store still lists the same pass of robin, which can be bought again',
    async ({ buy, sell }) => {
      await buy();
      sell.mockResolvedValueOnce({ status: SUCCESSFUL_PURCHASE });
    },
  ],
  ['it was bought on another console', async ({ owned }) => owned.add('cinema')],
])('nadia gets a plan although %s', async (_, act) => {
  const xbox = await startOnXbox();
  const { buy, post, receipts, restart } = xbox;
  await act(xbox);
  switchViewer({ sub: 'nadia' });
  post.mockRejectedValue(httpError(500));
  expect(await buy()).toEqual([[expect.anything()]]);
  post.mockResolvedValue({});
  vi.clearAllMocks();
  expect(await buy()).toEqual([[undefined]]);
  await restart();
  switchViewer({ sub: 'robin' });
  await advanceTime();
  expect(receipts()).toEqual([['nadia', 'cinema']]);
});

test('a message says that a receipt is rejected for good, and buying the plan again sends it again', async () => {
  const { buy, post, receipts, shownMessages, sell } = await startOnXbox();
  post.mockRejectedValueOnce(httpError(409));
  expect(await buy()).toEqual([[expect.anything()]]);
  expect([receipts().length, shownMessages()]).toEqual([1, ['purchaseRefusedDescription']]);
  expect(await buy()).toEqual([[undefined]]);
  expect(await Promise.all(sell.mock.results.map(({ value }) => value))).toEqual([
    { status: SUCCESSFUL_PURCHASE },
    { status: ALREADY_OWNED },
  ]);
});

test('after an unclear answer of the billing store, another plan of the family is sold as soon as the time in the message is over', async () => {
  const { buy, sell } = await startOnXbox();
  const SERVER_ERROR = 4;
  sell.mockResolvedValueOnce({ status: SERVER_ERROR });
  await buy();
  await buy('cinemaPlus');
  expect(sell).toHaveBeenCalledTimes(1);
  expect(vi.mocked(showAlert).mock.lastCall).toMatchObject([
    { subtitle: 'purchaseToFinish', tokens: { time: '1 minute' } },
  ]);
  expect(await buy('cinemaPlus')).toEqual([[undefined]]);
});

test('no other plan of the family is sold, even before the service has the receipt of the first one', async () => {
  const { buy, shownPlans, post, shownMessages, sell } = await startOnXbox();
  post.mockRejectedValue(httpError(500));
  await buy();
  vi.mocked(sell).mockClear();
  await buy('cinemaPlus');
  expect(sell).not.toHaveBeenCalled();
  expect([shownMessages().at(-1), shownPlans()]).toEqual(['toManageYourSubscriptions', []]);
});
