import { expect, test, vi } from 'vitest';
import { connected, enter, paid, pass, pending, refusal } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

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
    'one, while the service is in trouble',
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
  // A second press would close a message that came at once.
  await pass(500);
  expect([purchases().isRestoring, said()]).toEqual([true, []]);
  await pass();
  await Promise.all(both);
  expect(post).toHaveBeenCalledTimes(answers.length);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(taken);
  expect(get).toHaveBeenCalledTimes(taken ? 1 : 0);
  expect(said()).toEqual([expected]);
  expect(purchases()).toMatchObject({ isRestoring: false });
});

test('Restore hands over first what never opened, however much was bought since', async () => {
  const { buy, manager, owned: bought, post, receipts } = await connected();
  post.mockRejectedValue(refusal(500));
  buy('cinema');
  await pass();
  post.mockReset().mockResolvedValue({});
  for (let count = 0; count < 6; count++) {
    bought.push({ ...paid(`plan${count}`), transactionDate: Date.now() + count });
  }
  manager.restore();
  await pass();
  expect(receipts()).toEqual(['cinema-1', 'plan5-1', 'plan4-1', 'plan3-1', 'plan2-1']);
});

test.each<[string, (set: Awaited<ReturnType<typeof connected>>) => unknown]>([
  [
    'has cancelled',
    ({ refuse, sell }) => sell.mockImplementationOnce(() => refuse({ code: 'E_USER_CANCELLED' })),
  ],
  [
    'was refused',
    ({ refuse, sell }) => sell.mockImplementationOnce(() => refuse({ code: 'E_DECLINED' })),
  ],
  [
    'did not get as far as the store',
    ({ billing }) => billing.querySubscriptions.mockResolvedValueOnce([]),
  ],
])('whoever %s does not keep a plan from another account', async (_, fail) => {
  const set = await connected();
  const { buy, manager, owned: bought, receipts } = set;
  fail(set);
  buy('cinema');
  await pass();
  bought.push(paid('cinema'));
  enter({ sub: 'nadia' });
  manager.restore();
  await pass();
  expect(receipts()).toEqual(['cinema-1']);
});

test('nobody waits for what the viewer before has restored', async () => {
  const { billing, manager, said } = await connected();
  billing.listAvailablePurchases.mockReturnValueOnce(new Promise(() => {}));
  manager.restore();
  enter({ sub: 'nadia' });
  manager.restore();
  await pass();
  expect(said()).toEqual(['subscriptionAlertErrorRestoreEmpty']);
});

test('what one account has paid for later waits for it, however often another one restores', async () => {
  const { buy, manager, receipts, said, sell, tell } = await connected();
  sell.mockImplementationOnce(async () => tell(pending('cinema')));
  buy('cinema');
  await pass();
  manager.restore();
  await pass();
  expect(said()).toEqual(['purchasePending', 'purchasePending']);
  enter({ sub: 'nadia' });
  tell(paid('cinema'));
  manager.restore();
  await pass();
  expect(receipts()).toEqual([]);
  expect(said().at(-1)).toBe('purchaseOfAnotherAccountDescription');

  // Children hear nothing of purchases.
  enter({ sub: 'robin', pro: { id: 'p3', tp: 'c' } });
  await pass();
  expect(receipts()).toEqual(['cinema-1']);
  expect(said().at(-1)).toBe('purchaseOfAnotherAccountDescription');
  enter({ sub: 'robin', pro: { id: 'p1', tp: 'a' } });
  await pass();
  expect(said().at(-1)).toBe('checkoutSuccessful');
});
