import { afterEach, expect, test, vi } from 'vitest';
import { showAlert } from '../../alerts/showAlert';
import {
  advanceTime,
  createConnectedDevice,
  family,
  httpError,
  paid,
  pending,
  switchViewer,
} from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

const MINUTE_MS = 60_000;

const build = vi.hoisted(() => ({ platform: 'androidtv' }));
vi.mock('../../lib/store/licence/canReplacePlans', () => ({
  get canReplacePlans() {
    return build.platform !== 'firetv';
  },
}));
vi.mock('../../platform/detection', async (load) => ({
  ...(await load<object>()),
  get isPlatformTvos() {
    return build.platform === 'tvos';
  },
}));
afterEach(() => {
  build.platform = 'androidtv';
});

const offer = (offerId: string | undefined, ...prices: string[]) => ({
  offerId,
  offerToken: offerId ?? 'plan',
  pricingPhases: { pricingPhaseList: prices.map((formattedPrice) => ({ formattedPrice })) },
});

test('an upgrade passes the replaced purchase and the displayed offer to the billing store', async () => {
  const { billing, manager, owned } = await createConnectedDevice();
  const cinema = paid('cinema');
  owned.push(paid('arena'), cinema);
  const subscriptionOfferDetails = [offer(undefined, '€9'), offer('trial', 'Free', '€9')];
  billing.querySubscriptions.mockResolvedValue([
    { productId: 'cinemaPlus', subscriptionOfferDetails } as { productId: string },
  ]);
  const callback = vi.fn();
  const request = { productId: 'cinemaPlus', licenceId: 2, page: undefined, callback };
  await Promise.all([
    manager.upgrade({ ...request, oldProductIds: [undefined, 'cinema'] }),
    advanceTime(),
  ]);
  expect(billing.requestSubscription.mock.calls).toEqual([
    [{ productId: 'cinemaPlus', offerToken: 'trial', replaced: cinema }],
  ]);
  expect(callback.mock.calls).toEqual([[undefined]]);
});

test('a plan that was bought in another billing store is not replaced', async () => {
  const { billing, manager, shownMessages } = await createConnectedDevice();
  const callback = vi.fn();
  const request = { productId: 'cinemaPlus', licenceId: 2, page: undefined, callback };
  await Promise.all([manager.upgrade({ ...request, oldProductIds: ['cinema'] }), advanceTime()]);
  expect(billing.requestSubscription).not.toHaveBeenCalled();
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(shownMessages()).toEqual(['toManageYourSubscriptions']);
});

test('no plan is sold while the payment of another one in its family is pending', async () => {
  const device = await createConnectedDevice();
  const {
    billing,
    buy,
    get,
    manager,
    shownPlans,
    owned: bought,
    receipts,
    shownMessages,
    sell,
    reportPurchase,
  } = device;
  get.mockResolvedValue(family);
  await manager.fetchLicences();
  sell.mockImplementationOnce(async () => reportPurchase(pending('cinema')));
  buy('cinema');
  await advanceTime();
  const callback = buy('cinemaPlus');
  await advanceTime();
  expect(billing.requestSubscription).toHaveBeenCalledTimes(1);
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(shownMessages()).toEqual(['purchasePending', 'purchasePending']);
  expect(shownPlans()).toEqual(['cinema', 'cinema']);

  // Restore the same plan with another account: the failed purchase must not prevent this.
  bought.push(paid('cinemaPlus'));
  switchViewer({ sub: 'nadia' });
  manager.restore();
  await advanceTime();
  expect(receipts()).toEqual(['cinemaPlus-1']);
});

test.each([
  [503, 'purchaseNotConfirmedDescription'],
  [409, 'purchaseRefusedDescription'],
])(
  'no plan is sold beside another one of its family whose purchase was never reported and whose receipt gets status %d',
  async (status, message) => {
    const { billing, buy, get, manager, owned, post, sell, shownMessages } =
      await createConnectedDevice();
    get.mockResolvedValue(family);
    await manager.fetchLicences();
    post.mockRejectedValue(httpError(status));
    sell.mockImplementationOnce(() => {
      owned.push(paid('cinema'));
      return new Promise(() => {});
    });
    buy('cinema');
    await advanceTime(600_000);
    buy('cinemaPlus');
    await advanceTime();
    expect(billing.requestSubscription).toHaveBeenCalledTimes(1);
    expect(shownMessages()).toEqual(['purchaseUnansweredWait', message]);

    post.mockResolvedValue({});
    manager.restore();
    await advanceTime();
    buy('cinemaPlus');
    await advanceTime();
    expect(billing.requestSubscription.mock.lastCall).toMatchObject([{ replaced: owned[0] }]);
  },
);

test('after a payment with an unclear outcome, no other plan of the family is sold for ten minutes', async () => {
  const { billing, buy, get, manager, rejectRequest, sell, shownMessages } =
    await createConnectedDevice();
  get.mockResolvedValue(family);
  await manager.fetchLicences();
  sell.mockImplementationOnce(() => rejectRequest({ code: 'E_NETWORK', debugMessage: 'Offline' }));
  for (const productId of ['cinema', 'cinemaPlus', 'cinemaPlus']) {
    buy(productId);
    await advanceTime(300_000);
  }
  expect(shownMessages()).toEqual(['purchaseUnansweredDescription', 'Offline']);
  expect(billing.requestSubscription).toHaveBeenCalledTimes(2);
});

const waitFor = (time: string) => ({ subtitle: 'purchaseUnansweredWait', tokens: { time } });

test.each([
  [4, 0, 'not sold yet', waitFor('1 minute'), 'cinema'],
  [5, 0, 'sold', { subtitle: 'subscriptionAlertErrorRestoreEmpty' }, 'cinemaPlus'],
  [5, 2, 'not sold yet', waitFor('2 minutes'), 'cinema'],
])(
  'if there is nothing to restore %i minutes after a payment with an unclear outcome, and the clock was put back by %i minutes, another plan of the family is %s',
  async (minutes, clockChange, _, message, lastRequested) => {
    const { billing, buy, get, manager, rejectRequest, restart, sell } =
      await createConnectedDevice();
    get.mockResolvedValue(family);
    await manager.fetchLicences();
    sell.mockImplementationOnce(() => rejectRequest({ code: 'E_NETWORK' }));
    buy('cinema');
    await advanceTime(5000);
    vi.mocked(showAlert).mockClear();
    await advanceTime(minutes * MINUTE_MS);
    vi.setSystemTime(Date.now() - clockChange * MINUTE_MS);
    const next = await restart();
    next.restore();
    await advanceTime(5000);
    expect(vi.mocked(showAlert).mock.calls).toMatchObject([[message]]);
    next.subscribe({ productId: 'cinemaPlus', licenceId: 1, page: undefined, callback: vi.fn() });
    await advanceTime(5000);
    expect(billing.requestSubscription.mock.lastCall).toMatchObject([{ productId: lastRequested }]);
  },
);

test('Google’s store replaces the plan of the buyer, never that of another account', async () => {
  const {
    billing,
    buy,
    get,
    manager,
    shownMessages,
    owned: bought,
  } = await createConnectedDevice();
  get.mockResolvedValue(family);
  await manager.fetchLicences();
  buy('cinema');
  await advanceTime();
  const upgrade = { productId: 'cinemaPlus', licenceId: 1, page: undefined, callback: vi.fn() };

  // Nadia has the plan from another device, and robin bought the same one here. Her upgrade must not
  // replace his plan.
  switchViewer({ sub: 'nadia' });
  await manager.fetchLicences();
  manager.upgrade({ ...upgrade, oldProductIds: ['cinema'] });
  await advanceTime();
  expect(billing.requestSubscription).toHaveBeenCalledTimes(1);
  expect(shownMessages()).toEqual(['toManageYourSubscriptions']);

  // Let the billing store return no purchases at first. The client must find robin's plan nevertheless,
  // although the service doesn't list this plan yet.
  billing.listAvailablePurchases.mockResolvedValueOnce([]).mockResolvedValueOnce([]);
  switchViewer({ sub: 'robin' });
  await manager.fetchLicences();
  buy('cinemaPlus');
  await advanceTime();
  expect(billing.requestSubscription.mock.lastCall).toEqual([
    { productId: 'cinemaPlus', offerToken: undefined, replaced: bought[0] },
  ]);
});

test.each<[string, string, object | undefined, string[]]>([
  ['androidtv', 'robin', { replaced: { productId: 'cinema' } }, []],
  ['tvos', 'robin', { replaced: { productId: 'cinema' } }, []],
  ['firetv', 'robin', undefined, ['toManageYourSubscriptions']],
  ['androidtv', 'nadia', { replaced: undefined }, []],
  ['tvos', 'nadia', undefined, ['purchaseOfAnotherAccountDescription']],
  ['firetv', 'nadia', { replaced: undefined }, []],
])(
  'on %s, after robin has bought a plan, %s is asked to pay for another one of its family: %j',
  async (...given) => {
    const [platform, sub, request, expected] = given;
    const { billing, buy, get, manager, shownMessages } = await createConnectedDevice();
    build.platform = platform;
    get.mockResolvedValue(family);
    await manager.fetchLicences();
    buy('cinema');
    await advanceTime();
    switchViewer({ sub });
    await manager.fetchLicences();
    billing.requestSubscription.mockClear();
    buy('cinemaPlus');
    await advanceTime();
    const requests = request ? [[{ productId: 'cinemaPlus', ...request }]] : [];
    expect(billing.requestSubscription.mock.calls).toMatchObject(requests);
    expect(shownMessages()).toEqual(expected);
  },
);
