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
import { restartNote } from '../../platform/application';
import { showDialog } from '../../platform/dialog';
import type { StoreBilling, StoreError, StorePurchase } from '../../platform/storeBilling';
import { createPurchaseManager } from './IAPManager';
import { ORDERS_KEY } from './storedOrders';

/** Time by which the billing store's clock is ahead of the device's, in milliseconds. */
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

/** A pending purchase as Google's store reports it: without a transaction id. */
export const pendingWithoutId = (productId: string): StorePurchase =>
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
/** Two plans of one family: a viewer can have only one of them. */
export const family = { parsedData: [plan(1, 'cinemaPlus'), plan(2, 'cinema')] };

const FOUR_MINUTES_MS = 240_000;
export const advanceTime = (time = FOUR_MINUTES_MS) => vi.advanceTimersByTimeAsync(time);

export const httpError = (status: number) => ({ response: { status }, messages: ['no'] });

/** Starts the session of another viewer, as after a sign-in or the choice of a profile. */
export function switchViewer(claims: typeof $tokens.claims) {
  $tokens.session += 1;
  $tokens.claims = claims;
  getStore()?.dispatch(SessionActions.accountChanged(claims));
}

/** Replaces the open screens with these. The last one becomes the current screen. */
function open(...names: string[]) {
  const routes = names.map((name) => ({ name }));
  navigatorRef.current = {
    isReady: () => true,
    getRootState: () => ({ routes }),
    getCurrentRoute: () => undefined,
  } as never;
  getStore()?.dispatch(CurrentRouteActions.setCurrentRoute({ name: names.at(-1) }));
}

/**
 * Creates a device with a billing store and a signed-in viewer. The service accepts every receipt until
 * the test changes `post`.
 */
export function createTestDevice() {
  vi.clearAllMocks();
  vi.useFakeTimers();
  restartNote.recentChanges = undefined;
  switchViewer({ sub: 'robin' });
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
  /** The purchases of the billing store's customer. */
  const owned: StorePurchase[] = [];
  const reportPurchase = (purchase: StorePurchase) => {
    const known = owned.findIndex(({ transactionId }) => transactionId === purchase.transactionId);
    owned.splice(known < 0 ? owned.length : known, 1, purchase);
    for (const listener of listeners) listener(purchase);
  };
  const sell = vi.fn(async (productId: string) => reportPurchase(paid(productId)));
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

  const manager = createPurchaseManager(billing);
  const managers = [manager];
  onTestFinished(async () => {
    for (const { destroy } of managers) destroy();
    await $storage.remove(ORDERS_KEY);
    storeClock.lead = 0;
    vi.useRealTimers();
    vi.restoreAllMocks();
  });
  /** Returns the names of the plans in the messages that were displayed. */
  const shownPlans = () =>
    vi
      .mocked(showAlert)
      .mock.calls.flatMap(([{ translatedSubTitle = '' }]) => [
        ...(/The plan (\w+)/.exec(translatedSubTitle)?.slice(1) ?? []),
      ]);
  const shownMessages = () => [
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
    reportPurchase,
    shownMessages,
    shownPlans,
    open,
    purchases: () => store.getState().purchase,
    /** Reports an error and rejects the request, as the billing store does when a purchase fails. */
    rejectRequest: async (error: StoreError) => {
      for (const listener of errorListeners) listener(error);
      throw error;
    },
    /** Returns the transaction ids of the receipts that were sent to the service. */
    receipts: () =>
      post.mock.calls.map(([, body]) => {
        const { base64EncodedReceipt } = body as { base64EncodedReceipt: string };
        return /proof-of-([\w-]+)/.exec(atob(base64EncodedReceipt))?.[1];
      }),
    /** Presses the button of a plan. Returns the mock that is called when the purchase has ended. */
    buy(productId: string, type: 'SUBSCRIPTION' | 'PPV' = 'SUBSCRIPTION') {
      const callback = vi.fn();
      const requestPlan = type === 'PPV' ? manager.purchase : manager.subscribe;
      requestPlan({
        productId,
        licenceId: 1,
        purchaseStrategy: { type },
        page: undefined,
        callback,
      });
      return callback;
    },
    /** Ends the client and starts it again on the same device. */
    async restart() {
      managers.at(-1)?.destroy();
      // Cancel the timers of the ended client, but keep the current time, which `clearAllTimers`
      // resets.
      const now = Date.now();
      vi.clearAllTimers();
      vi.setSystemTime(now);
      const next = createPurchaseManager(billing);
      managers.push(next);
      await next.init();
      return next;
    },
  };
}

/** Creates a device whose client is connected to the billing store. */
export async function createConnectedDevice() {
  const device = createTestDevice();
  await device.manager.init();
  return device;
}
