import type { LicenceEntry, PricingPhase } from '../licence/model';

/** Stands for the price of a free phase, and is the key of its text. */
export const FREE = 'freePrice';

/** What the stores call something free. */
export const FreeTrial = { IOS: 'FREETRIAL', ANDROID: 'Free' } as const;

interface StorePhase {
  billingCycleCount?: number;
  billingPeriod?: string;
  formattedPrice?: string;
  priceCurrencyCode?: string;
}

/** A product as the set's store describes it. */
export interface StoreProduct {
  productId: string;
  platform?: string;
  price?: number | string;
  localizedPrice?: string;
  currency?: string;
  subscriptionParent?: unknown;
  /** On Google's store. */
  subscriptionOfferDetails?: {
    offerId?: string | null;
    pricingPhases: { pricingPhaseList: StorePhase[] };
  }[];
  /** On Amazon's. */
  originalJson?: string;
  /** On Apple's; periods are words such as "MONTH". */
  currencyCode?: string;
  introductoryPricePaymentModeIOS?: string;
  introductoryPriceNumberOfPeriodsIOS?: number;
  introductoryPriceSubscriptionPeriodIOS?: string;
  subscriptionPeriodUnitIOS?: string;
}

const amazonTerms: Record<string, string> = {
  Weekly: 'P1W',
  BiWeekly: 'P2W',
  Monthly: 'P1M',
  BiMonthly: 'P2M',
  Quarterly: 'P3M',
  SemiAnnual: 'P6M',
  Annual: 'P1Y',
};

const periodOf = (unit = '') => `P1${unit.charAt(0)}`;

const phasesOnPlatform: Partial<
  Record<string, (product: StoreProduct) => PricingPhase[] | undefined>
> = {
  ios(product) {
    if (product.introductoryPricePaymentModeIOS !== FreeTrial.IOS) return undefined;
    const { currencyCode, localizedPrice } = product;
    return [
      {
        billingCycleCount: product.introductoryPriceNumberOfPeriodsIOS,
        billingPeriod: periodOf(product.introductoryPriceSubscriptionPeriodIOS),
        currencyCode,
        price: FREE,
      },
      {
        billingPeriod: periodOf(product.subscriptionPeriodUnitIOS),
        currencyCode,
        price: localizedPrice,
      },
    ];
  },
  android({ subscriptionOfferDetails = [] }) {
    const offer = subscriptionOfferDetails.find(({ offerId }) => offerId);
    return offer?.pricingPhases.pricingPhaseList.map((phase) => ({
      billingCycleCount: phase.billingCycleCount,
      billingPeriod: phase.billingPeriod,
      currencyCode: phase.priceCurrencyCode,
      price: phase.formattedPrice === FreeTrial.ANDROID ? FREE : phase.formattedPrice,
    }));
  },
  amazon({ originalJson, currency, localizedPrice }) {
    const { freeTrialPeriod, subscriptionPeriod } = JSON.parse(originalJson ?? '');
    if (!freeTrialPeriod) return undefined;
    return [
      [FREE, freeTrialPeriod],
      [localizedPrice, subscriptionPeriod],
    ].map(([price, term]) => ({
      price,
      currencyCode: currency,
      billingCycleCount: 1,
      billingPeriod: amazonTerms[term],
    }));
  },
};

/** The phases of a product that begins with a free one; nothing for any other. */
export const getSubscriptionDetails = (product: StoreProduct): PricingPhase[] | undefined =>
  phasesOnPlatform[product.platform ?? '']?.(product);

/** Puts the store's price and offer into the plan that the product sells. */
export function withStoreProduct(entry: LicenceEntry, products: StoreProduct[]): LicenceEntry {
  const { licence } = entry;
  const codes = [
    licence.iOSIAPCode ?? licence.iOSIAPCodes?.[0],
    licence.androidIAPCode ?? licence.androidIAPCodes?.[0],
    licence.amazonIAPCode ?? licence.amazonIAPCodes?.[0],
  ];
  const product = products.find(({ productId }) => codes.includes(productId));
  if (!product) return entry;
  const { price, localizedPrice, currency, subscriptionParent } = product;
  return {
    ...entry,
    licence: {
      ...licence,
      price,
      storePrice: localizedPrice,
      currencyCode: currency,
      subscriptionOfferDetails: getSubscriptionDetails(product),
      subscriptionParent,
    },
  };
}
