import { services } from '../../config/build';
import { absolute } from './address';
import { isFiretv, isPlatformTvos } from './detection';
import { deviceStore } from './deviceStore';
import { createListeners } from './listeners';
import { confirmPurchase, type Offer } from './purchaseDialog';

/**
 * The billing store of the device. It lists products, asks the viewer to pay and stores the purchases.
 */
export interface StoreBilling {
  /** Rejects if the billing store can't be reached. */
  connect(): Promise<void>;
  disconnect(): Promise<void>;
  /**
   * Removes failed purchases that still count as pending. Only Google's store needs this. May reject.
   */
  flushFailedPurchases(): Promise<void>;

  /** Returns the subscriptions with these ids. Ids that the billing store doesn't know are skipped. */
  querySubscriptions(productIds: string[]): Promise<StoreProduct[]>;
  queryProducts(productIds: string[]): Promise<StoreProduct[]>;

  /**
   * Asks the viewer to pay for a product. Rejects with the billing store's error if the payment fails,
   * if the viewer cancels, or if the customer already has the product. The listeners for purchases or
   * errors are called first.
   */
  requestPurchase(productId: string): Promise<void>;
  requestSubscription(request: SubscriptionRequest): Promise<void>;
  /**
   * Returns the purchases of the billing store's customer, including those for which
   * `finishTransaction` was called. The store of the Xbox can't list them all: it only returns the
   * purchases of the products in `orderedIds`.
   */
  listAvailablePurchases(orderedIds?: string[]): Promise<StorePurchase[]>;
  /**
   * Confirms that the customer has received the product. Without this confirmation, some stores refund
   * the payment after a few days. May reject.
   */
  finishTransaction(purchase: StorePurchase, developerPayload?: string): Promise<void>;

  /**
   * Adds a listener for purchases, and returns a function that removes it. If a purchase is paid later,
   * the listener is called twice: after the order, and again after the payment.
   */
  onPurchaseUpdate(listener: (purchase: StorePurchase) => void): () => void;
  onPurchaseError(listener: (error: StoreError) => void): () => void;
}

export interface SubscriptionRequest {
  productId: string;
  /** Token of the offer that the viewer has chosen. Without a token, the store chooses an offer. */
  offerToken?: string;
  /**
   * The purchase that the new subscription replaces immediately, with the remaining time credited. Only
   * Google's store needs this. Apple's store replaces plans of the same subscription group
   * automatically.
   */
  replaced?: StorePurchase;
}

export interface StorePurchase {
  productId: string;
  /** Missing on the Xbox, and on Google's store while the purchase is pending. */
  transactionId?: string;
  /** Time of the purchase in milliseconds. Missing on the Xbox. */
  transactionDate?: number | string;
  /** The proof of the purchase for the service. Missing until the purchase is paid. */
  transactionReceipt?: string;
  userIdAmazon?: string;
  /** Whether the viewer has just bought the product. Only the store of the Xbox reports this. */
  isNew?: boolean;
}

export interface StoreError {
  code?: string;
  message?: string;
  /**
   * The billing store's message. In spite of the property's name, the message is meant for the viewer.
   */
  debugMessage?: string;
  /**
   * The viewer's earlier purchase, if the store rejects a new one because of it. Only the store of the
   * Xbox returns this purchase, since viewers can't restore purchases there.
   */
  owned?: StorePurchase;
}

export const StoreErrorCodes = { CANCELLED: 'E_USER_CANCELLED', UNKNOWN: 'E_UNKNOWN' } as const;

/**
 * Codes of errors that don't tell whether the customer has paid: the connection or the billing store's
 * service failed while the purchase was requested. After all other codes, the product wasn't sold.
 */
export const unclearErrorCodes: readonly string[] = [
  StoreErrorCodes.UNKNOWN,
  'E_NETWORK',
  'E_NETWORK_ERROR',
  'E_REMOTE_ERROR',
  'E_SERVICE_DISCONNECTED',
  'E_SERVICE_ERROR',
  'E_SERVICE_TIMEOUT',
  'E_SERVICE_UNAVAILABLE',
  'E_TIMEOUT',
];

export interface StorePhase {
  billingCycleCount?: number;
  billingPeriod?: string;
  /** Price as the store displays it. For a free phase, "Free" in the viewer's language or "€0.00". */
  formattedPrice?: string;
  priceCurrencyCode?: string;
}

/** An offer for a subscription in Google's store, for example with a free trial. */
export interface StoreOffer {
  offerToken?: string;
  /** Missing if the subscription is sold without a special offer. */
  offerId?: string | null;
  pricingPhases: { pricingPhaseList: StorePhase[] };
}

/** A product, as the billing store of the device describes it. */
export interface StoreProduct {
  productId: string;
  /** "android" in Google's store, "amazon" in Amazon's and "ios" in Apple's. */
  platform?: string;
  price?: number | string;
  localizedPrice?: string;
  currency?: string;
  subscriptionParent?: unknown;
  /** The offers for a subscription. Only Google's store returns them. */
  subscriptionOfferDetails?: StoreOffer[];
  oneTimePurchaseOfferDetails?: { formattedPrice?: string; priceCurrencyCode?: string };
  /** The product in Amazon's own format. Only Amazon's store returns it. */
  originalJson?: string;
  /**
   * Currency of the price, such as "EUR". Only Apple's store returns this property and the following
   * ones.
   */
  currencyCode?: string;
  introductoryPrice?: string;
  introductoryPricePaymentModeIOS?: string;
  introductoryPriceNumberOfPeriodsIOS?: number;
  introductoryPriceSubscriptionPeriodIOS?: string;
  /** A word such as "MONTH". */
  subscriptionPeriodUnitIOS?: string;
}

const getStoreName = () => {
  if (isFiretv()) return 'amazon';
  return isPlatformTvos ? 'apple' : 'google';
};

class StoreFailure extends Error implements StoreError {
  constructor(
    message: string,
    readonly code: string = StoreErrorCodes.UNKNOWN,
    readonly debugMessage?: string,
  ) {
    super(message);
  }
}

/**
 * Time after which a request to the billing store is cancelled. The viewer can do nothing else while
 * the request is pending.
 */
const REQUEST_TIMEOUT_MS = 30_000;

/**
 * Requests data from the billing store, or sends an order to the store. Rejects if the store can't be
 * reached or rejects the order. A response that isn't JSON means that the host has no billing store.
 */
async function sendRequest<Answer>(path: string, order?: object): Promise<Answer> {
  const url = absolute(`${services.store}/${getStoreName()}/${path}`);
  const request = order && { method: 'POST', body: JSON.stringify({ ...order, customer }) };
  const { isAccepted, answer } = await fetch(url, {
    ...request,
    signal: AbortSignal.timeout(REQUEST_TIMEOUT_MS),
  })
    .then(async (response) => ({ isAccepted: response.ok, answer: await response.json() }))
    .catch((error: Error) => {
      throw new StoreFailure(`The billing store can't be reached: ${error.message}`);
    });
  if (!isAccepted) throw new StoreFailure(answer.messages?.[0], answer.code, answer.debugMessage);
  return answer;
}

const CUSTOMER_KEY = 'storeCustomer';

/**
 * Returns the id by which the billing store knows the customer of this device. The first call creates a
 * random id and stores it on the device.
 */
async function getCustomerId(): Promise<string> {
  const storedId = await deviceStore.get(CUSTOMER_KEY);
  if (storedId) return storedId;
  const newId = crypto.getRandomValues(new Uint32Array(4)).join('-');
  await deviceStore.set(CUSTOMER_KEY, newId);
  return newId;
}

/** Id of the billing store's customer. Empty while the client isn't connected to the billing store. */
let customer = '';

const updates = createListeners<StorePurchase>();
const errors = createListeners<StoreError>();

type DemoPurchase = StorePurchase & { transactionId: string };

const listAvailablePurchases = () => sendRequest<DemoPurchase[]>(`purchases?customer=${customer}`);

/** Ids of the transactions that aren't paid yet. */
const unpaidTransactions = new Set<string>();
const POLL_INTERVAL_MS = 1000;
let pollTimer: ReturnType<typeof setTimeout> | undefined;

/**
 * Calls the listeners for purchases that were paid since the last check. Schedules another check while
 * a payment is pending.
 */
async function checkPayments() {
  for (const purchase of await listAvailablePurchases()) {
    const { transactionId, transactionReceipt } = purchase;
    if (!transactionReceipt) unpaidTransactions.add(transactionId);
    else if (unpaidTransactions.delete(transactionId)) updates.notify(purchase);
  }
  scheduleCheck();
}

function scheduleCheck() {
  clearTimeout(pollTimer);
  if (!customer || unpaidTransactions.size === 0) return;
  pollTimer = setTimeout(() => checkPayments().catch(scheduleCheck), POLL_INTERVAL_MS);
}

async function buy(order: { productId: string; offerToken?: string; replaces?: string }) {
  try {
    const isAgreed = await confirmPurchase(await sendRequest<Offer>('offer', order));
    if (!isAgreed) throw new StoreFailure('The viewer cancelled', StoreErrorCodes.CANCELLED);
    const purchase = await sendRequest<DemoPurchase>('purchases', order);
    if (!purchase.transactionReceipt) unpaidTransactions.add(purchase.transactionId);
    scheduleCheck();
    updates.notify(purchase);
  } catch (error) {
    errors.notify(error as StoreFailure);
    throw error;
  }
}

const query = (kind: 'subscriptions' | 'products') => (productIds: string[]) =>
  sendRequest<StoreProduct[]>(`${kind}?ids=${productIds.join()}`);

export const storeBilling: StoreBilling = {
  async connect() {
    customer = await getCustomerId();
    await checkPayments();
  },
  async disconnect() {
    customer = '';
    clearTimeout(pollTimer);
  },
  flushFailedPurchases: async () => {},
  querySubscriptions: query('subscriptions'),
  queryProducts: query('products'),
  requestPurchase: (productId) => buy({ productId }),
  requestSubscription: ({ productId, offerToken, replaced }) =>
    buy({ productId, offerToken, replaces: replaced?.transactionId }),
  listAvailablePurchases,
  finishTransaction: ({ transactionId }) => sendRequest('finish', { transactionId }),
  onPurchaseUpdate: updates.add,
  onPurchaseError: errors.add,
};
