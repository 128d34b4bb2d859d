import { describe, expect, test, vi } from 'vitest';
import { showAlert } from '../../alerts/showAlert';
import { $storage } from '../../foundation/storage';
import type { $tokens } from '../../foundation/tokens';
import type { StoreError } from '../../platform/storeBilling';
import { ORDERS_KEY } from './storedOrders';
import {
  advanceTime,
  createConnectedDevice,
  family,
  httpError,
  paid,
  pending,
  pendingWithoutId,
  plan,
  switchViewer,
} from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

type Device = Awaited<ReturnType<typeof createConnectedDevice>>;

test('a purchase sends its receipt to the service, is finished in the billing store and shows no message', async () => {
  const { billing, buy, purchases, receipts, shownMessages } = await createConnectedDevice();
  const callback = buy('cinema');
  await advanceTime();
  expect(callback.mock.calls).toEqual([[undefined]]);
  expect(receipts()).toEqual(['cinema-1']);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
  expect(purchases()).toMatchObject({ isPurchasing: false, isSendingReceipt: false, error: false });
  expect(shownMessages()).toEqual([]);
});

const cancelled = { code: 'E_USER_CANCELLED', debugMessage: 'The customer has cancelled' };
const declined = { code: 'E_DECLINED', debugMessage: 'Card declined' };
const unknown = { code: 'E_UNKNOWN', debugMessage: 'E 17' };

test.each<[string, (device: Device) => () => Promise<void>, string[]]>([
  [
    'is cancelled',
    ({ rejectRequest }) =>
      () =>
        rejectRequest(cancelled),
    [],
  ],
  ['is cancelled without an error event', () => () => Promise.reject(cancelled), []],
  [
    'is rejected',
    ({ rejectRequest }) =>
      () =>
        rejectRequest(declined),
    ['Card declined'],
  ],
  [
    'fails for an unknown reason',
    ({ rejectRequest }) =>
      () =>
        rejectRequest(unknown),
    ['__##anErrorOccured##__'],
  ],
  ['gets no answer', () => async () => {}, ['purchaseUnansweredWait']],
  [
    'is paid later',
    ({ reportPurchase }) =>
      async () =>
        reportPurchase(pending('cinema')),
    ['purchasePending'],
  ],
])(
  'no receipt is sent and the viewer reads why when the purchase %s',
  async (_, outcome, expected) => {
    const device = await createConnectedDevice();
    device.sell.mockImplementation(outcome(device));
    const callback = device.buy('cinema');
    await advanceTime();
    expect(callback.mock.calls).toEqual([[expect.anything()]]);
    expect(device.shownMessages()).toEqual(expected);
    expect([device.receipts(), device.purchases().isPurchasing]).toEqual([[], false]);
  },
);

const NEVER = new Promise<void>(() => {});
const delay = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
const owned = { code: 'E_ALREADY_OWNED', debugMessage: 'You already have this' };

test.each<[string, (device: Device) => () => Promise<void>]>([
  [
    'rejects the request after it has reported the purchase',
    ({ rejectRequest, reportPurchase }) =>
      async () => {
        reportPurchase(paid('cinema'));
        await rejectRequest(unknown);
      },
  ],
  [
    'never answers the request',
    ({ reportPurchase }) =>
      () => {
        reportPurchase(paid('cinema'));
        return NEVER;
      },
  ],
  [
    'answers the request before it reports the purchase',
    ({ reportPurchase }) =>
      async () =>
        void delay(3000).then(() => reportPurchase(paid('cinema'))),
  ],
  [
    'lists the purchase without reporting it',
    (device) => async () => {
      device.owned.push(paid('cinema'));
    },
  ],
  [
    'sells the plan, but its answer is lost',
    (device) => async () => {
      device.owned.push(paid('cinema'));
      throw new Error('No connection');
    },
  ],
  [
    'sells the plan, but rejects the request because it is sold',
    (device) => async () => {
      device.owned.push(paid('cinema'));
      await device.rejectRequest(owned);
    },
  ],
  [
    'reports the id of the subscription, and that of the plan only in the receipt',
    ({ reportPurchase }) =>
      async () => {
        const purchase = paid('films', 'cinema-1');
        const receipt = JSON.parse(purchase.transactionReceipt ?? '');
        reportPurchase({
          ...purchase,
          transactionReceipt: JSON.stringify({ ...receipt, termSku: 'cinema' }),
        });
      },
  ],
  [
    'never answers when the purchase is finished',
    ({ billing, reportPurchase }) => {
      billing.finishTransaction.mockReturnValue(NEVER);
      return async () => reportPurchase(paid('cinema'));
    },
  ],
  [
    'is on a device whose storage fails',
    ({ reportPurchase }) => {
      vi.spyOn($storage, 'set').mockRejectedValue(new Error('Full'));
      vi.spyOn($storage, 'get').mockRejectedValue(new Error('Forbidden'));
      return async () => reportPurchase(paid('cinema'));
    },
  ],
])('the viewer gets a paid plan at once although the billing store %s', async (_, outcome) => {
  const device = await createConnectedDevice();
  device.sell.mockImplementation(outcome(device));
  const callback = device.buy('cinema');
  await advanceTime(10_000);
  expect([callback.mock.calls, device.receipts(), device.shownMessages()]).toEqual([
    [[undefined]],
    ['cinema-1'],
    [],
  ]);
});

test('a plan that was paid for while the client ended is delivered only when its buyer is signed in again', async () => {
  const {
    buy,
    owned: bought,
    receipts,
    rejectRequest,
    restart,
    shownMessages,
    sell,
  } = await createConnectedDevice();
  sell.mockImplementationOnce(() => {
    bought.push(paid('cinema'));
    return NEVER;
  });
  buy('cinema');
  await advanceTime(0);
  switchViewer({ sub: 'nadia' });
  const next = await restart();
  next.restore();
  await advanceTime();
  expect(shownMessages()).toEqual(['purchaseOfAnotherAccountDescription']);
  sell.mockImplementationOnce(() => rejectRequest(owned));
  const callback = vi.fn();
  next.subscribe({ productId: 'cinema', licenceId: 1, page: undefined, callback });
  await advanceTime();
  expect(shownMessages()).toEqual(Array(2).fill('purchaseOfAnotherAccountDescription'));
  expect([callback.mock.calls.length, receipts()]).toEqual([1, []]);

  switchViewer({ sub: 'robin' });
  await advanceTime();
  expect(receipts()).toEqual(['cinema-1']);
  expect(shownMessages()).toContain('checkoutSuccessful');
});

test('buying a plan again that was paid for but never unlocked delivers it without another payment', async () => {
  const { buy, post, receipts, rejectRequest, shownMessages, sell } = await createConnectedDevice();
  post.mockRejectedValue(httpError(500));
  buy('cinema');
  await advanceTime();
  post.mockReset().mockResolvedValue({});
  sell.mockImplementationOnce(() => rejectRequest(owned));
  const callback = buy('cinema');
  await advanceTime();
  expect([callback.mock.calls, receipts()]).toEqual([[[undefined]], ['cinema-1']]);
  expect(shownMessages()).toEqual(['purchaseNotConfirmedDescription']);
});

test.each([
  ['first', 0],
  ['last', 2],
])(
  'a buyer who signs out and in again while the receipt is sent for the %s time gets the plan',
  async (_, failures) => {
    const { buy, post, receipts, shownMessages } = await createConnectedDevice();
    for (let count = 0; count < failures; count++) post.mockRejectedValueOnce(httpError(500));
    post.mockImplementationOnce(async () => {
      await delay(20_000);
      throw httpError(401);
    });
    buy('cinema');
    await advanceTime(failures * 10_000 + 5000);
    switchViewer(undefined);
    await advanceTime(5000);
    post.mockClear();
    switchViewer({ sub: 'robin' });
    await advanceTime();
    expect([receipts(), shownMessages()]).toEqual([['cinema-1'], ['checkoutSuccessful']]);
  },
);

test('a broken order in the storage does not affect the others', async () => {
  const { owned: bought, receipts, restart } = await createConnectedDevice();
  const order = { account: 'robin', placedAt: Date.now(), state: 'open' };
  const orders = [null, 5, { ...order, productId: 'arena', payload: '{' }];
  const kept = JSON.stringify([...orders, { ...order, productId: 'cinema' }]);
  await $storage.set(ORDERS_KEY, kept);
  bought.push(paid('cinema'));
  await restart();
  await advanceTime();
  expect(receipts()).toEqual(['cinema-1']);
});

test.each<[string, number, unknown[]]>([
  ['overloaded', 30_000, [() => Promise.reject(httpError(429))]],
  ['failing', 10_000, [() => Promise.reject(httpError(500))]],
  ['silent twice', 20_000, [async () => undefined, async () => undefined]],
])('the receipt is sent again to a service that was %s', async (_, wait, answers) => {
  const { billing, buy, post } = await createConnectedDevice();
  for (const answer of answers) post.mockImplementationOnce(answer as typeof post);
  const callback = buy('cinema');
  await advanceTime(wait - 1);
  expect(post).toHaveBeenCalledTimes(answers.length);
  await advanceTime();
  expect(post).toHaveBeenCalledTimes(answers.length + 1);
  expect(callback.mock.calls).toEqual([[undefined]]);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
});

test("a receipt that the service can't accept yet is sent again at the next start", async () => {
  const { billing, buy, get, post, purchases, restart, shownMessages } =
    await createConnectedDevice();
  get.mockResolvedValue(family);
  post.mockRejectedValue(httpError(500));
  const callback = buy('cinema');
  await advanceTime();
  expect(post).toHaveBeenCalledTimes(3);
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(shownMessages()).toEqual(['purchaseNotConfirmedDescription']);
  expect(purchases().error).toBeTruthy();
  expect(billing.finishTransaction).not.toHaveBeenCalled();

  get.mockClear();
  post.mockResolvedValue({});
  await restart();
  await advanceTime();
  expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
  // The plans are loaded before the receipt is sent, and once after it.
  expect(get).toHaveBeenCalledTimes(2);
  expect(shownMessages().at(-1)).toBe('checkoutSuccessful');
});

test('a receipt that is rejected for good is only sent again when the buyer restores purchases', async () => {
  const { buy, manager, post, shownMessages } = await createConnectedDevice();
  post.mockRejectedValue(httpError(409));
  buy('cinema');
  await advanceTime(3_700_000);
  expect([post.mock.calls.length, shownMessages()]).toEqual([1, ['purchaseRefusedDescription']]);
  for (const expected of ['purchaseRefusedDescription', 'subscriptionAlertRestoreMessageSuccess']) {
    manager.restore();
    await advanceTime();
    expect(shownMessages().at(-1)).toBe(expected);
    post.mockResolvedValue({});
  }
  expect(post).toHaveBeenCalledTimes(3);
});

test('a plan that is paid for later is delivered once and does not disturb another purchase', async () => {
  const device = await createConnectedDevice();
  const {
    buy,
    get,
    manager,
    shownPlans,
    purchases,
    receipts,
    shownMessages,
    sell,
    reportPurchase,
  } = device;
  const arena = plan(2, 'arena');
  arena.licence.family = 2;
  get.mockResolvedValue({ parsedData: [plan(1, 'cinema'), arena] });
  await manager.fetchLicences();
  get.mockClear();
  sell.mockImplementationOnce(async () => reportPurchase(pending('arena')));
  buy('arena');
  await advanceTime();
  device.owned.length = 0;

  let pay = () => {};
  sell.mockImplementationOnce(async () => {
    await new Promise<void>((resolve) => {
      pay = resolve;
    });
    reportPurchase(paid('cinema'));
  });
  const callback = buy('cinema');
  await advanceTime(5000);
  // Report the purchase twice, as the billing store may do.
  reportPurchase(paid('arena'));
  reportPurchase(paid('arena'));
  await advanceTime();
  expect([callback.mock.calls.length, purchases().isPurchasing]).toEqual([0, true]);
  expect([receipts(), get.mock.calls.length]).toEqual([['arena-1'], 1]);
  expect(shownMessages()).toEqual(['purchasePending']);

  pay();
  await advanceTime();
  reportPurchase(paid('arena'));
  await advanceTime();
  expect(callback.mock.calls).toEqual([[undefined]]);
  expect(receipts()).toEqual(['arena-1', 'cinema-1']);
  expect(shownMessages()).toEqual(['purchasePending', 'checkoutSuccessful']);
  expect(shownPlans()).toEqual(['arena', 'arena']);
});

test.each<[string, typeof $tokens.claims, string[], string[]]>([
  ['no viewer', undefined, [], []],
  ['a guest', { sub: 'somebody', gue: true }, [], []],
  ['another account', { sub: 'nadia' }, [], []],
  [
    'another profile of the buyer',
    { sub: 'robin', pro: { id: 'p2', tp: 'a' } },
    ['cinema-1'],
    ['checkoutSuccessful'],
  ],
])(
  'a receipt is only sent for its buyer when the session changes to %s',
  async (_, next, expected, messages) => {
    const { buy, post, receipts, shownMessages } = await createConnectedDevice();
    post.mockRejectedValueOnce(httpError(500));
    const callback = buy('cinema');
    await advanceTime(5000);
    post.mockClear();
    switchViewer(next);
    await advanceTime();
    expect(receipts()).toEqual(expected);
    expect([callback.mock.calls, shownMessages()]).toEqual([[], messages]);
  },
);

test.each<[string, (device: Device) => Promise<unknown>]>([
  ['at the next start', ({ restart }) => restart()],
  ['within the hour', () => advanceTime(3_600_000)],
])('a purchase that could not be finished in the billing store is finished %s', async (_, wait) => {
  const device = await createConnectedDevice();
  const { billing, buy, receipts, restart, shownMessages } = device;
  billing.finishTransaction.mockRejectedValueOnce({ code: 'E_NETWORK' });
  const callback = buy('cinema');
  await advanceTime();
  expect([callback.mock.calls, shownMessages()]).toEqual([[[undefined]], []]);
  await wait(device);
  await advanceTime();
  await restart();
  await advanceTime();
  expect(billing.finishTransaction).toHaveBeenCalledTimes(2);
  expect(receipts()).toHaveLength(1);
});

test('the message about a new plan waits until the viewer has left the player', async () => {
  const { buy, get, open, shownMessages, sell, reportPurchase } = await createConnectedDevice();
  sell.mockImplementationOnce(async () => reportPurchase(pending('arena')));
  buy('arena');
  await advanceTime();
  open('Main', 'VideoPlayer');
  reportPurchase(paid('arena'));
  await advanceTime();
  expect([get.mock.calls.length, shownMessages().length]).toEqual([1, 1]);
  open('Main');
  await advanceTime();
  expect(shownMessages().at(-1)).toBe('checkoutSuccessful');
});

test('the message about a failed purchase waits until a profile is chosen', async () => {
  const { buy, open, post, shownMessages } = await createConnectedDevice();
  post.mockRejectedValue(httpError(500));
  buy('cinema');
  await advanceTime(5000);
  open('Profile');
  await advanceTime();
  expect(shownMessages()).toEqual([]);
  open('Main', 'LicenceSelection');
  await advanceTime(0);
  expect(shownMessages()).toEqual(['purchaseNotConfirmedDescription']);
});

test('a late message about an unanswered purchase does not ask the viewer to wait any more', async () => {
  const { buy, open, shownMessages, sell } = await createConnectedDevice();
  sell.mockReturnValueOnce(NEVER);
  buy('cinema');
  open('Main', 'VideoPlayer');
  await advanceTime(3_600_000);
  expect(shownMessages()).toEqual([]);
  open('Main');
  await advanceTime(0);
  expect(shownMessages()).toEqual(['purchaseUnansweredDescription']);
});

test('the message about a new plan contains its name after a profile is chosen', async () => {
  const { buy, get, shownPlans, open, sell, reportPurchase } = await createConnectedDevice();
  get.mockResolvedValue(family);
  sell.mockImplementationOnce(async () => {});
  buy('cinema');
  open('Profile');
  await advanceTime();
  reportPurchase(paid('cinema'));
  await advanceTime();
  switchViewer({ sub: 'robin' });
  open('Main');
  await advanceTime();
  expect(shownPlans()).toEqual(['cinema']);
});

test('the message about a failed purchase waits until a film that a link has opened is left', async () => {
  const { buy, open, post, shownMessages } = await createConnectedDevice();
  post.mockRejectedValue(httpError(500));
  buy('cinema');
  await advanceTime(5000);
  open('Main', 'VideoPlayer');
  await advanceTime();
  expect(shownMessages()).toEqual([]);
  open('Main');
  await advanceTime(0);
  expect(shownMessages()).toEqual(['purchaseNotConfirmedDescription']);
});

test.each<[string, (post: Device['post']) => unknown]>([
  ['accepts the receipt', (post) => post.mockResolvedValue({})],
  ['answers that it has the receipt already', (post) => post.mockRejectedValue(httpError(409))],
])(
  'an unlocked plan shows no message although all answers were lost, and is finished once the service %s',
  async (_, answer) => {
    const { billing, buy, get, manager, post, shownMessages } = await createConnectedDevice();
    get.mockResolvedValue(family);
    await manager.fetchLicences();
    post.mockRejectedValue(new Error('No connection'));
    get.mockResolvedValue({ parsedData: [plan(1, 'cinemaPlus', 'ACTIVE')] });
    const callback = buy('cinemaPlus');
    await advanceTime();
    expect([callback.mock.calls, shownMessages()]).toEqual([[[undefined]], []]);

    // The purchase may only be finished in the billing store after the service has confirmed the
    // receipt.
    expect(billing.finishTransaction).not.toHaveBeenCalled();
    answer(post);
    await advanceTime(3_600_000);
    expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
    expect(shownMessages()).toEqual([]);
  },
);

const paidThrough = (type: string | null) => ({
  parsedData: [{ ...plan(1, 'cinemaPlus', 'ACTIVE'), paymentProviderInfo: type && { type } }],
});

describe.each<[string, (device: Device) => unknown]>([
  ['an hour later', () => advanceTime(3_600_000)],
  [
    'when the viewer restores purchases',
    ({ manager }) => {
      manager.restore();
    },
  ],
  [
    'after a restart',
    ({ purchases, restart }) => {
      purchases().licences.length = 0;
      return restart();
    },
  ],
  [
    'after a child has watched',
    async ({ get }) => {
      const plans = await get();
      get.mockResolvedValue({ parsedData: [] });
      switchViewer({ sub: 'robin', pro: { id: 'p3', tp: 'c' } });
      await advanceTime(20_000);
      get.mockResolvedValue(plans);
      switchViewer({ sub: 'robin' });
    },
  ],
])('%s, a purchase without an answer of the service', (_, act) => {
  test.each([
    ['is finished if its plan was unlocked after the message', 'GOOGLE_IAP', 1],
    ['stays unfinished if the viewer has paid by card since', 'STRIPE', 0],
    ['stays unfinished if nobody pays for the plan', null, 0],
  ])('%s', async (_, provider, finished) => {
    const device = await createConnectedDevice();
    const { billing, buy, get, manager, post, shownMessages } = device;
    get.mockResolvedValue(family);
    post.mockRejectedValue(httpError(504));
    buy('cinemaPlus');
    await advanceTime(25_000);
    expect(shownMessages()).toEqual(['purchaseNotConfirmedDescription']);
    get.mockResolvedValue(paidThrough(provider));
    // The client loads the plans until the new one is active.
    await manager.fetchLicences();
    // The service has the receipt already, or refuses a second payment for the plan.
    post.mockRejectedValue(httpError(409));
    await act(device);
    await advanceTime(20_000);
    expect(billing.finishTransaction).toHaveBeenCalledTimes(finished);
  });
});

test('a receipt is not sent again after a payment by card, because the service might accept both payments', async () => {
  const { buy, get, manager, post, restart } = await createConnectedDevice();
  post.mockRejectedValue(httpError(503));
  buy('cinemaPlus');
  await advanceTime(25_000);
  get.mockResolvedValue(paidThrough('STRIPE'));
  post.mockClear();
  manager.restore();
  await advanceTime(3_600_000);
  await restart();
  await advanceTime();
  // The plans can't be loaded in a child's profile.
  switchViewer({ sub: 'robin', pro: { id: 'p3', tp: 'c' } });
  await advanceTime(3_600_000);
  expect(post).not.toHaveBeenCalled();
});

test.each<[string, (device: Device) => unknown, string, number]>([
  [
    'a lost answer and a rejection belongs to the purchase',
    ({ post }) => post.mockRejectedValueOnce(httpError(504)),
    'purchaseNotConfirmedDescription',
    1,
  ],
  [
    'a rejection belongs to the purchase if the plans failed to load then',
    ({ get }) => get.mockRejectedValueOnce(httpError(503)),
    'purchaseNotConfirmedDescription',
    1,
  ],
  ['a rejection comes from another purchase', () => {}, 'purchaseRefusedDescription', 0],
])('a plan that is unlocked hours after %s', async (_, prepare, message, finished) => {
  const device = await createConnectedDevice();
  const { billing, buy, get, post, shownMessages } = device;
  get.mockResolvedValue(family);
  post.mockRejectedValue(httpError(409));
  prepare(device);
  buy('cinemaPlus');
  await advanceTime(4 * 3_600_000);
  expect(shownMessages()).toEqual([message]);
  get.mockResolvedValue(paidThrough('GOOGLE_IAP'));
  // Each change of profile starts a check.
  switchViewer({ sub: 'robin', pro: { id: 'p2', tp: 'a' } });
  switchViewer({ sub: 'robin' });
  await advanceTime(3_600_000);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(finished);
  expect(shownMessages().slice(1)).toEqual(Array(finished).fill('checkoutSuccessful'));
});

test.each<[string, (device: Device) => unknown]>([
  ['a child is watching', () => switchViewer({ sub: 'robin', pro: { id: 'p3', tp: 'c' } })],
  ['the plans fail to load', ({ get }) => get.mockRejectedValue(httpError(503))],
])('a receipt that the service could not accept is sent again although %s', async (_, act) => {
  const device = await createConnectedDevice();
  const { billing, buy, post } = device;
  post.mockRejectedValue(httpError(503));
  buy('cinemaPlus');
  await advanceTime(25_000);
  post.mockResolvedValue({});
  act(device);
  await advanceTime(3_600_000);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(1);
});

test.each<[string, (device: Device) => unknown, true | undefined]>([
  ['bought', ({ buy }) => buy('cinemaPlus'), true],
  [
    'only restored',
    ({ manager, owned }) => {
      owned.push(paid('cinemaPlus'));
      manager.restore();
    },
    undefined,
  ],
  [
    'bought by another account',
    ({ buy, post }) => {
      post.mockImplementationOnce(async () => switchViewer({ sub: 'nadia' }));
      buy('cinemaPlus');
    },
    undefined,
  ],
])(
  'for one minute, older lists of plans show whether a plan was just bought, here if it was %s',
  async (_, act, expected) => {
    const device = await createConnectedDevice();
    const { get, manager, purchases } = device;
    get.mockResolvedValue(family);
    await manager.fetchLicences();
    act(device);
    await advanceTime(10_000);
    const loadPurchases = async () => {
      await manager.fetchLicences();
      return purchases().licences.map((entry) => entry.isNewPurchase);
    };
    expect(await loadPurchases()).toEqual([expected, undefined]);
    await advanceTime(60_000);
    expect(await loadPurchases()).toEqual([undefined, undefined]);
  },
);

test('a purchase ends when the billing store never answers, and is delivered if it is reported later', async () => {
  const { buy, receipts, shownMessages, sell, reportPurchase } = await createConnectedDevice();
  sell.mockReturnValueOnce(NEVER);
  const closeMessage = vi.fn();
  vi.mocked(showAlert).mockReturnValueOnce(closeMessage);
  const callback = buy('cinema');
  await advanceTime();
  expect(callback).not.toHaveBeenCalled();
  await advanceTime();
  expect([callback.mock.calls, shownMessages()]).toEqual([
    [[expect.anything()]],
    ['purchaseUnansweredWait'],
  ]);
  expect(closeMessage).not.toHaveBeenCalled();
  reportPurchase(paid('cinema'));
  await advanceTime();
  expect([receipts(), shownMessages().at(-1)]).toEqual([['cinema-1'], 'checkoutSuccessful']);
  expect(closeMessage).toHaveBeenCalledTimes(1);
});

test('a purchase is abandoned when the billing store takes too long to list earlier ones', async () => {
  const { billing, buy, shownMessages } = await createConnectedDevice();
  await advanceTime(0);
  billing.listAvailablePurchases.mockImplementationOnce(async () => {
    await delay(100_000);
    return [];
  });
  const callback = buy('cinema');
  await advanceTime();
  expect([callback.mock.calls, shownMessages()]).toEqual([
    [[expect.anything()]],
    ['errorOccurredPleaseTryAgain'],
  ]);
  expect(billing.requestSubscription).not.toHaveBeenCalled();
});

const DAY_MS = 24 * 3_600_000;

test.each<[string, (device: Device) => Promise<void>]>([
  [
    'the billing store lists it only after an outage',
    async ({ billing, buy, owned: bought, shownMessages, sell }) => {
      await advanceTime();
      sell.mockImplementationOnce(async () => {
        bought.push(paid('cinema'));
        billing.listAvailablePurchases.mockRejectedValueOnce(unknown);
        throw { code: 'E_NETWORK', debugMessage: 'No connection' };
      });
      buy('cinema');
      await advanceTime(10_000);
      expect(shownMessages()).toEqual(['purchaseUnansweredWait']);
    },
  ],
  [
    'an order of the same plan was never paid',
    async ({ buy, owned: bought, sell, reportPurchase }) => {
      sell.mockImplementationOnce(async () =>
        reportPurchase({ ...pending('cinema'), transactionId: 'old' }),
      );
      buy('cinema');
      await advanceTime(4 * DAY_MS);
      bought.length = 0;
      sell.mockImplementationOnce(async () => {
        bought.push(paid('cinema'));
      });
      buy('cinema');
    },
  ],
  [
    'the clock of the device is ahead',
    async ({ buy, owned: bought, sell }) => {
      sell.mockImplementationOnce(async () => {
        bought.push({ ...paid('cinema'), transactionDate: Date.now() - 300_000 });
      });
      buy('cinema');
    },
  ],
  [
    'the buyer signed in again and cancelled a second request',
    async ({ buy, rejectRequest, sell, reportPurchase }) => {
      sell.mockReturnValueOnce(NEVER);
      buy('cinema');
      await advanceTime(0);
      switchViewer({ sub: 'robin' });
      sell.mockImplementationOnce(() => rejectRequest(cancelled));
      buy('cinema');
      await advanceTime(10_000);
      reportPurchase(paid('cinema'));
    },
  ],
])('a paid plan is delivered within minutes although %s', async (_, act) => {
  const device = await createConnectedDevice();
  await act(device);
  await advanceTime();
  expect(device.receipts()).toEqual(['cinema-1']);
});

test('two plans that are paid for later are both delivered although they have no transaction ids before', async () => {
  const { buy, receipts, restart, sell, reportPurchase } = await createConnectedDevice();
  for (const name of ['cinema', 'arena']) {
    sell.mockImplementationOnce(async () => reportPurchase(pendingWithoutId(name)));
    buy(name);
    await advanceTime();
  }
  await restart();
  reportPurchase(paid('arena'));
  reportPurchase(paid('cinema'));
  await advanceTime();
  expect(receipts()).toEqual(['arena-1', 'cinema-1']);
});

test('the log contains the reason of a failure but never the receipt', async () => {
  const { buy, logged, post, rejectRequest, sell, reportPurchase } = await createConnectedDevice();
  post.mockRejectedValue(httpError(500));
  buy('cinema');
  await advanceTime();
  sell.mockImplementationOnce(async () =>
    reportPurchase({ ...paid('arena'), transactionReceipt: 'proof-of-arena' }),
  );
  buy('arena');
  await advanceTime();
  sell.mockImplementationOnce(() =>
    rejectRequest({ code: 'E_DECLINED', message: 'no' } as StoreError),
  );
  buy('sport');
  await advanceTime();
  const records = JSON.stringify([logged.mock.calls, vi.mocked(console.warn).mock.calls]);
  expect(records).not.toContain('proof');
  const reasons = logged.mock.calls.map(([{ stackTrace }]) => stackTrace).join();
  for (const reason of ['"status":500', 'The receipt cannot be read', 'E_DECLINED']) {
    expect(reasons).toContain(reason);
  }
});
