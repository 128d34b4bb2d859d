import type { Saga } from 'redux-saga';
import { call, put } from 'redux-saga/effects';
import type { AppAction } from '../../core/actions';
import { httpService } from '../../core/api';
import { DependencyManager } from '../../core/DependencyManager';
import { every, type Handler, latest } from '../../core/workflows';
import type { LicenceEntry, PaymentService, ServiceProduct, StoreTransaction } from '../model';
import { productCodeOf } from '../productCode';
import { log } from '../receipts';
import { AppStore, END_POINTS, PurchaseStrategyType } from '../vocabulary';
import { LicenceActions, type PurchaseRequest, type UpgradeRequest } from './actions';
import { sendReceipt } from './sendReceipt';

// These buy for an application that hands a payment service to the store. This client hands over an empty
// one and sends none of the requests: its plans are bought through `IAPManager`, and read from `purchase`.

/** The plans, or nothing without an answer. */
async function fetchLicences(): Promise<LicenceEntry[] | undefined> {
  const answer = await httpService().get<LicenceEntry[] | null>(END_POINTS.licences, {});
  return answer?.parsedData ?? undefined;
}

/** An operation that this build's service lacks fails when it is called. */
const payment = () => (DependencyManager.instance?.paymentService ?? {}) as PaymentService;

/** Runs the steps of a request; a failure is told to the operator and ends in its own action. */
const reported = <Payload>(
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

const developerPayloadOf = ({ purchaseStrategy, licenceId }: PurchaseRequest) =>
  JSON.stringify({ purchaseStrategy, id: licenceId });

/** The viewer has paid: without a receipt at the service the plan does not open. */
async function deliver(transaction: StoreTransaction, productId: string) {
  const isSent = await sendReceipt(payment().availableAppStore(), transaction, productId);
  if (!isSent) throw new Error('The purchase could not be handed to the platform');
}

async function buy(request: PurchaseRequest) {
  const { productId, purchaseStrategy } = request;
  const buyers: Partial<Record<string, 'purchase' | 'subscribe'>> = {
    [PurchaseStrategyType.PPV]: 'purchase',
    [PurchaseStrategyType.SUBSCRIPTION]: 'subscribe',
  };
  const operation = buyers[purchaseStrategy.type];
  if (!operation) {
    const message = 'Strategy type PPV or SUBSCRIPTION not found';
    log('ERROR', message);
    throw new Error(`[RN] LICENCE: ${message}`);
  }
  await deliver(await payment()[operation](productId, developerPayloadOf(request)), productId);
}

async function upgrade(request: UpgradeRequest) {
  const { productId, oldProductIds } = request;
  const payload = developerPayloadOf(request);
  await deliver(await payment().upgrade(oldProductIds, productId, payload), productId);
}

async function restore() {
  const transactions = await payment().restore();
  // One after another: what was sent before a failure stays sent.
  for (const transaction of transactions ?? []) {
    await sendReceipt(payment().availableAppStore(), transaction, null);
  }
  return transactions;
}

export const licenceSagas: Saga[] = [
  latest(
    LicenceActions.fetchRequest,
    reported(
      ['Fetch licence request fail', 'handleFetchLicenceRequest'],
      LicenceActions.fetchFailure,
      function* () {
        const entries: LicenceEntry[] | undefined = yield call(fetchLicences);
        if (!entries) {
          yield put(LicenceActions.fetchFailure());
          return;
        }
        yield put(LicenceActions.fetchSuccess(entries));
        const isAmazonStore = payment().availableAppStore() === AppStore.AMAZON;
        const codes = entries.map((entry) => productCodeOf(entry, isAmazonStore));
        yield put(LicenceActions.fetchStoreRequest());
        const products: ServiceProduct[] = yield call(() => payment().loadProducts(codes));
        yield put(LicenceActions.fetchStoreSuccess({ products, isAmazonStore }));
      },
    ),
  ),

  // Every one of them: each has been paid for.
  every(
    LicenceActions.purchaseStoreRequest,
    reported(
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
    reported(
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
    reported(
      ['Restore purchases failed', 'handleRestorePurchases'],
      LicenceActions.restorePurchasesFailure,
      function* () {
        const transactions: StoreTransaction[] | undefined = yield call(restore);
        yield put(LicenceActions.restorePurchasesSuccess(transactions));
      },
    ),
  ),
];
