import { expect, test, vi } from 'vitest';
import {
  advanceTime,
  createConnectedDevice,
  httpError,
  paid,
  pending,
  switchViewer,
} from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

const foreign = httpError(409);

test.each<[string, unknown[], number, string]>([
  ['all purchases', [{}, {}], 2, 'subscriptionAlertRestoreMessageSuccess'],
  [
    'one purchase when another account owns the other',
    [foreign, {}],
    1,
    'subscriptionAlertRestoreMessageSuccess',
  ],
  [
    'one purchase when the service fails for the other',
    [httpError(500), {}],
    1,
    'subscriptionAlertErrorRestoreFailed',
  ],
  [
    'nothing when the service is overloaded',
    [httpError(429)],
    0,
    'subscriptionAlertErrorRestoreFailed',
  ],
  [
    'nothing when the service does not answer',
    [undefined],
    0,
    'subscriptionAlertErrorRestoreFailed',
  ],
  [
    'nothing when another account owns the purchase',
    [foreign],
    0,
    'subscriptionAlertErrorRestoreEmpty',
  ],
  ['nothing when there is no purchase', [], 0, 'subscriptionAlertErrorRestoreEmpty'],
])('Restore delivers %s', async (_, answers, taken, expected) => {
  const { billing, get, manager, owned, post, purchases, shownMessages } =
    await createConnectedDevice();
  for (const [index, answer] of answers.entries()) {
    owned.push(paid(`plan${index}`));
    if (answer && 'response' in (answer as object)) post.mockRejectedValueOnce(answer);
    else post.mockResolvedValueOnce(answer);
  }
  const both = [manager.restore(), manager.restore()];
  // Wait half a second and expect no message yet. If the viewer presses the button twice, the second
  // press would close a message that appears too early.
  await advanceTime(500);
  expect([purchases().isRestoring, shownMessages()]).toEqual([true, []]);
  await advanceTime();
  await Promise.all(both);
  expect(post).toHaveBeenCalledTimes(answers.length);
  expect(billing.finishTransaction).toHaveBeenCalledTimes(taken);
  expect(get).toHaveBeenCalledTimes(taken ? 1 : 0);
  expect(shownMessages()).toEqual([expected]);
  expect(purchases()).toMatchObject({ isRestoring: false });
});

test('Restore finds nothing, also the second time, if the service rejects the receipt of a plan that has ended', async () => {
  const { buy, manager, post, shownMessages } = await createConnectedDevice();
  buy('cinema');
  await advanceTime();
  post.mockRejectedValue(foreign);
  for (let press = 0; press < 2; press++) {
    manager.restore();
    await advanceTime();
  }
  expect(shownMessages()).toEqual(Array(2).fill('subscriptionAlertErrorRestoreEmpty'));
});

test('Restore delivers a plan that was paid for but never unlocked, and the latest four others', async () => {
  const { buy, manager, owned: bought, post, receipts } = await createConnectedDevice();
  post.mockRejectedValue(httpError(500));
  buy('cinema');
  await advanceTime();
  post.mockReset().mockResolvedValue({});
  for (let count = 0; count < 6; count++) {
    bought.push({ ...paid(`plan${count}`), transactionDate: Date.now() + count });
  }
  manager.restore();
  await advanceTime();
  expect(receipts().sort()).toEqual(['cinema-1', 'plan2-1', 'plan3-1', 'plan4-1', 'plan5-1']);
});

test.each<[string, (device: Awaited<ReturnType<typeof createConnectedDevice>>) => unknown]>([
  [
    'was cancelled',
    ({ rejectRequest, sell }) =>
      sell.mockImplementationOnce(() => rejectRequest({ code: 'E_USER_CANCELLED' })),
  ],
  [
    'was rejected',
    ({ rejectRequest, sell }) =>
      sell.mockImplementationOnce(() => rejectRequest({ code: 'E_DECLINED' })),
  ],
  [
    'did not reach the billing store',
    ({ billing }) => billing.querySubscriptions.mockResolvedValueOnce([]),
  ],
])('a purchase that %s does not keep another account from restoring the plan', async (_, fail) => {
  const device = await createConnectedDevice();
  const { buy, manager, owned: bought, receipts } = device;
  fail(device);
  buy('cinema');
  await advanceTime();
  bought.push(paid('cinema'));
  switchViewer({ sub: 'nadia' });
  manager.restore();
  await advanceTime();
  expect(receipts()).toEqual(['cinema-1']);
});

test('a restoration does not wait for that of the previous viewer', async () => {
  const { billing, manager, shownMessages } = await createConnectedDevice();
  billing.listAvailablePurchases.mockReturnValueOnce(new Promise(() => {}));
  manager.restore();
  switchViewer({ sub: 'nadia' });
  manager.restore();
  await advanceTime();
  expect(shownMessages()).toEqual(['subscriptionAlertErrorRestoreEmpty']);
});

test('a plan that is paid for later is only delivered to its buyer, even if another account restores purchases', async () => {
  const { buy, manager, receipts, shownMessages, sell, reportPurchase } =
    await createConnectedDevice();
  sell.mockImplementationOnce(async () => reportPurchase(pending('cinema')));
  buy('cinema');
  await advanceTime();
  manager.restore();
  await advanceTime();
  expect(shownMessages()).toEqual(['purchasePending', 'purchasePending']);
  switchViewer({ sub: 'nadia' });
  reportPurchase(paid('cinema'));
  manager.restore();
  await advanceTime();
  expect(receipts()).toEqual([]);
  expect(shownMessages().at(-1)).toBe('purchaseOfAnotherAccountDescription');

  // Switch to the profile of a child: the plan has to be unlocked, but without a message.
  switchViewer({ sub: 'robin', pro: { id: 'p3', tp: 'c' } });
  await advanceTime();
  expect(receipts()).toEqual(['cinema-1']);
  expect(shownMessages().at(-1)).toBe('purchaseOfAnotherAccountDescription');
  switchViewer({ sub: 'robin', pro: { id: 'p1', tp: 'a' } });
  await advanceTime();
  expect(shownMessages().at(-1)).toBe('checkoutSuccessful');
});
