import type { StoreOffer, StoreProduct } from '../../../platform/storeBilling';
import type { LicenceEntry, PricingPhase } from '../licence/model';
import { productCodeOf } from '../licence/productCode';

/** Stands for the price of a free phase, and is the key of its text. */
export const FREE = 'freePrice';

/** What the stores call something free. */
export const FreeTrial = { IOS: 'FREETRIAL', ANDROID: 'Free' } as const;

const amazonTerms: Record<string, string> = {
  Weekly: 'P1W',
  BiWeekly: 'P2W',
  Monthly: 'P1M',
  BiMonthly: 'P2M',
  Quarterly: 'P3M',
  SemiAnnual: 'P6M',
  Annual: 'P1Y',
};

interface AmazonTerms {
  freeTrialPeriod?: string;
  subscriptionPeriod?: string;
}

/** The store's own record, unless it cannot be read: no product is worth the whole list. */
function termsIn({ productId, originalJson = '{}' }: StoreProduct): AmazonTerms {
  try {
    return JSON.parse(originalJson) ?? {};
  } catch (error) {
    console.warn(`The terms of ${productId} cannot be read`, error);
    return {};
  }
}

const periodOf = (unit = '') => `P1${unit.charAt(0)}`;

const phasesOf = ({ pricingPhases }: StoreOffer) => pricingPhases.pricingPhaseList;

/** What the viewer pays in the end. */
export const lastingPhaseOf = (offer: StoreOffer | undefined) => offer && phasesOf(offer).at(-1);

const lastingPriceOf = (offer: StoreOffer) => {
  const { formattedPrice, billingPeriod } = lastingPhaseOf(offer) ?? {};
  return `${formattedPrice} ${billingPeriod}`;
};

/**
 * The offer of a subscription on Google's store that its card shows, and that is bought therefore. A
 * lower price for a while has no place on the card, so that the plan itself is sold then.
 */
export function offerShown({ subscriptionOfferDetails = [] }: StoreProduct) {
  const plan = subscriptionOfferDetails.find(({ offerId }) => !offerId);
  const offer = subscriptionOfferDetails.find(({ offerId }) => offerId);
  if (!plan || !offer) return plan ?? offer;
  const isFreeAtFirst = phasesOf(offer).some((phase) => phase.formattedPrice === FreeTrial.ANDROID);
  const isSamePlan = lastingPriceOf(offer) === lastingPriceOf(plan);
  return isSamePlan && !isFreeAtFirst ? plan : offer;
}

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
  android(product) {
    const offer = offerShown(product);
    // The base plan says no more than the price.
    if (!offer?.offerId) return undefined;
    return phasesOf(offer).map((phase) => ({
      billingCycleCount: phase.billingCycleCount,
      billingPeriod: phase.billingPeriod,
      currencyCode: phase.priceCurrencyCode,
      price: phase.formattedPrice === FreeTrial.ANDROID ? FREE : phase.formattedPrice,
    }));
  },
  amazon(product) {
    const { currency, localizedPrice } = product;
    const { freeTrialPeriod, subscriptionPeriod } = termsIn(product);
    if (!freeTrialPeriod) return undefined;
    return [
      [FREE, freeTrialPeriod],
      [localizedPrice, subscriptionPeriod],
    ].map(([price, term]) => ({
      price,
      currencyCode: currency,
      billingCycleCount: 1,
      billingPeriod: amazonTerms[term ?? ''],
    }));
  },
};

/** The phases of a product that begins with a free one; nothing for any other. */
export const getSubscriptionDetails = (product: StoreProduct): PricingPhase[] | undefined =>
  phasesOnPlatform[product.platform ?? '']?.(product);

/** Puts the store's price and offer into the plan that the product sells. */
export function withStoreProduct(entry: LicenceEntry, products: StoreProduct[]): LicenceEntry {
  const { licence } = entry;
  const code = productCodeOf(entry);
  const product = products.find(({ productId }) => productId === code);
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
