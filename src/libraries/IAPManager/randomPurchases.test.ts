import { expect, test, vi } from 'vitest';
import { SeededRandom } from '../../../demo/pictures/random';
import { getAccountId } from '../../lib/store/licence/getAccountId';
import type { StorePurchase, SubscriptionRequest } from '../../platform/storeBilling';
import { advanceTime, createConnectedDevice, httpError, paid, plan, switchViewer } from './testing';

vi.mock('../../alerts/showAlert');
vi.mock('../../platform/dialog');

/** Number of simulated devices. Some thousands find rarer errors, but take minutes. */
const DEVICES = 80;
const ACTIONS_PER_DEVICE = 25;

const SECOND_MS = 1000;
const HOUR_MS = 3600 * SECOND_MS;

const accounts = ['robin', 'nadia'];
/** Two plans of one family: no account may pay for both. */
const products = ['cinema', 'cinemaPlus'];
const unclearErrors = ['E_UNKNOWN', 'E_NETWORK', 'E_SERVICE_TIMEOUT'];

/** Returns a function that picks one of its arguments. The same seed leads to the same choices. */
function createPick(seed: number) {
  const random = new SeededRandom(String(seed));
  return <Value>(...values: Value[]) => random.pick(values as [Value, ...Value[]]);
}
type Pick = ReturnType<typeof createPick>;
type Device = Awaited<ReturnType<typeof createConnectedDevice>>;

interface Sale {
  purchase: StorePurchase;
  buyer: string;
  /** The time from which the billing store lists the purchase. */
  listedFrom: number;
  isReplaced?: boolean;
  /** The account that has sent the receipt to the service. */
  owner?: string;
  /** The time from which the owner has the plan. */
  unlockedFrom?: number;
}

/** Replaces the device's billing store by one that answers late, wrongly or not at all at times. */
function simulateBillingStore({ billing, rejectRequest, reportPurchase }: Device, pick: Pick) {
  const sales: Sale[] = [];
  const store = {
    /** Returns the sales that still count. */
    current: () => sales.filter(({ isReplaced }) => !isReplaced),
    find: (id?: string) => sales.find(({ purchase }) => purchase.transactionId === id),
    /** Whether the viewer is asked to pay, and can't press anything else. */
    isDialogOpen: false,
  };
  const wait = (seconds: number) =>
    new Promise((resolve) => setTimeout(resolve, seconds * SECOND_MS));

  billing.listAvailablePurchases.mockImplementation(async () => {
    const listed = store.current().filter(({ listedFrom }) => listedFrom <= Date.now());
    return listed.map(({ purchase }) => purchase);
  });
  billing.requestSubscription.mockImplementation(async (request: SubscriptionRequest) => {
    const { productId, replaced } = request;
    const buyer = getAccountId() ?? '';
    store.isDialogOpen = true;
    await wait(pick(1, 10, 100));
    store.isDialogOpen = false;
    if (store.current().some(({ purchase }) => purchase.productId === productId)) {
      return rejectRequest({ code: 'E_ALREADY_OWNED' });
    }
    const error = pick(undefined, undefined, 'E_USER_CANCELLED', 'E_DECLINED', ...unclearErrors);
    if (error) return rejectRequest({ code: error });

    const purchase = paid(productId, `${productId}-${sales.length}`);
    const replacedSale = store.find(replaced?.transactionId);
    if (replacedSale) replacedSale.isReplaced = true;
    const sale: Sale = { purchase, buyer, listedFrom: Date.now() + pick(0, 60, 240) * SECOND_MS };
    sales.push(sale);
    const answer = pick('prompt', 'late', 'lost', 'wrong');
    if (answer === 'wrong') return rejectRequest({ code: pick(...unclearErrors) });
    if (answer === 'lost') return new Promise(() => {});
    if (answer === 'late') await wait(pick(20, 400));
    sale.listedFrom = Date.now();
    reportPurchase(purchase);
  });
  return store;
}

type Store = ReturnType<typeof simulateBillingStore>;

/**
 * Replaces the service by one that rejects all receipts while `isWell` is false. Otherwise, it may unlock a
 * plan late, and its answer may be lost. It rejects receipts that it has already.
 */
function simulateService({ get, post }: Device, store: Store, pick: Pick) {
  const service = {
    isWell: true,
    hasPlan(productId: string) {
      const granted = store
        .current()
        .filter(
          ({ owner, unlockedFrom = 0 }) => owner === getAccountId() && unlockedFrom <= Date.now(),
        );
      return granted.some(({ purchase }) => purchase.productId === productId);
    },
  };
  get.mockImplementation(async () => ({
    parsedData: products.map((productId, id) =>
      plan(id, productId, service.hasPlan(productId) ? 'ACTIVE' : 'INACTIVE'),
    ),
  }));
  post.mockImplementation(async (_, body, options) => {
    const { base64EncodedReceipt } = body as { base64EncodedReceipt: string };
    const { user } = options as { user: string };
    if (!service.isWell) throw httpError(pick(409, 429, 503));
    const sale = store.find(/proof-of-([\w-]+)/.exec(atob(base64EncodedReceipt))?.[1]);
    if (!sale || sale.owner) throw httpError(409);
    sale.owner = user;
    if (pick(true, true, false)) return {};
    sale.unlockedFrom = Date.now() + pick(0, 20, 400, 4000) * SECOND_MS;
    throw httpError(504);
  });
  return service;
}

type Service = ReturnType<typeof simulateService>;

/** Returns what viewers can do on the device, and what can happen to it. */
function createActions(device: Device, store: Store, service: Service, pick: Pick) {
  let manager: Awaited<ReturnType<Device['restart']>> = device.manager;
  /** Whether the viewer has to wait until a purchase has ended. */
  let isBuying = false;
  return {
    async buy() {
      const productId = pick(...products);
      await manager.fetchLicences();
      if (isBuying || service.hasPlan(productId)) return;
      isBuying = true;
      const callback = () => {
        isBuying = false;
      };
      const licenceId = products.indexOf(productId);
      const request = { productId, licenceId, page: undefined, callback };
      const oldProductIds = products.filter(service.hasPlan);
      if (oldProductIds.length > 0) manager.upgrade({ ...request, oldProductIds });
      else manager.subscribe(request);
    },
    restore: () => void manager.restore(),
    async signIn(sub = pick(...accounts)) {
      if (isBuying) return;
      await advanceTime(30 * SECOND_MS);
      switchViewer({ sub });
    },
    async restart() {
      isBuying = false;
      store.isDialogOpen = false;
      manager = await device.restart();
      await advanceTime(10 * SECOND_MS);
    },
    changeService() {
      service.isWell = !service.isWell;
    },
    wait: () => advanceTime(pick(10 * SECOND_MS, 100 * SECOND_MS, 400 * SECOND_MS, 5 * HOUR_MS)),
  };
}

test.each(Array.from({ length: DEVICES }, (_, seed) => seed))(
  'on device %i, no account pays for two plans of a family, and each plan is delivered to its buyer',
  async (seed) => {
    const pick = createPick(seed);
    const device = await createConnectedDevice();
    const store = simulateBillingStore(device, pick);
    const service = simulateService(device, store, pick);
    const actions = createActions(device, store, service, pick);
    const { buy, restart, restore, signIn, changeService, wait } = actions;
    for (let count = 0; count < ACTIONS_PER_DEVICE; count++) {
      const act = pick(buy, buy, buy, buy, wait, wait, restore, restart, signIn, changeService);
      if (store.isDialogOpen && act !== restart) await advanceTime(pick(1, 30) * SECOND_MS);
      else await act();
      await advanceTime(pick(0, SECOND_MS));
    }

    service.isWell = true;
    await advanceTime(HOUR_MS);
    for (const account of accounts) {
      await signIn(account);
      await advanceTime(HOUR_MS);
      restore();
      await advanceTime();
    }
    // By now, all plans are unlocked. Their purchases have to be finished without a key press.
    for (const account of accounts) {
      await signIn(account);
      await advanceTime(HOUR_MS);
    }
    const buyers = store.current().map(({ buyer }) => buyer);
    expect(buyers).toEqual([...new Set(buyers)]);
    expect(store.current().map(({ owner }) => owner)).toEqual(buyers);
    // The billing store refunds all others.
    const finished = vi.mocked(device.billing.finishTransaction).mock.calls.flat();
    expect(finished).toEqual(
      expect.arrayContaining(store.current().map(({ purchase }) => purchase)),
    );
  },
);
