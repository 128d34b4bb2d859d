import { describe, expect, test, vi } from 'vitest';
import { connected, enter, nameless, paid, pass, storeClock } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

type Set = Awaited<ReturnType<typeof connected>>;

const MINUTE = 60_000;
const unknown = { code: 'E_UNKNOWN', debugMessage: 'E 17' };
const alreadyOwned = { code: 'E_ALREADY_OWNED', debugMessage: 'You already have this' };

/** The store sells this next. A customer has one plan of a family at a time. */
function sellNext({ owned, sell, tell }: Set, productId: string, transactionId: string) {
  sell.mockImplementationOnce(async () => {
    owned.length = 0;
    tell(paid(productId, transactionId));
  });
}

/** Somebody buys it, and has it. */
async function have(set: Set, productId: string, transactionId: string) {
  sellNext(set, productId, transactionId);
  set.buy(productId);
  await pass(MINUTE);
}

const clocks = [
  ['ten minutes behind', 10 * MINUTE],
  ['in step', 0],
  ['ten minutes ahead', -10 * MINUTE],
] as const;

describe.each([...clocks, ['decades behind', 40 * 365 * 24 * 60 * MINUTE]] as const)(
  'a plan is the buyer’s on a set whose clock is %s',
  (_, lead) => {
    test.each<[string, (set: Set) => Promise<void>]>([
      [
        'another account could not buy it before',
        async ({ buy, refuse, sell }) => {
          sell.mockImplementationOnce(() => refuse(unknown));
          buy('cinema');
          await pass(MINUTE);
          enter({ sub: 'nadia' });
        },
      ],
      [
        'another account had it before',
        async (set) => {
          await have(set, 'cinema', 'old');
          await have(set, 'cinemaPlus', 'better');
          enter({ sub: 'nadia' });
        },
      ],
      [
        'they had it before',
        async (set) => {
          await have(set, 'cinema', 'old');
          await have(set, 'cinemaPlus', 'better');
        },
      ],
      [
        'they could not buy it before',
        async ({ buy, refuse, sell }) => {
          sell.mockImplementationOnce(() => refuse(unknown));
          buy('cinema');
          await pass(MINUTE);
        },
      ],
    ])('though %s', async (_, before) => {
      const set = await connected();
      storeClock.lead = lead;
      await before(set);
      set.post.mockClear();
      const words = set.said();
      sellNext(set, 'cinema', 'new');
      const callback = set.buy('cinema');
      await pass();
      expect([callback.mock.calls, set.receipts(), set.said()]).toEqual([
        [[undefined]],
        ['new'],
        words,
      ]);
      enter({ sub: 'robin' });
      await pass();
      expect(set.receipts()).toEqual(['new']);
    });
  },
);

describe.each(clocks)(
  'what was sold before stays its buyer’s on a set whose clock is %s',
  (_, lead) => {
    test.each<[string, (set: Set) => Promise<void>]>([
      [
        'the store lists it only while another account is asked for the money',
        async ({ buy, owned, refuse, sell }) => {
          const lost = paid('cinema', 'first');
          sell.mockImplementationOnce(() => refuse(unknown));
          buy('cinema');
          await pass(MINUTE);
          enter({ sub: 'nadia' });
          sell.mockImplementationOnce(async () => {
            owned.push(lost);
            await new Promise((resolve) => setTimeout(resolve, 2 * MINUTE));
            return refuse(alreadyOwned);
          });
          buy('cinema');
        },
      ],
      [
        'the store does not tell another account why it sells nothing',
        async ({ billing, buy, owned, refuse, sell }) => {
          sell.mockImplementationOnce(async () => {
            owned.push(paid('cinema', 'first'));
            billing.listAvailablePurchases.mockRejectedValueOnce(unknown);
            throw unknown;
          });
          buy('cinema');
          await pass(10_000);
          enter({ sub: 'nadia' });
          sell.mockImplementationOnce(() => refuse(unknown));
          buy('cinema');
        },
      ],
      [
        'it is paid only after another account has failed to buy it',
        async ({ buy, owned, refuse, sell, tell }) => {
          sell.mockImplementationOnce(async () => tell(nameless('cinema')));
          buy('cinema');
          await pass(MINUTE);
          enter({ sub: 'nadia' });
          sell.mockImplementationOnce(() => refuse(unknown));
          buy('cinema');
          await pass(MINUTE);
          owned.length = 0;
          tell(paid('cinema', 'first'));
        },
      ],
      [
        'the store was out of reach until another account had pressed the same pass',
        async ({ billing, buy, owned, refuse, sell }) => {
          sell.mockImplementationOnce(async () => {
            owned.push(paid('cinema', 'first'));
            billing.listAvailablePurchases.mockRejectedValue(unknown);
            return refuse(unknown);
          });
          buy('cinema', 'PPV');
          await pass(MINUTE);
          enter({ sub: 'nadia' });
          sell.mockImplementationOnce(() => refuse(unknown));
          buy('cinema', 'PPV');
          await pass(MINUTE);
          billing.listAvailablePurchases.mockImplementation(async () => owned);
        },
      ],
    ])('though %s', async (_, act) => {
      const set = await connected();
      storeClock.lead = lead;
      await pass();
      await act(set);
      await pass();
      expect(set.receipts()).toEqual([]);
      enter({ sub: 'robin' });
      await pass();
      expect(set.receipts()).toEqual(['first']);
    });
  },
);

test.each(clocks)(
  'who has paid as the client ended gets the plan, though another account could not buy it before, on a set whose clock is %s',
  async (_, lead) => {
    const { buy, owned, receipts, refuse, restart, sell } = await connected();
    storeClock.lead = lead;
    sell.mockImplementationOnce(() => refuse(unknown));
    buy('cinema');
    await pass(20 * MINUTE);
    enter({ sub: 'nadia' });
    sell.mockImplementationOnce(() => {
      owned.push(paid('cinema'));
      return new Promise(() => {});
    });
    buy('cinema');
    await pass(10_000);
    await restart();
    await pass();
    expect(receipts()).toEqual(['cinema-1']);
  },
);

test('a plan that was renewed is still its buyer’s', async () => {
  const set = await connected();
  await have(set, 'cinema', 'GPA.1');
  set.post.mockClear();
  set.owned.splice(0, 1, paid('cinema', 'GPA.1..0'));
  enter({ sub: 'nadia' });
  set.manager.restore();
  await pass();
  expect([set.receipts(), set.said()]).toEqual([[], ['purchaseOfAnotherAccountDescription']]);
});

test.each([0.5, 9])(
  'what the store lists only after another account has failed to buy it, %f minutes later, stays its buyer’s',
  async (minutes) => {
    const { buy, owned, receipts, refuse, sell } = await connected();
    await pass();
    const first = paid('cinema', 'first');
    for (const sub of ['robin', 'nadia']) {
      enter({ sub });
      sell.mockImplementationOnce(() => refuse(unknown));
      buy('cinema');
      await pass(minutes * MINUTE);
    }
    owned.push(first);
    await pass();
    expect(receipts()).toEqual([]);
    enter({ sub: 'robin' });
    await pass();
    expect(receipts()).toEqual(['first']);
  },
);

test('a plan that was bought elsewhere is not theirs who could not buy it, once it is renewed', async () => {
  const { buy, owned, receipts, refuse, sell } = await connected();
  owned.push(paid('cinema', 'GPA.9'));
  sell.mockImplementationOnce(() => refuse(unknown));
  buy('cinema');
  await pass(MINUTE);
  owned.splice(0, 1, paid('cinema', 'GPA.9..0'));
  await pass();
  expect(receipts()).toEqual([]);
});

test.each<[string, (set: Set) => unknown]>([
  ['they never paid for it before', () => {}],
  ['another account never paid for it before', () => enter({ sub: 'nadia' })],
  ['they paid for it at a counter before, and used it', ({ tell }) => tell(paid('night', 'old'))],
])('a pass is the buyer’s though %s', async (_, act) => {
  const set = await connected();
  const { buy, owned, post, receipts, refuse, sell, tell } = set;
  sell.mockImplementationOnce(async () => tell(nameless('night')));
  buy('night', 'PPV');
  await pass(MINUTE);
  sell.mockImplementationOnce(() => refuse({ code: 'E_REFUSED' }));
  buy('night', 'PPV');
  await pass(MINUTE);
  act(set);
  await pass(MINUTE);
  owned.length = 0;
  post.mockClear();
  sell.mockImplementationOnce(async () => tell(paid('night', 'new')));
  const callback = buy('night', 'PPV');
  await pass(MINUTE);
  expect([callback.mock.calls, receipts()]).toEqual([[[undefined]], ['new']]);
});
