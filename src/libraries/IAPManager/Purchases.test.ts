import { expect, test, vi } from 'vitest';
import { showAlert } from '../../alerts/showAlert';
import { $storage } from '../../foundation/storage';
import type { $tokens } from '../../foundation/tokens';
import type { StoreError } from '../../platform/storeBilling';
import { ORDERS_KEY } from './storedOrders';
import { connected, enter, family, nameless, paid, pass, pending, plan, refusal } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

type Set = Awaited<ReturnType<typeof connected>>;

test('a purchase is proved to the service, finished at the store, and told without a word', async () => {
  const { billing, buy, purchases, receipts, said } = await connected();
  const callback = buy('cinema');
  await pass();
  expect(callback.mock.calls).toEqual([[undefined]]);
  expect(receipts()).toEqual(['cinema-1']);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
  expect(purchases()).toMatchObject({ isPurchasing: false, isSendingReceipt: false, error: false });
  expect(said()).toEqual([]);
});

const cancelled = { code: 'E_USER_CANCELLED', debugMessage: 'The customer has cancelled' };
const declined = { code: 'E_DECLINED', debugMessage: 'Card declined' };
const unknown = { code: 'E_UNKNOWN', debugMessage: 'E 17' };

test.each<[string, (set: Set) => () => Promise<void>, string[]]>([
  [
    'cancelled',
    ({ refuse }) =>
      () =>
        refuse(cancelled),
    [],
  ],
  ['cancelled without a word before', () => () => Promise.reject(cancelled), []],
  [
    'refused',
    ({ refuse }) =>
      () =>
        refuse(declined),
    ['Card declined'],
  ],
  [
    'failed',
    ({ refuse }) =>
      () =>
        refuse(unknown),
    ['__##anErrorOccured##__'],
  ],
  ['without an answer', () => async () => {}, ['purchaseUnansweredDescription']],
  [
    'paid later',
    ({ tell }) =>
      async () =>
        tell(pending('cinema')),
    ['purchasePending'],
  ],
])('no plan and no receipt: %s', async (_, outcome, expected) => {
  const set = await connected();
  set.sell.mockImplementation(outcome(set));
  const callback = set.buy('cinema');
  await pass();
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(set.said()).toEqual(expected);
  expect([set.receipts(), set.purchases().isPurchasing]).toEqual([[], false]);
});

const NEVER = new Promise<void>(() => {});
const later = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
const owned = { code: 'E_ALREADY_OWNED', debugMessage: 'You already have this' };

test.each<[string, (set: Set) => () => Promise<void>]>([
  [
    'fails the request after it has told of the purchase',
    ({ refuse, tell }) =>
      async () => {
        tell(paid('cinema'));
        await refuse(unknown);
      },
  ],
  [
    'never answers the request',
    ({ tell }) =>
      () => {
        tell(paid('cinema'));
        return NEVER;
      },
  ],
  [
    'answers before it tells of the purchase',
    ({ tell }) =>
      async () =>
        void later(3000).then(() => tell(paid('cinema'))),
  ],
  [
    'tells of no purchase, but lists it',
    (set) => async () => {
      set.owned.push(paid('cinema'));
    },
  ],
  [
    'sells, and then loses its answer',
    (set) => async () => {
      set.owned.push(paid('cinema'));
      throw new Error('No connection');
    },
  ],
  [
    'sells, and then refuses the same request',
    (set) => async () => {
      set.owned.push(paid('cinema'));
      await set.refuse(owned);
    },
  ],
  [
    'names the family of a plan, and the plan in the receipt alone',
    ({ tell }) =>
      async () => {
        const purchase = paid('films', 'cinema-1');
        const receipt = JSON.parse(purchase.transactionReceipt ?? '');
        tell({
          ...purchase,
          transactionReceipt: JSON.stringify({ ...receipt, termSku: 'cinema' }),
        });
      },
  ],
  [
    'never hears that the plan is there',
    ({ billing, tell }) => {
      billing.finishTransaction.mockReturnValue(NEVER);
      return async () => tell(paid('cinema'));
    },
  ],
  [
    'is on a set without room for a word',
    ({ tell }) => {
      vi.spyOn($storage, 'set').mockRejectedValue(new Error('Full'));
      vi.spyOn($storage, 'get').mockRejectedValue(new Error('Forbidden'));
      return async () => tell(paid('cinema'));
    },
  ],
])('the viewer gets at once what they have paid for where the store %s', async (_, outcome) => {
  const set = await connected();
  set.sell.mockImplementation(outcome(set));
  const callback = set.buy('cinema');
  await pass(10_000);
  expect([callback.mock.calls, set.receipts(), set.said()]).toEqual([
    [[undefined]],
    ['cinema-1'],
    [],
  ]);
});

test('what was paid for as the client ended is the buyer’s alone, who gets it when they are back', async () => {
  const { buy, owned: bought, receipts, refuse, restart, said, sell } = await connected();
  sell.mockImplementationOnce(() => {
    bought.push(paid('cinema'));
    return NEVER;
  });
  buy('cinema');
  await pass(0);
  enter({ sub: 'nadia' });
  const next = await restart();
  next.restore();
  await pass();
  expect(said()).toEqual(['purchaseOfAnotherAccountDescription']);
  sell.mockImplementationOnce(() => refuse(owned));
  const callback = vi.fn();
  next.subscribe({ productId: 'cinema', licenceId: 1, page: undefined, callback });
  await pass();
  expect(said()).toEqual(Array(2).fill('purchaseOfAnotherAccountDescription'));
  expect([callback.mock.calls.length, receipts()]).toEqual([1, []]);

  enter({ sub: 'robin' });
  await pass();
  expect(receipts()).toEqual(['cinema-1']);
  expect(said()).toContain('checkoutSuccessful');
});

test('whoever wants to buy once more what never opened gets it without paying', async () => {
  const { buy, post, receipts, refuse, said, sell } = await connected();
  post.mockRejectedValue(refusal(500));
  buy('cinema');
  await pass();
  post.mockReset().mockResolvedValue({});
  sell.mockImplementationOnce(() => refuse(owned));
  const callback = buy('cinema');
  await pass();
  expect([callback.mock.calls, receipts()]).toEqual([[[undefined]], ['cinema-1']]);
  expect(said()).toEqual(['purchaseNotConfirmedDescription']);
});

test.each([
  ['first', 0],
  ['last', 2],
])(
  'whoever leaves and is back while their receipt goes out for the %s time gets the plan',
  async (_, failures) => {
    const { buy, post, receipts, said } = await connected();
    for (let count = 0; count < failures; count++) post.mockRejectedValueOnce(refusal(500));
    post.mockImplementationOnce(async () => {
      await later(20_000);
      throw refusal(401);
    });
    buy('cinema');
    await pass(failures * 10_000 + 5000);
    enter(undefined);
    await pass(5000);
    post.mockClear();
    enter({ sub: 'robin' });
    await pass();
    expect([receipts(), said()]).toEqual([['cinema-1'], ['checkoutSuccessful']]);
  },
);

test('an order that cannot be read costs none of the others', async () => {
  const { owned: bought, receipts, restart } = await connected();
  const order = { account: 'robin', placedAt: Date.now(), state: 'open' };
  const orders = [null, 5, { ...order, productId: 'arena', payload: '{' }];
  const kept = JSON.stringify([...orders, { ...order, productId: 'cinema' }]);
  await $storage.set(ORDERS_KEY, kept);
  bought.push(paid('cinema'));
  await restart();
  await pass();
  expect(receipts()).toEqual(['cinema-1']);
});

test.each<[string, number, unknown[]]>([
  ['asked too often', 30_000, [() => Promise.reject(refusal(429))]],
  ['in trouble', 10_000, [() => Promise.reject(refusal(500))]],
  ['silent twice', 20_000, [async () => undefined, async () => undefined]],
])('a service that was %s gets the receipt again', async (_, wait, answers) => {
  const { billing, buy, post } = await connected();
  for (const answer of answers) post.mockImplementationOnce(answer as typeof post);
  const callback = buy('cinema');
  await pass(wait - 1);
  expect(post).toHaveBeenCalledTimes(answers.length);
  await pass();
  expect(post).toHaveBeenCalledTimes(answers.length + 1);
  expect(callback.mock.calls).toEqual([[undefined]]);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
});

test('a receipt that is never taken opens nothing, and stays for the next start and for Restore', async () => {
  const { billing, buy, get, post, purchases, restart, said } = await connected();
  get.mockResolvedValue(family);
  post.mockRejectedValue(refusal(500));
  const callback = buy('cinema');
  await pass();
  expect(post).toHaveBeenCalledTimes(3);
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(said()).toEqual(['purchaseNotConfirmedDescription']);
  expect(purchases().error).toBeTruthy();
  expect(billing.finishTransaction).not.toHaveBeenCalled();

  post.mockResolvedValue({});
  await restart();
  await pass();
  expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
  expect(get).toHaveBeenCalledTimes(1);
  expect(said().at(-1)).toBe('checkoutSuccessful');
});

test('a receipt that is refused for good goes out again only when the buyer asks for it', async () => {
  const { buy, manager, post, said } = await connected();
  post.mockRejectedValue(refusal(409));
  buy('cinema');
  await pass(3_700_000);
  expect([post.mock.calls.length, said()]).toEqual([1, ['purchaseRefusedDescription']]);
  for (const expected of ['purchaseRefusedDescription', 'subscriptionAlertRestoreMessageSuccess']) {
    manager.restore();
    await pass();
    expect(said().at(-1)).toBe(expected);
    post.mockResolvedValue({});
  }
  expect(post).toHaveBeenCalledTimes(3);
});

test('a plan that is paid for later opens then, once, and disturbs no other purchase', async () => {
  const set = await connected();
  const { buy, get, manager, named, purchases, receipts, said, sell, tell } = set;
  get.mockResolvedValue({ parsedData: [plan(1, 'cinema'), plan(2, 'arena')] });
  await manager.fetchLicences();
  get.mockClear();
  sell.mockImplementationOnce(async () => tell(pending('arena')));
  buy('arena');
  await pass();
  set.owned.length = 0;

  let hasPaid = () => {};
  sell.mockImplementationOnce(async () => {
    await new Promise<void>((resolve) => {
      hasPaid = resolve;
    });
    tell(paid('cinema'));
  });
  const callback = buy('cinema');
  await pass(5000);
  // The store may say so more than once.
  tell(paid('arena'));
  tell(paid('arena'));
  await pass();
  expect([callback.mock.calls.length, purchases().isPurchasing]).toEqual([0, true]);
  expect([receipts(), get.mock.calls.length]).toEqual([['arena-1'], 1]);
  expect(said()).toEqual(['purchasePending']);

  hasPaid();
  await pass();
  tell(paid('arena'));
  await pass();
  expect(callback.mock.calls).toEqual([[undefined]]);
  expect(receipts()).toEqual(['arena-1', 'cinema-1']);
  expect(said()).toEqual(['purchasePending', 'checkoutSuccessful']);
  expect(named()).toEqual(['arena', 'arena']);
});

test.each<[string, typeof $tokens.claims, string[], string[]]>([
  ['nobody', undefined, [], []],
  ['a guest', { sub: 'somebody', gue: true }, [], []],
  ['another account', { sub: 'nadia' }, [], []],
  [
    'another profile',
    { sub: 'robin', pro: { id: 'p2', tp: 'a' } },
    ['cinema-1'],
    ['checkoutSuccessful'],
  ],
])('the receipt of a viewer whom %s follows is theirs alone', async (_, next, expected, words) => {
  const { buy, post, receipts, said } = await connected();
  post.mockRejectedValueOnce(refusal(500));
  const callback = buy('cinema');
  await pass(5000);
  post.mockClear();
  enter(next);
  await pass();
  expect(receipts()).toEqual(expected);
  expect([callback.mock.calls, said()]).toEqual([[], words]);
});

test.each<[string, (set: Set) => Promise<unknown>]>([
  ['at the next start', ({ restart }) => restart()],
  ['within the hour', () => pass(3_600_000)],
])('a store that does not hear of a delivery hears of it %s', async (_, wait) => {
  const set = await connected();
  const { billing, buy, receipts, restart, said } = set;
  billing.finishTransaction.mockRejectedValueOnce({ code: 'E_NETWORK' });
  const callback = buy('cinema');
  await pass();
  expect([callback.mock.calls, said()]).toEqual([[[undefined]], []]);
  await wait(set);
  await pass();
  await restart();
  await pass();
  expect(billing.finishTransaction).toHaveBeenCalledTimes(2);
  expect(receipts()).toHaveLength(1);
});

test('whoever watches a film hears of the plan that has opened meanwhile when they leave it', async () => {
  const { buy, get, open, said, sell, tell } = await connected();
  sell.mockImplementationOnce(async () => tell(pending('arena')));
  buy('arena');
  await pass();
  open('Main', 'VideoPlayer');
  tell(paid('arena'));
  await pass();
  expect([get.mock.calls.length, said().length]).toEqual([1, 1]);
  open('Main');
  await pass();
  expect(said().at(-1)).toBe('checkoutSuccessful');
});

test('a buyer reads why a plan is missing after choosing a profile, also over another page', async () => {
  const { buy, open, post, said } = await connected();
  post.mockRejectedValue(refusal(500));
  buy('cinema');
  await pass(5000);
  open('Profile');
  await pass();
  expect(said()).toEqual([]);
  open('Main', 'LicenceSelection');
  await pass(0);
  expect(said()).toEqual(['purchaseNotConfirmedDescription']);
});

test('a buyer reads the name of a plan that has opened before they choose a profile', async () => {
  const { buy, get, named, open, sell, tell } = await connected();
  get.mockResolvedValue(family);
  sell.mockImplementationOnce(async () => {});
  buy('cinema');
  open('Profile');
  await pass();
  tell(paid('cinema'));
  await pass();
  enter({ sub: 'robin' });
  open('Main');
  await pass();
  expect(named()).toEqual(['cinema']);
});

test('whoever a link has led to a film hears only after it that their plan is not there', async () => {
  const { buy, open, post, said } = await connected();
  post.mockRejectedValue(refusal(500));
  buy('cinema');
  await pass(5000);
  open('Main', 'VideoPlayer');
  await pass();
  expect(said()).toEqual([]);
  open('Main');
  await pass(0);
  expect(said()).toEqual(['purchaseNotConfirmedDescription']);
});

test.each<[string, (post: Set['post']) => unknown]>([
  ['takes the receipt', (post) => post.mockResolvedValue({})],
  ['says that it has it', (post) => post.mockRejectedValue(refusal(409))],
])(
  'whoever has the plan hears nothing though all answers were lost, until the service %s',
  async (_, answer) => {
    const { billing, buy, get, manager, post, said } = await connected();
    get.mockResolvedValue(family);
    await manager.fetchLicences();
    post.mockRejectedValue(new Error('No connection'));
    get.mockResolvedValue({ parsedData: [plan(1, 'cinemaPlus', 'ACTIVE')] });
    const callback = buy('cinemaPlus');
    await pass();
    expect([callback.mock.calls, said()]).toEqual([[[undefined]], []]);

    // The store keeps the money only for what the service itself has taken.
    expect(billing.finishTransaction).not.toHaveBeenCalled();
    answer(post);
    await pass(3_600_000);
    expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
    expect(said()).toEqual([]);
  },
);

test('nobody is held for ever by a store that never answers, nor loses what it sells after that', async () => {
  const { buy, receipts, said, sell, tell } = await connected();
  sell.mockReturnValueOnce(NEVER);
  const takeBack = vi.fn();
  vi.mocked(showAlert).mockReturnValueOnce(takeBack);
  const callback = buy('cinema');
  await pass();
  expect(callback).not.toHaveBeenCalled();
  await pass();
  expect([callback.mock.calls, said()]).toEqual([
    [[expect.anything()]],
    ['purchaseUnansweredDescription'],
  ]);
  expect(takeBack).not.toHaveBeenCalled();
  tell(paid('cinema'));
  await pass();
  expect([receipts(), said().at(-1)]).toEqual([['cinema-1'], 'checkoutSuccessful']);
  expect(takeBack).toHaveBeenCalledTimes(1);
});

test('a store that is too slow to say what it has sold before sells nothing later', async () => {
  const { billing, buy, said } = await connected();
  await pass(0);
  billing.listAvailablePurchases.mockImplementationOnce(async () => {
    await later(100_000);
    return [];
  });
  const callback = buy('cinema');
  await pass();
  expect([callback.mock.calls, said()]).toEqual([
    [[expect.anything()]],
    ['errorOccurredPleaseTryAgain'],
  ]);
  expect(billing.requestSubscription).not.toHaveBeenCalled();
});

const DAY = 24 * 3_600_000;

test.each<[string, (set: Set) => Promise<void>]>([
  [
    'the store lists it when it can be reached again',
    async ({ billing, buy, owned: bought, said, sell }) => {
      await pass();
      sell.mockImplementationOnce(async () => {
        bought.push(paid('cinema'));
        billing.listAvailablePurchases.mockRejectedValueOnce(unknown);
        throw { code: 'E_NETWORK', debugMessage: 'No connection' };
      });
      buy('cinema');
      await pass(10_000);
      expect(said()).toEqual(['purchaseUnansweredDescription']);
    },
  ],
  [
    'an order of the same plan was never paid',
    async ({ buy, owned: bought, sell, tell }) => {
      sell.mockImplementationOnce(async () => tell({ ...pending('cinema'), transactionId: 'old' }));
      buy('cinema');
      await pass(4 * DAY);
      bought.length = 0;
      sell.mockImplementationOnce(async () => {
        bought.push(paid('cinema'));
      });
      buy('cinema');
    },
  ],
  [
    'the clock of the set is ahead',
    async ({ buy, owned: bought, sell }) => {
      sell.mockImplementationOnce(async () => {
        bought.push({ ...paid('cinema'), transactionDate: Date.now() - 300_000 });
      });
      buy('cinema');
    },
  ],
  [
    'they were asked once more after a new sign-in, and cancelled that',
    async ({ buy, refuse, sell, tell }) => {
      sell.mockReturnValueOnce(NEVER);
      buy('cinema');
      await pass(0);
      enter({ sub: 'robin' });
      sell.mockImplementationOnce(() => refuse(cancelled));
      buy('cinema');
      await pass(10_000);
      tell(paid('cinema'));
    },
  ],
])('the buyer gets within minutes what they have paid for, though %s', async (_, act) => {
  const set = await connected();
  await act(set);
  await pass();
  expect(set.receipts()).toEqual(['cinema-1']);
});

test('two plans that are paid for later open both, though the store gives them no names before', async () => {
  const { buy, receipts, restart, sell, tell } = await connected();
  for (const name of ['cinema', 'arena']) {
    sell.mockImplementationOnce(async () => tell(nameless(name)));
    buy(name);
    await pass();
  }
  await restart();
  tell(paid('arena'));
  tell(paid('cinema'));
  await pass();
  expect(receipts()).toEqual(['arena-1', 'cinema-1']);
});

test('the operator learns why, and nobody the proof of a purchase', async () => {
  const { buy, logged, post, refuse, sell, tell } = await connected();
  post.mockRejectedValue(refusal(500));
  buy('cinema');
  await pass();
  sell.mockImplementationOnce(async () =>
    tell({ ...paid('arena'), transactionReceipt: 'proof-of-arena' }),
  );
  buy('arena');
  await pass();
  sell.mockImplementationOnce(() => refuse({ code: 'E_DECLINED', message: 'no' } as StoreError));
  buy('sport');
  await pass();
  const records = JSON.stringify([logged.mock.calls, vi.mocked(console.warn).mock.calls]);
  expect(records).not.toContain('proof');
  const reasons = logged.mock.calls.map(([{ stackTrace }]) => stackTrace).join();
  for (const reason of ['"status":500', 'The receipt cannot be read', 'E_DECLINED']) {
    expect(reasons).toContain(reason);
  }
});
