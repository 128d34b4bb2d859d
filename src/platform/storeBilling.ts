import { services } from '../../config/build';
import { absolute } from './address';
import { isFiretv, isPlatformTvos } from './detection';
import { deviceStore } from './deviceStore';
import { createListeners } from './listeners';
import { confirmPurchase, type Offer } from './purchaseDialog';

/** The set's own store. It lists what it sells, asks the viewer for the money and keeps what was bought. */
export interface StoreBilling {
  /** Fails while the store cannot be reached. */
  connect(): Promise<void>;
  disconnect(): Promise<void>;
  /** Google's store alone: clears purchases that failed and still count as pending. May fail. */
  flushFailedPurchases(): Promise<void>;

  /** What of this the store sells; products that it does not know are left out. */
  querySubscriptions(productIds: string[]): Promise<StoreProduct[]>;
  queryProducts(productIds: string[]): Promise<StoreProduct[]>;

  /**
   * Asks the viewer for the money. Fails with the store's error when it is refused or the viewer
   * cancels, after the listeners for errors have heard of it; ends otherwise, after those for purchases
   * have. Nobody can buy what they have, or have still to pay for.
   */
  requestPurchase(productId: string): Promise<void>;
  requestSubscription(request: SubscriptionRequest): Promise<void>;
  /**
   * Returns the purchases of this store's customer, including the finished ones. The Xbox can't list them
   * all: it returns those of the products with these ids.
   */
  listAvailablePurchases(orderedIds?: string[]): Promise<StorePurchase[]>;
  /**
   * Says that the customer has what was paid for. The store gives the money back after some days when
   * nobody does. May fail.
   */
  finishTransaction(purchase: StorePurchase, developerPayload?: string): Promise<void>;

  /**
   * Each gives the function that takes the listener away again. A purchase that is paid later is told
   * twice: when it is asked for, and with its receipt once it is complete, if the client runs then.
   */
  onPurchaseUpdate(listener: (purchase: StorePurchase) => void): () => void;
  onPurchaseError(listener: (error: StoreError) => void): () => void;
}

export interface SubscriptionRequest {
  productId: string;
  /** Of the offer that the viewer has seen; the store's own choice without one. */
  offerToken?: string;
  /**
   * The purchase that the new subscription replaces immediately, with the remaining time credited.
   * Google's store must be told. Apple's replaces a plan of the same subscription group by itself.
   */
  replaced?: StorePurchase;
}

export interface StorePurchase {
  productId: string;
  /** Missing on the Xbox, and on Google's store while the purchase is pending. */
  transactionId?: string;
  /** In milliseconds. Missing on the Xbox. */
  transactionDate?: number | string;
  /** The proof for the service. There is none until the purchase is complete, as when it is paid later. */
  transactionReceipt?: string;
  userIdAmazon?: string;
  /** Whether the latest request led to this purchase. Of the stores, only the Xbox's says so. */
  isNew?: boolean;
}

export interface StoreError {
  code?: string;
  message?: string;
  /** The store's own words for the viewer. */
  debugMessage?: string;
  /**
   * The earlier purchase for which the store refuses a new one. Only the Xbox returns it, where viewers
   * can't restore purchases otherwise.
   */
  owned?: StorePurchase;
}

export const StoreErrorCodes = { CANCELLED: 'E_USER_CANCELLED', UNKNOWN: 'E_UNKNOWN' } as const;

interface StorePhase {
  billingCycleCount?: number;
  billingPeriod?: string;
  /** "Free" for a free phase. */
  formattedPrice?: string;
  priceCurrencyCode?: string;
}

/** One way to begin a subscription on Google's store. */
export interface StoreOffer {
  offerToken?: string;
  /** The base plan has none. */
  offerId?: string | null;
  pricingPhases: { pricingPhaseList: StorePhase[] };
}

/** A product as the set's store describes it. */
export interface StoreProduct {
  productId: string;
  /** "android" on Google's store, "amazon" on Amazon's, "ios" on Apple's. */
  platform?: string;
  price?: number | string;
  localizedPrice?: string;
  currency?: string;
  subscriptionParent?: unknown;
  /** On Google's store. */
  subscriptionOfferDetails?: StoreOffer[];
  oneTimePurchaseOfferDetails?: { formattedPrice?: string; priceCurrencyCode?: string };
  /** On Amazon's. */
  originalJson?: string;
  /** On Apple's; periods are words such as "MONTH". */
  currencyCode?: string;
  introductoryPrice?: string;
  introductoryPricePaymentModeIOS?: string;
  introductoryPriceNumberOfPeriodsIOS?: number;
  introductoryPriceSubscriptionPeriodIOS?: string;
  subscriptionPeriodUnitIOS?: string;
}

/** The store that such a set has. */
const storeHere = () => {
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

/** The viewer can do nothing else while the store is asked. */
const PATIENCE = 30_000;

/** Asks the store, or gives it an order. Other hosts send a page for any address, which is no answer. */
async function ask<Answer>(path: string, order?: object): Promise<Answer> {
  const url = absolute(`${services.store}/${storeHere()}/${path}`);
  const request = order && { method: 'POST', body: JSON.stringify({ ...order, customer }) };
  const { isTaken, answer } = await fetch(url, {
    ...request,
    signal: AbortSignal.timeout(PATIENCE),
  })
    .then(async (response) => ({ isTaken: response.ok, answer: await response.json() }))
    .catch((error: Error) => {
      throw new StoreFailure(`The store is out of reach: ${error.message}`);
    });
  if (!isTaken) throw new StoreFailure(answer.messages?.[0], answer.code, answer.debugMessage);
  return answer;
}

const CUSTOMER_KEY = 'storeCustomer';

/** The store knows its customers by their sets. */
async function customerHere(): Promise<string> {
  const known = await deviceStore.get(CUSTOMER_KEY);
  if (known) return known;
  const made = crypto.getRandomValues(new Uint32Array(4)).join('-');
  await deviceStore.set(CUSTOMER_KEY, made);
  return made;
}

/** Nobody while the store is not connected. */
let customer = '';

const updates = createListeners<StorePurchase>();
const errors = createListeners<StoreError>();

/** What the demo store reports: none of its purchases lacks a transaction. */
type Sold = StorePurchase & { transactionId: string };

const listAvailablePurchases = () => ask<Sold[]>(`purchases?customer=${customer}`);

/** What somebody still has to pay for, by its transactions. */
const unpaid = new Set<string>();
const PAUSE = 1000;
let nextLook: ReturnType<typeof setTimeout> | undefined;

/** Tells of what was paid for since the last look, and looks again while something is not. */
async function lookForPaid() {
  for (const purchase of await listAvailablePurchases()) {
    const { transactionId, transactionReceipt } = purchase;
    if (!transactionReceipt) unpaid.add(transactionId);
    else if (unpaid.delete(transactionId)) updates.notify(purchase);
  }
  lookLater();
}

function lookLater() {
  clearTimeout(nextLook);
  if (!customer || unpaid.size === 0) return;
  nextLook = setTimeout(() => lookForPaid().catch(lookLater), PAUSE);
}

async function sell(order: { productId: string; offerToken?: string; replaces?: string }) {
  try {
    const isAgreed = await confirmPurchase(await ask<Offer>('offer', order));
    if (!isAgreed) throw new StoreFailure('The viewer cancelled', StoreErrorCodes.CANCELLED);
    const purchase = await ask<Sold>('purchases', order);
    if (!purchase.transactionReceipt) unpaid.add(purchase.transactionId);
    lookLater();
    updates.notify(purchase);
  } catch (error) {
    errors.notify(error as StoreFailure);
    throw error;
  }
}

const query = (kind: 'subscriptions' | 'products') => (productIds: string[]) =>
  ask<StoreProduct[]>(`${kind}?ids=${productIds.join()}`);

export const storeBilling: StoreBilling = {
  async connect() {
    customer = await customerHere();
    await lookForPaid();
  },
  async disconnect() {
    customer = '';
    clearTimeout(nextLook);
  },
  flushFailedPurchases: async () => {},
  querySubscriptions: query('subscriptions'),
  queryProducts: query('products'),
  requestPurchase: (productId) => sell({ productId }),
  requestSubscription: ({ productId, offerToken, replaced }) =>
    sell({ productId, offerToken, replaces: replaced?.transactionId }),
  listAvailablePurchases,
  finishTransaction: ({ transactionId }) => ask('finish', { transactionId }),
  onPurchaseUpdate: updates.add,
  onPurchaseError: errors.add,
};
