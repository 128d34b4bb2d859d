import { onTestFinished, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { showAlert } from '../../alerts/showAlert';
import { $logger } from '../../foundation/services/logger';
import { $storage } from '../../foundation/storage';
import { $tokens } from '../../foundation/tokens';
import { DependencyManager, type ServiceSet } from '../../lib/store/core/DependencyManager';
import { getStore } from '../../lib/store/core/holder';
import { SessionActions } from '../../lib/store/core/session';
import { CurrentRouteActions } from '../../lib/store/currentRoute';
import { navigatorRef } from '../../navigation/navigator';
import { showDialog } from '../../platform/dialog';
import type { StoreBilling, StoreError, StorePurchase } from '../../platform/storeBilling';
import { purchaseManagerFor } from './IAPManager';
import { ORDERS_KEY } from './storedOrders';

/** How far the store is ahead of the set, in milliseconds. */
export const storeClock = { lead: 0 };

export const paid = (productId: string, transactionId = `${productId}-1`): StorePurchase => ({
  productId,
  transactionId,
  transactionDate: Date.now() + storeClock.lead,
  transactionReceipt: JSON.stringify({ productId, purchaseToken: `proof-of-${transactionId}` }),
});

export const pending = (productId: string): StorePurchase => ({
  ...paid(productId),
  transactionReceipt: undefined,
});

/** Google's store gives no transaction to what is still to be paid. */
export const nameless = (productId: string): StorePurchase =>
  ({ ...pending(productId), transactionId: undefined }) as never;

export const plan = (id: number, name: string, status = 'INACTIVE') => ({
  licence: {
    id,
    name: `The plan ${name}`,
    family: 1,
    androidIAPCodes: [name],
    iOSIAPCodes: [name],
    purchaseStrategy: { type: 'SUBSCRIPTION' },
  },
  licenceStatus: { status },
});
/** Two plans that cannot be held beside each other. */
export const family = { parsedData: [plan(1, 'cinemaPlus'), plan(2, 'cinema')] };

const MINUTES = 240_000;
export const pass = (time = MINUTES) => vi.advanceTimersByTimeAsync(time);

export const refusal = (status: number) => ({ response: { status }, messages: ['no'] });

/** Another viewer is there from now on, as after a sign-in or a choice of profile. */
export function enter(claims: typeof $tokens.claims) {
  $tokens.session += 1;
  $tokens.claims = claims;
  getStore()?.dispatch(SessionActions.accountChanged(claims));
}

/** Opens these screens in place of the open ones, the last one in front. */
function open(...names: string[]) {
  const routes = names.map((name) => ({ name }));
  navigatorRef.current = {
    isReady: () => true,
    getRootState: () => ({ routes }),
    getCurrentRoute: () => undefined,
  } as never;
  getStore()?.dispatch(CurrentRouteActions.setCurrentRoute({ name: names.at(-1) }));
}

/** A set with a store, a viewer, and a service that takes every receipt unless it is told otherwise. */
export function setForTest() {
  vi.clearAllMocks();
  vi.useFakeTimers();
  enter({ sub: 'robin' });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const logged = vi.spyOn($logger, 'logMessage').mockResolvedValue();
  const store = createClientStore();
  open('Main');

  const post = vi.fn(async (..._: unknown[]): Promise<unknown> => ({ parsedData: undefined }));
  const get = vi.fn(async (): Promise<unknown> => ({ parsedData: [] }));
  DependencyManager.init({
    httpService: { baseUrl: '', get, post } as unknown as ServiceSet['httpService'],
    loggerService: $logger,
    realmService: { data: undefined },
  });

  const listeners = new Set<(purchase: StorePurchase) => void>();
  const errorListeners = new Set<(error: StoreError) => void>();
  const register = <Listener>(all: Set<Listener>, listener: Listener) => {
    all.add(listener);
    return () => void all.delete(listener);
  };
  /** What the customer has. */
  const owned: StorePurchase[] = [];
  const tell = (purchase: StorePurchase) => {
    const known = owned.findIndex(({ transactionId }) => transactionId === purchase.transactionId);
    owned.splice(known < 0 ? owned.length : known, 1, purchase);
    for (const listener of listeners) listener(purchase);
  };
  const sell = vi.fn(async (productId: string) => tell(paid(productId)));
  const billing = {
    connect: vi.fn(async () => {}),
    disconnect: vi.fn(async () => {}),
    flushFailedPurchases: vi.fn(async () => {}),
    querySubscriptions: vi.fn(async (ids: string[]) => ids.map((productId) => ({ productId }))),
    queryProducts: vi.fn(async () => []),
    requestPurchase: sell,
    requestSubscription: vi.fn(({ productId }) => sell(productId)),
    listAvailablePurchases: vi.fn(async () => owned),
    finishTransaction: vi.fn(async () => {}),
    onPurchaseUpdate: (listener) => register(listeners, listener),
    onPurchaseError: (listener) => register(errorListeners, listener),
  } satisfies StoreBilling;

  const manager = purchaseManagerFor(billing);
  const managers = [manager];
  onTestFinished(async () => {
    for (const { destroy } of managers) destroy();
    await $storage.remove(ORDERS_KEY);
    storeClock.lead = 0;
    vi.useRealTimers();
    vi.restoreAllMocks();
  });
  /** The plans that the viewer was told of by name. */
  const named = () =>
    vi
      .mocked(showAlert)
      .mock.calls.flatMap(([{ translatedSubTitle = '' }]) => [
        ...(/The plan (\w+)/.exec(translatedSubTitle)?.slice(1) ?? []),
      ]);
  const said = () => [
    ...vi.mocked(showAlert).mock.calls.map(([{ title, subtitle }]) => subtitle ?? title),
    ...vi.mocked(showDialog).mock.calls.map(([{ title }]) => title),
  ];
  return {
    manager,
    billing,
    get,
    post,
    logged,
    owned,
    sell,
    tell,
    said,
    named,
    open,
    purchases: () => store.getState().purchase,
    /** As a store does that keeps its money. */
    refuse: async (error: StoreError) => {
      for (const listener of errorListeners) listener(error);
      throw error;
    },
    /** The proofs that the service has got, each as the transaction that it is of. */
    receipts: () =>
      post.mock.calls.map(([, body]) => {
        const { base64EncodedReceipt } = body as { base64EncodedReceipt: string };
        return /proof-of-([\w-]+)/.exec(atob(base64EncodedReceipt))?.[1];
      }),
    /** Presses a plan; gives what the page hears in the end. */
    buy(productId: string, type: 'SUBSCRIPTION' | 'PPV' = 'SUBSCRIPTION') {
      const callback = vi.fn();
      const ask = type === 'PPV' ? manager.purchase : manager.subscribe;
      ask({ productId, licenceId: 1, purchaseStrategy: { type }, page: undefined, callback });
      return callback;
    },
    /** The client ends, and begins once more on the same set. */
    async restart() {
      manager.destroy();
      // Whatever it waited for. This sets the clock back, too.
      const now = Date.now();
      vi.clearAllTimers();
      vi.setSystemTime(now);
      const next = purchaseManagerFor(billing);
      managers.push(next);
      await next.init();
      return next;
    },
  };
}

/** A set whose client has found the store. */
export async function connected() {
  const set = setForTest();
  await set.manager.init();
  return set;
}
