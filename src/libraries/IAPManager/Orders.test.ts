import { describe, expect, test, vi } from 'vitest';
import { connected, enter, paid, pass, pending, storeClock } from './testing';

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
          const promised = { ...pending('cinema'), transactionId: undefined } as never;
          sell.mockImplementationOnce(async () => tell(promised));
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
