import { afterEach, expect, test, vi } from 'vitest';
import { connected, enter, family, paid, pass, pending } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

const built = vi.hoisted(() => ({ platform: 'androidtv' }));
vi.mock('../../lib/store/licence/canReplacePlans', () => ({
  get canReplacePlans() {
    return built.platform !== 'firetv';
  },
}));
vi.mock('../../platform/detection', async (load) => ({
  ...(await load<object>()),
  get isPlatformTvos() {
    return built.platform === 'tvos';
  },
}));
afterEach(() => {
  built.platform = 'androidtv';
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
  const request = { productId: 'cinemaPlus', licenceId: 2, page: undefined, callback };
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
  const request = { productId: 'cinemaPlus', licenceId: 2, page: undefined, callback };
  await Promise.all([manager.upgrade({ ...request, oldProductIds: ['cinema'] }), pass()]);
  expect(billing.requestSubscription).not.toHaveBeenCalled();
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(said()).toEqual(['toManageYourSubscriptions']);
});

test('nothing is bought beside a plan of its family that is still to be paid', async () => {
  const set = await connected();
  const { billing, buy, get, manager, named, owned: bought, receipts, said, sell, tell } = set;
  get.mockResolvedValue(family);
  await manager.fetchLicences();
  sell.mockImplementationOnce(async () => tell(pending('cinema')));
  buy('cinema');
  await pass();
  const callback = buy('cinemaPlus');
  await pass();
  expect(billing.requestSubscription).toHaveBeenCalledTimes(1);
  expect(callback.mock.calls).toEqual([[expect.anything()]]);
  expect(said()).toEqual(['purchasePending', 'purchasePending']);
  expect(named()).toEqual(['cinema', 'cinema']);

  // Whoever has it from elsewhere gets it.
  bought.push(paid('cinemaPlus'));
  enter({ sub: 'nadia' });
  manager.restore();
  await pass();
  expect(receipts()).toEqual(['cinemaPlus-1']);
});

test('Google’s store replaces the plan of the buyer, and never that of another account', async () => {
  const { billing, buy, get, manager, said, owned: bought } = await connected();
  get.mockResolvedValue(family);
  await manager.fetchLicences();
  buy('cinema');
  await pass();
  const upgrade = { productId: 'cinemaPlus', licenceId: 1, page: undefined, callback: vi.fn() };

  // Who has a plan from elsewhere may share the set with somebody who bought the same.
  enter({ sub: 'nadia' });
  await manager.fetchLicences();
  manager.upgrade({ ...upgrade, oldProductIds: ['cinema'] });
  await pass();
  expect(billing.requestSubscription).toHaveBeenCalledTimes(1);
  expect(said()).toEqual(['toManageYourSubscriptions']);

  // The list of plans may be older than the purchase, and that of the store be empty for a moment.
  billing.listAvailablePurchases.mockResolvedValueOnce([]).mockResolvedValueOnce([]);
  enter({ sub: 'robin' });
  await manager.fetchLicences();
  buy('cinemaPlus');
  await pass();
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
    const { billing, buy, get, manager, said } = await connected();
    built.platform = platform;
    get.mockResolvedValue(family);
    await manager.fetchLicences();
    buy('cinema');
    await pass();
    enter({ sub });
    await manager.fetchLicences();
    billing.requestSubscription.mockClear();
    buy('cinemaPlus');
    await pass();
    const requests = request ? [[{ productId: 'cinemaPlus', ...request }]] : [];
    expect(billing.requestSubscription.mock.calls).toMatchObject(requests);
    expect(said()).toEqual(expected);
  },
);
