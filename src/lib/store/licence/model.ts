import type { Licence } from '../core/licences';
import type { AppStore } from './vocabulary';

/** A product of the billing store, as returned by a `PaymentService`. */
export interface ServiceProduct {
  id: string;
  [field: string]: unknown;
}

/** A phase of an offer, such as a free trial or the regular price after it. */
export interface PricingPhase {
  billingCycleCount?: number;
  /** An ISO 8601 duration, such as "P1M" for a month. */
  billingPeriod?: string;
  currencyCode?: string;
  price?: string;
}

/** Fields of a plan that come from the billing store. */
interface Offer {
  store?: ServiceProduct;
  price?: number | string;
  /** The price with its currency, as formatted by the billing store. */
  storePrice?: string;
  currencyCode?: string;
  /** The phases of a special offer, in their order. Undefined if the plan only has a regular price. */
  subscriptionOfferDetails?: PricingPhase[];
  subscriptionParent?: unknown;
}

/** A plan and its status for the viewer. */
export interface LicenceEntry {
  licence: Licence & Offer;
  licenceStatus?: { status?: string };
  /** The provider through which the viewer pays for the plan. Null if the viewer doesn't pay for it. */
  paymentProviderInfo?: { type?: string } | null;
  isBeingPurchased?: boolean;
  /**
   * Whether the viewer has bought the plan on this device within the last minute. The service doesn't send
   * this field and the next one: the client adds them, because lists of plans and titles may be older than
   * the purchase.
   */
  isNewPurchase?: boolean;
  /** Time of the latest list of plans that contained the new purchase, in milliseconds since 1970. */
  listedAt?: number;
}

/** A purchase in a billing store. */
export interface StoreTransaction {
  id: string;
  productId: string;
  transactionDate?: number | string;
  /** The receipt of the purchase. Set only by the billing stores of Apple and Google. */
  appReceipt?: string | null;
  /** The user's id in Amazon's billing store. Unset for purchases in other billing stores. */
  userId?: string | null;
}

/**
 * Buys and restores plans in the billing store of the device. An application can pass its own
 * implementation to the Redux store.
 */
export interface PaymentService {
  availableAppStore(): AppStore;
  loadProducts(ids: (string | undefined)[]): Promise<ServiceProduct[]>;
  purchase(productId: string, developerPayload: string): Promise<StoreTransaction>;
  subscribe(productId: string, developerPayload: string): Promise<StoreTransaction>;
  upgrade(
    oldProductIds: string[],
    productId: string,
    developerPayload: string,
  ): Promise<StoreTransaction>;
  restore(): Promise<StoreTransaction[] | undefined>;
}
