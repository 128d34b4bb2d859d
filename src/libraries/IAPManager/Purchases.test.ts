import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { $tokens } from '../../foundation/tokens';
import type { StoreError } from '../../platform/storeBilling';
import { enter, paid, pending, refusal, setForTest } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

const MINUTES = 300_000;
const pass = (time = MINUTES) => vi.advanceTimersByTimeAsync(time);

/** A set whose client has found the store. */
async function connected() {
  const set = setForTest();
  await set.manager.init();
  return set;
}
type Set = Awaited<ReturnType<typeof connected>>;

test('a purchase is proved to the platform, finished at the store, and told without a word', async () => {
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
  ['without an answer', () => async () => {}, ['errorOccurredPleaseTryAgain']],
  [
    'paid later',
    ({ tell }) =>
      async () =>
        tell(pending('cinema')),
    ['purchasePendingDescription'],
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

test.each<[string, number, unknown[]]>([
  ['asked too often', 30_000, [() => Promise.reject(refusal(429))]],
  ['in trouble', 10_000, [() => Promise.reject(refusal(500))]],
  ['silent twice', 20_000, [async () => undefined, async () => undefined]],
])('a platform that was %s gets the receipt again', async (_, wait, answers) => {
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
  post.mockRejectedValue(refusal(500));
  const callback = buy('cinema');
  await pass();
  expect(post).toHaveBeenCalledTimes(3);
  expect(callback.mock.calls).toEqual([[{ status: 500, messages: ['no'] }]]);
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

test('a plan that is paid for later opens then, once, and ends no other purchase', async () => {
  const { buy, get, receipts, said, sell, tell } = await connected();
  sell.mockImplementationOnce(async () => tell(pending('arena')));
  buy('arena');
  await pass();

  let hasPaid = () => {};
  sell.mockImplementationOnce(async () => {
    await new Promise<void>((resolve) => {
      hasPaid = resolve;
    });
    tell(paid('cinema'));
  });
  const callback = buy('cinema');
  await pass(0);
  // The store may say so more than once.
  tell(paid('arena'));
  tell(paid('arena'));
  await pass();
  expect(callback).not.toHaveBeenCalled();
  expect([receipts(), get.mock.calls.length]).toEqual([['arena-1'], 1]);
  expect(said()).toEqual(['purchasePendingDescription', 'checkoutSuccessful']);

  hasPaid();
  await pass();
  tell(paid('arena'));
  await pass();
  expect(callback.mock.calls).toEqual([[undefined]]);
  expect(receipts()).toEqual(['arena-1', 'cinema-1']);
  expect(said()).toHaveLength(2);
});

test.each<[string, typeof $tokens.claims, string[]]>([
  ['nobody', undefined, []],
  ['a guest', { sub: 'somebody', gue: true }, []],
  ['another account', { sub: 'nadia' }, []],
  ['another profile', { sub: 'robin', pro: { id: 'p2', tp: 'a' } }, ['cinema-1']],
])('the receipt of a viewer whom %s follows is theirs alone', async (_, next, expected) => {
  const { buy, post, receipts, said } = await connected();
  post.mockRejectedValueOnce(refusal(500));
  const callback = buy('cinema');
  await pass(5000);
  post.mockClear();
  enter(next);
  await pass();
  expect(receipts()).toEqual(expected);
  expect([callback.mock.calls, said()]).toEqual([[], []]);
});

test('what one account has paid for later waits for it, however often another one restores', async () => {
  const { buy, manager, receipts, said, sell, tell } = await connected();
  sell.mockImplementationOnce(async () => tell(pending('cinema')));
  buy('cinema');
  await pass();
  manager.restore();
  await pass();
  expect(said()).toEqual(['purchasePendingDescription', 'purchasePendingDescription']);
  enter({ sub: 'nadia' });
  tell(paid('cinema'));
  manager.restore();
  await pass();
  expect(receipts()).toEqual([]);
  expect(said().at(-1)).toBe('subscriptionAlertErrorRestoreEmpty');

  // Children hear nothing of purchases.
  enter({ sub: 'robin', pro: { id: 'p3', tp: 'c' } });
  await pass();
  expect(receipts()).toEqual(['cinema-1']);
  expect(said().at(-1)).toBe('subscriptionAlertErrorRestoreEmpty');
});

test('a store that does not hear of a delivery hears of it at the next start', async () => {
  const { billing, buy, receipts, restart, said } = await connected();
  billing.finishTransaction.mockRejectedValueOnce({ code: 'E_NETWORK' });
  const callback = buy('cinema');
  await pass();
  expect([callback.mock.calls, said()]).toEqual([[[undefined]], []]);
  await restart();
  await pass();
  await restart();
  await pass();
  expect(billing.finishTransaction).toHaveBeenCalledTimes(2);
  expect(receipts()).toHaveLength(1);
});

test('whoever watches a film hears of the plan that has opened meanwhile when they leave it', async () => {
  const { buy, get, goTo, said, sell, tell } = await connected();
  sell.mockImplementationOnce(async () => tell(pending('arena')));
  buy('arena');
  await pass();
  goTo('VideoPlayer');
  tell(paid('arena'));
  await pass();
  expect([get.mock.calls.length, said().length]).toEqual([1, 1]);
  goTo('Main');
  await pass();
  expect(said().at(-1)).toBe('checkoutSuccessful');
});

const foreign = refusal(409);

test.each<[string, unknown[], number, string]>([
  ['all of them', [{}, {}], 2, 'subscriptionAlertRestoreMessageSuccess'],
  [
    'one, where another account owns the other',
    [foreign, {}],
    1,
    'subscriptionAlertRestoreMessageSuccess',
  ],
  [
    'one, while the platform is in trouble',
    [refusal(500), {}],
    1,
    'subscriptionAlertErrorRestoreFailed',
  ],
  ['none, since it is asked too often', [refusal(429)], 0, 'subscriptionAlertErrorRestoreFailed'],
  ['none, since it does not answer', [undefined], 0, 'subscriptionAlertErrorRestoreFailed'],
  ['none, since all are of others', [foreign], 0, 'subscriptionAlertErrorRestoreEmpty'],
  ['none, since there is none', [], 0, 'subscriptionAlertErrorRestoreEmpty'],
])('Restore gives back %s', async (_, answers, taken, expected) => {
  const { billing, get, manager, owned, post, purchases, said } = await connected();
  for (const [index, answer] of answers.entries()) {
    owned.push(paid(`plan${index}`));
    if (answer && 'response' in (answer as object)) post.mockRejectedValueOnce(answer);
    else post.mockResolvedValueOnce(answer);
  }
  const both = [manager.restore(), manager.restore()];
  await pass(0);
  expect(purchases().isRestoring).toBe(answers.length > 0 && taken > 0);
  await pass();
  await Promise.all(both);
  expect(post).toHaveBeenCalledTimes(answers.length);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(taken);
  expect(get).toHaveBeenCalledTimes(taken ? 1 : 0);
  expect(said()).toEqual([expected]);
  expect(purchases()).toMatchObject({ isRestoring: false });
});

const offer = (offerId: string | undefined, ...prices: string[]) => ({
  offerId,
  offerToken: offerId ?? 'plan',
  pricingPhases: { pricingPhaseList: prices.map((formattedPrice) => ({ formattedPrice })) },
});

test('an upgrade hands over what it replaces, and buys the offer that the card shows', async () => {
  const { billing, manager, owned } = await connected();
  const cinema = paid('cinema');
  owned.push(paid('arena'), cinema);
  const subscriptionOfferDetails = [offer(undefined, '€9'), offer('trial', 'Free', '€9')];
  billing.querySubscriptions.mockResolvedValue([
    { productId: 'cinemaPlus', subscriptionOfferDetails } as { productId: string },
  ]);
  const callback = vi.fn();
  const request = { productId: 'cinemaPlus', licenceId: 2, callback };
  await Promise.all([
    manager.upgrade({ ...request, oldProductIds: [undefined, 'cinema'] }),
    pass(),
  ]);
  expect(billing.requestSubscription.mock.calls).toEqual([
    [{ productId: 'cinemaPlus', offerToken: 'trial', replaced: cinema }],
  ]);
  expect(callback.mock.calls).toEqual([[undefined]]);
});

test('nothing is bought in place of a plan that this store did not sell', async () => {
  const { billing, manager, said } = await connected();
  const callback = vi.fn();
  const request = { productId: 'cinemaPlus', licenceId: 2, callback };
  await Promise.all([manager.upgrade({ ...request, oldProductIds: ['cinema'] }), pass()]);
  expect(billing.requestSubscription).not.toHaveBeenCalled();
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(said()).toEqual(['__##toManageYourSubscriptions##__']);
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
