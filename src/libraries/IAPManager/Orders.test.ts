import { describe, expect, test, vi } from 'vitest';
import {
  advanceTime,
  createConnectedDevice,
  paid,
  pendingWithoutId,
  storeClock,
  switchViewer,
} from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

type Device = Awaited<ReturnType<typeof createConnectedDevice>>;

const MINUTE_MS = 60_000;
const unknown = { code: 'E_UNKNOWN', debugMessage: 'E 17' };
const alreadyOwned = { code: 'E_ALREADY_OWNED', debugMessage: 'You already have this' };

/**
 * Makes the billing store sell this product at the next request. The product replaces the customer's
 * earlier plan.
 */
function sellNext(
  { owned, sell, reportPurchase }: Device,
  productId: string,
  transactionId: string,
) {
  sell.mockImplementationOnce(async () => {
    owned.length = 0;
    reportPurchase(paid(productId, transactionId));
  });
}

async function buyAndReceive(device: Device, productId: string, transactionId: string) {
  sellNext(device, productId, transactionId);
  device.buy(productId);
  await advanceTime(MINUTE_MS);
}

const clocks = [
  ['ten minutes behind', 10 * MINUTE_MS],
  ['correct', 0],
  ['ten minutes ahead', -10 * MINUTE_MS],
] as const;

describe.each([...clocks, ['decades behind', 40 * 365 * 24 * 60 * MINUTE_MS]] as const)(
  'a plan is delivered to its buyer on a device whose clock is %s',
  (_, lead) => {
    test.each<[string, (device: Device) => Promise<void>]>([
      [
        'another account could not buy it before',
        async ({ buy, rejectRequest, sell }) => {
          sell.mockImplementationOnce(() => rejectRequest(unknown));
          buy('cinema');
          await advanceTime(MINUTE_MS);
          switchViewer({ sub: 'nadia' });
        },
      ],
      [
        'another account had it before',
        async (device) => {
          await buyAndReceive(device, 'cinema', 'old');
          await buyAndReceive(device, 'cinemaPlus', 'better');
          switchViewer({ sub: 'nadia' });
        },
      ],
      [
        'the buyer had it before',
        async (device) => {
          await buyAndReceive(device, 'cinema', 'old');
          await buyAndReceive(device, 'cinemaPlus', 'better');
        },
      ],
      [
        'the buyer could not buy it before',
        async ({ buy, rejectRequest, sell }) => {
          sell.mockImplementationOnce(() => rejectRequest(unknown));
          buy('cinema');
          await advanceTime(MINUTE_MS);
        },
      ],
    ])('although %s', async (_, before) => {
      const device = await createConnectedDevice();
      storeClock.lead = lead;
      await before(device);
      device.post.mockClear();
      const messages = device.shownMessages();
      sellNext(device, 'cinema', 'new');
      const callback = device.buy('cinema');
      await advanceTime();
      expect([callback.mock.calls, device.receipts(), device.shownMessages()]).toEqual([
        [[undefined]],
        ['new'],
        messages,
      ]);
      switchViewer({ sub: 'robin' });
      await advanceTime();
      expect(device.receipts()).toEqual(['new']);
    });
  },
);

describe.each(clocks)(
  'an earlier purchase is only delivered to its buyer on a device whose clock is %s',
  (_, lead) => {
    test.each<[string, (device: Device) => Promise<void>]>([
      [
        'the billing store lists it only while another account is asked to pay',
        async ({ buy, owned, rejectRequest, sell }) => {
          const lost = paid('cinema', 'first');
          sell.mockImplementationOnce(() => rejectRequest(unknown));
          buy('cinema');
          await advanceTime(MINUTE_MS);
          switchViewer({ sub: 'nadia' });
          sell.mockImplementationOnce(async () => {
            owned.push(lost);
            await new Promise((resolve) => setTimeout(resolve, 2 * MINUTE_MS));
            return rejectRequest(alreadyOwned);
          });
          buy('cinema');
        },
      ],
      [
        'the billing store rejects the request of another account without a reason',
        async ({ billing, buy, owned, rejectRequest, sell }) => {
          sell.mockImplementationOnce(async () => {
            owned.push(paid('cinema', 'first'));
            billing.listAvailablePurchases.mockRejectedValueOnce(unknown);
            throw unknown;
          });
          buy('cinema');
          await advanceTime(10_000);
          switchViewer({ sub: 'nadia' });
          sell.mockImplementationOnce(() => rejectRequest(unknown));
          buy('cinema');
        },
      ],
      [
        'it is paid only after another account has failed to buy it',
        async ({ buy, owned, rejectRequest, sell, reportPurchase }) => {
          sell.mockImplementationOnce(async () => reportPurchase(pendingWithoutId('cinema')));
          buy('cinema');
          await advanceTime(MINUTE_MS);
          switchViewer({ sub: 'nadia' });
          sell.mockImplementationOnce(() => rejectRequest(unknown));
          buy('cinema');
          await advanceTime(MINUTE_MS);
          owned.length = 0;
          reportPurchase(paid('cinema', 'first'));
        },
      ],
      [
        'the billing store could not list it until another account had tried to buy the same pass',
        async ({ billing, buy, owned, rejectRequest, sell }) => {
          sell.mockImplementationOnce(async () => {
            owned.push(paid('cinema', 'first'));
            billing.listAvailablePurchases.mockRejectedValue(unknown);
            return rejectRequest(unknown);
          });
          buy('cinema', 'PPV');
          await advanceTime(MINUTE_MS);
          switchViewer({ sub: 'nadia' });
          sell.mockImplementationOnce(() => rejectRequest(unknown));
          buy('cinema', 'PPV');
          await advanceTime(MINUTE_MS);
          billing.listAvailablePurchases.mockImplementation(async () => owned);
        },
      ],
    ])('although %s', async (_, act) => {
      const device = await createConnectedDevice();
      storeClock.lead = lead;
      await advanceTime();
      await act(device);
      await advanceTime();
      expect(device.receipts()).toEqual([]);
      switchViewer({ sub: 'robin' });
      await advanceTime();
      expect(device.receipts()).toEqual(['first']);
    });
  },
);

test.each(clocks)(
  'a plan that was paid for while the client ended is delivered although another account failed to buy it before, on a device whose clock is %s',
  async (_, lead) => {
    const { buy, owned, receipts, rejectRequest, restart, sell } = await createConnectedDevice();
    storeClock.lead = lead;
    sell.mockImplementationOnce(() => rejectRequest(unknown));
    buy('cinema');
    await advanceTime(20 * MINUTE_MS);
    switchViewer({ sub: 'nadia' });
    sell.mockImplementationOnce(() => {
      owned.push(paid('cinema'));
      return new Promise(() => {});
    });
    buy('cinema');
    await advanceTime(10_000);
    await restart();
    await advanceTime();
    expect(receipts()).toEqual(['cinema-1']);
  },
);

test.each(['E_UNKNOWN', 'E_NETWORK', 'E_SERVICE_TIMEOUT'])(
  'a plan that was paid although the billing store reported %s belongs to its buyer, not to an account that failed to buy it before',
  async (code) => {
    const { buy, owned, receipts, rejectRequest, sell } = await createConnectedDevice();
    sell.mockImplementationOnce(() => rejectRequest(unknown));
    buy('cinema');
    await advanceTime(24 * 60 * MINUTE_MS);
    switchViewer({ sub: 'nadia' });
    sell.mockImplementationOnce(async () => {
      owned.push(paid('cinema'));
      return rejectRequest({ code });
    });
    const callback = buy('cinema');
    await advanceTime();
    expect([callback.mock.calls, receipts()]).toEqual([[[undefined]], ['cinema-1']]);
  },
);

test('a renewed plan still belongs to its buyer', async () => {
  const device = await createConnectedDevice();
  await buyAndReceive(device, 'cinema', 'GPA.1');
  device.post.mockClear();
  device.owned.splice(0, 1, paid('cinema', 'GPA.1..0'));
  switchViewer({ sub: 'nadia' });
  device.manager.restore();
  await advanceTime();
  expect([device.receipts(), device.shownMessages()]).toEqual([
    [],
    ['purchaseOfAnotherAccountDescription'],
  ]);
});

test.each([0.5, 9])(
  'a purchase that is listed only after another account has failed to buy the plan, %f minutes later, belongs to its buyer',
  async (minutes) => {
    const { buy, owned, receipts, rejectRequest, sell } = await createConnectedDevice();
    await advanceTime();
    const first = paid('cinema', 'first');
    for (const sub of ['robin', 'nadia']) {
      switchViewer({ sub });
      sell.mockImplementationOnce(() => rejectRequest(unknown));
      buy('cinema');
      await advanceTime(minutes * MINUTE_MS);
    }
    owned.push(first);
    await advanceTime();
    expect(receipts()).toEqual([]);
    switchViewer({ sub: 'robin' });
    await advanceTime();
    expect(receipts()).toEqual(['first']);
  },
);

test('a purchase that is listed late belongs to its buyer even if another account has tried twice to buy the plan', async () => {
  const { buy, owned, receipts, rejectRequest, sell } = await createConnectedDevice();
  await advanceTime();
  const first = paid('cinema', 'first');
  for (const [sub, error] of [
    ['robin', unknown],
    ['nadia', unknown],
    ['nadia', alreadyOwned],
  ] as const) {
    switchViewer({ sub });
    if (error === alreadyOwned) owned.push(first);
    sell.mockImplementationOnce(() => rejectRequest(error));
    buy('cinema');
    await advanceTime(MINUTE_MS);
  }
  expect(receipts()).toEqual([]);
  switchViewer({ sub: 'robin' });
  await advanceTime();
  expect(receipts()).toEqual(['first']);
});

test('a plan that was bought on another device is not delivered to a viewer who failed to buy it, even after its renewal', async () => {
  const { buy, owned, receipts, rejectRequest, sell } = await createConnectedDevice();
  owned.push(paid('cinema', 'GPA.9'));
  sell.mockImplementationOnce(() => rejectRequest(unknown));
  buy('cinema');
  await advanceTime(MINUTE_MS);
  owned.splice(0, 1, paid('cinema', 'GPA.9..0'));
  await advanceTime();
  expect(receipts()).toEqual([]);
});

test.each<[string, (device: Device) => unknown]>([
  ['an earlier order of the buyer was never paid', () => {}],
  ['an earlier order of another account was never paid', () => switchViewer({ sub: 'nadia' })],
  [
    'an earlier pass of the buyer was paid later in cash and has been used',
    ({ reportPurchase }) => reportPurchase(paid('night', 'old')),
  ],
])('a pass is delivered to its buyer although %s', async (_, act) => {
  const device = await createConnectedDevice();
  const { buy, owned, post, receipts, rejectRequest, sell, reportPurchase } = device;
  sell.mockImplementationOnce(async () => reportPurchase(pendingWithoutId('night')));
  buy('night', 'PPV');
  await advanceTime(MINUTE_MS);
  sell.mockImplementationOnce(() => rejectRequest({ code: 'E_REFUSED' }));
  buy('night', 'PPV');
  await advanceTime(MINUTE_MS);
  act(device);
  await advanceTime(MINUTE_MS);
  owned.length = 0;
  post.mockClear();
  sell.mockImplementationOnce(async () => reportPurchase(paid('night', 'new')));
  const callback = buy('night', 'PPV');
  await advanceTime(MINUTE_MS);
  expect([callback.mock.calls, receipts()]).toEqual([[[undefined]], ['new']]);
});
