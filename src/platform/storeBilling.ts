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
   * have.
   */
  requestPurchase(productId: string): Promise<void>;
  requestSubscription(request: SubscriptionRequest): Promise<void>;
  /** What this store's customer has bought, with what was finished already. */
  listAvailablePurchases(): Promise<StorePurchase[]>;
  /**
   * Says that the customer has what was paid for. The store gives the money back after some days when
   * nobody does. May fail.
   */
  finishTransaction(purchase: StorePurchase, developerPayload?: string): Promise<void>;

  /** Each gives the function that takes the listener away again. */
  onPurchaseUpdate(listener: (purchase: StorePurchase) => void): () => void;
  onPurchaseError(listener: (error: StoreError) => void): () => void;
}

export interface SubscriptionRequest {
  productId: string;
  /** Of the offer that the viewer has seen; the store's own choice without one. */
  offerToken?: string;
  /** What the new subscription takes the place of, at once, with the rest of its time counted. */
  replaced?: StorePurchase;
}

export interface StorePurchase {
  productId: string;
  transactionId: string;
  /** In milliseconds. */
  transactionDate: number | string;
  /** The proof for the platform. There is none until the purchase is complete, as when it is paid later. */
  transactionReceipt?: string;
  userIdAmazon?: string;
}

export interface StoreError {
  code?: string;
  message?: string;
  /** The store's own words for the viewer. */
  debugMessage?: string;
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

const outOfReach = () => Promise.reject<never>(new Error('There is no store on this set'));

export const storeBilling: StoreBilling = {
  connect: outOfReach,
  disconnect: async () => {},
  flushFailedPurchases: outOfReach,
  querySubscriptions: outOfReach,
  queryProducts: outOfReach,
  requestPurchase: outOfReach,
  requestSubscription: outOfReach,
  listAvailablePurchases: outOfReach,
  finishTransaction: outOfReach,
  onPurchaseUpdate: () => () => {},
  onPurchaseError: () => () => {},
};
