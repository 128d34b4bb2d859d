import type { Licence } from '../core/licences';
import type { AppStore } from './vocabulary';

/** A product as the payment service knows it. */
export interface ServiceProduct {
  id: string;
  [field: string]: unknown;
}

/** One phase of an offer, in the order that the viewer goes through them. */
export interface PricingPhase {
  billingCycleCount?: number;
  /** An ISO-8601 duration. */
  billingPeriod?: string;
  currencyCode?: string;
  price?: string;
}

/** What the set's store adds to a plan that it sells. */
interface Offer {
  store?: ServiceProduct;
  price?: number | string;
  /** As the store writes it for the viewer. */
  storePrice?: string;
  currencyCode?: string;
  /** Where the offer is more than a price. */
  subscriptionOfferDetails?: PricingPhase[];
  subscriptionParent?: unknown;
}

/** A plan as the service lists it for the viewer. */
export interface LicenceEntry {
  licence: Licence & Offer;
  licenceStatus?: { status?: string };
  /** How the viewer pays for it; null where nobody did. */
  paymentProviderInfo?: { type?: string } | null;
  isBeingPurchased?: boolean;
}

/** What a store says of something that was bought. */
export interface StoreTransaction {
  id: string;
  productId: string;
  transactionDate?: number | string;
  /** On the stores of Apple and Google. */
  appReceipt?: string | null;
  /** On the one of Amazon. */
  userId?: string | null;
}

/** Buys in the set's own store. */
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
