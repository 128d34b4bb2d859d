import type { Saga } from 'redux-saga';
import { call, put } from 'redux-saga/effects';
import type { AppAction } from '../../core/actions';
import { httpService } from '../../core/api';
import { DependencyManager } from '../../core/DependencyManager';
import { every, type Handler, latest } from '../../core/workflows';
import type { LicenceEntry, PaymentService, ServiceProduct, StoreTransaction } from '../model';
import { getProductCode } from '../productCode';
import { log } from '../receipts';
import { AppStore, END_POINTS, PurchaseStrategyType } from '../vocabulary';
import { LicenceActions, type PurchaseRequest, type UpgradeRequest } from './actions';
import { sendReceipt } from './sendReceipt';

// Purchases for applications that pass their own `PaymentService` to the Redux store. This client buys
// plans with `IAPManager` instead, and stores them in the slice `purchase`.

/** Returns the plans with their status for the viewer, or undefined if the response is empty. */
async function fetchLicences(): Promise<LicenceEntry[] | undefined> {
  const answer = await httpService().get<LicenceEntry[] | null>(END_POINTS.licences, {});
  return answer?.parsedData ?? undefined;
}

/**
 * Returns the payment service of the application. Calling a method that it lacks throws an error, which
 * `withErrorHandling` catches.
 */
const getPaymentService = () =>
  (DependencyManager.instance?.paymentService ?? {}) as PaymentService;

/**
 * Adds error handling to a saga: an error is logged locally and remotely, and the failure action is
 * dispatched.
 */
const withErrorHandling = <Payload>(
  [record, name]: [record: string, name: string],
  failure: () => AppAction,
  steps: Handler<Payload>,
): Handler<Payload> =>
  function* (action) {
    try {
      yield* steps(action);
    } catch (error) {
      const { message = '', code = '' } = (error ?? {}) as { message?: string; code?: string };
      log('ERROR', `${record} ${error} ${message} ${code}`);
      console.error(`[RN] LICENCE: ${name} error`, error);
      yield put(failure());
    }
  };

const createDeveloperPayload = ({ purchaseStrategy, licenceId }: PurchaseRequest) =>
  JSON.stringify({ purchaseStrategy, id: licenceId });

/**
 * Sends the receipt of a purchase to the service, which then unlocks the plan. Throws an error if the
 * receipt can't be sent.
 */
async function deliverPurchase(transaction: StoreTransaction, productId: string) {
  const isSent = await sendReceipt(getPaymentService().availableAppStore(), transaction, productId);
  if (!isSent) throw new Error('The receipt of the purchase could not be sent to the service');
}

async function buy(request: PurchaseRequest) {
  const { productId, purchaseStrategy } = request;
  const operations: Partial<Record<string, 'purchase' | 'subscribe'>> = {
    [PurchaseStrategyType.PPV]: 'purchase',
    [PurchaseStrategyType.SUBSCRIPTION]: 'subscribe',
  };
  const operation = operations[purchaseStrategy.type];
  if (!operation) {
    const message = 'Strategy type PPV or SUBSCRIPTION not found';
    log('ERROR', message);
    throw new Error(`[RN] LICENCE: ${message}`);
  }
  await deliverPurchase(
    await getPaymentService()[operation](productId, createDeveloperPayload(request)),
    productId,
  );
}

async function upgrade(request: UpgradeRequest) {
  const { productId, oldProductIds } = request;
  const payload = createDeveloperPayload(request);
  await deliverPurchase(
    await getPaymentService().upgrade(oldProductIds, productId, payload),
    productId,
  );
}

async function restore() {
  const transactions = await getPaymentService().restore();
  // Send the receipts one after another: if one fails, the previous ones have already arrived.
  for (const transaction of transactions ?? []) {
    await sendReceipt(getPaymentService().availableAppStore(), transaction, null);
  }
  return transactions;
}

export const licenceSagas: Saga[] = [
  latest(
    LicenceActions.fetchRequest,
    withErrorHandling(
      ['Fetch licence request fail', 'handleFetchLicenceRequest'],
      LicenceActions.fetchFailure,
      function* () {
        const entries: LicenceEntry[] | undefined = yield call(fetchLicences);
        if (!entries) {
          yield put(LicenceActions.fetchFailure());
          return;
        }
        yield put(LicenceActions.fetchSuccess(entries));
        const isAmazonStore = getPaymentService().availableAppStore() === AppStore.AMAZON;
        const codes = entries.map((entry) => getProductCode(entry, isAmazonStore));
        yield put(LicenceActions.fetchStoreRequest());
        const products: ServiceProduct[] = yield call(() =>
          getPaymentService().loadProducts(codes),
        );
        yield put(LicenceActions.fetchStoreSuccess({ products, isAmazonStore }));
      },
    ),
  ),

  // Handle every purchase, not only the latest one, because the viewer pays for each.
  every(
    LicenceActions.purchaseStoreRequest,
    withErrorHandling(
      ['Transaction failed', 'handlePurchaseLicenceRequest'],
      LicenceActions.purchaseStoreFailure,
      function* ({ payload }) {
        yield call(buy, payload);
        yield call(() => payload.callback?.());
        yield put(LicenceActions.purchaseStoreSuccess());
      },
    ),
  ),
  every(
    LicenceActions.upgradeRequest,
    withErrorHandling(
      ['handleUpgrade failed', 'handleUpgrade'],
      LicenceActions.upgradeFailure,
      function* ({ payload }) {
        yield call(upgrade, payload);
        yield call(() => payload.callback?.());
        yield put(LicenceActions.upgradeSuccess());
      },
    ),
  ),
  latest(
    LicenceActions.restorePurchasesRequest,
    withErrorHandling(
      ['Restore purchases failed', 'handleRestorePurchases'],
      LicenceActions.restorePurchasesFailure,
      function* () {
        const transactions: StoreTransaction[] | undefined = yield call(restore);
        yield put(LicenceActions.restorePurchasesSuccess(transactions));
      },
    ),
  ),
];
