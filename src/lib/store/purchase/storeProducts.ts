import type { StoreOffer, StorePhase, StoreProduct } from '../../../platform/storeBilling';
import type { LicenceEntry, PricingPhase } from '../licence/model';
import { getProductCode } from '../licence/productCode';

/** Label key of the text that is displayed instead of the price of a free phase. */
export const FREE = 'freePrice';

/**
 * The values with which the billing stores of Apple and Google mark a free phase. Google's store
 * translates its value, so use `isFree` to check a phase.
 */
export const FreeTrial = { IOS: 'FREETRIAL', ANDROID: 'Free' } as const;

const AMAZON_PERIODS: Record<string, string> = {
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

/**
 * Returns the billing periods of a product in Amazon's store. Returns an empty object if its data is
 * invalid, so that the other products can still be displayed.
 */
function parseAmazonTerms({ productId, originalJson = '{}' }: StoreProduct): AmazonTerms {
  try {
    return JSON.parse(originalJson) ?? {};
  } catch (error) {
    console.warn(`The billing periods of the product ${productId} are invalid`, error);
    return {};
  }
}

const formatPeriod = (unit = '') => `P1${unit.charAt(0)}`;

/**
 * A decimal digit other than zero, in any script. The characters after "0" are the zeros of the other
 * scripts in which stores write prices: Arabic, Persian, Devanagari, Bengali and Burmese.
 */
const NON_ZERO_DIGIT = /(?![0\u0660\u06f0\u0966\u09e6\u1040])\p{Nd}/u;

/**
 * Whether a phase of an offer in Google's store is free. The store only returns the price as a text,
 * such as "Free", "Kostenlos" or "0,00 €".
 */
const isFree = ({ formattedPrice }: StorePhase) =>
  Boolean(formattedPrice) && !NON_ZERO_DIGIT.test(formattedPrice ?? '');

const getPhases = ({ pricingPhases }: StoreOffer) => pricingPhases.pricingPhaseList;

/** Returns the last phase of an offer, which contains the regular price. */
export const getRegularPhase = (offer: StoreOffer | undefined) => offer && getPhases(offer).at(-1);

const getRegularPrice = (offer: StoreOffer) => {
  const { formattedPrice, billingPeriod } = getRegularPhase(offer) ?? {};
  return `${formattedPrice} ${billingPeriod}`;
};

/**
 * Returns the offer of a Google subscription that is displayed and bought: the special offer if there
 * is one, otherwise the base plan. Special offers that are only a temporary discount are skipped,
 * because the card of a plan can't display them.
 */
export function selectOffer({ subscriptionOfferDetails = [] }: StoreProduct) {
  const basePlan = subscriptionOfferDetails.find(({ offerId }) => !offerId);
  const offer = subscriptionOfferDetails.find(({ offerId }) => offerId);
  if (!basePlan || !offer) return basePlan ?? offer;
  const hasFreePhase = getPhases(offer).some(isFree);
  const hasSamePrice = getRegularPrice(offer) === getRegularPrice(basePlan);
  return hasSamePrice && !hasFreePhase ? basePlan : offer;
}

const phaseReaders: Partial<Record<string, (product: StoreProduct) => PricingPhase[] | undefined>> =
  {
    ios(product) {
      if (product.introductoryPricePaymentModeIOS !== FreeTrial.IOS) return undefined;
      const { currencyCode, localizedPrice } = product;
      return [
        {
          billingCycleCount: product.introductoryPriceNumberOfPeriodsIOS,
          billingPeriod: formatPeriod(product.introductoryPriceSubscriptionPeriodIOS),
          currencyCode,
          price: FREE,
        },
        {
          billingPeriod: formatPeriod(product.subscriptionPeriodUnitIOS),
          currencyCode,
          price: localizedPrice,
        },
      ];
    },
    android(product) {
      const offer = selectOffer(product);
      // Return no pricing phases for the base plan: it has a regular price, but no special offer.
      if (!offer?.offerId) return undefined;
      return getPhases(offer).map((phase) => ({
        billingCycleCount: phase.billingCycleCount,
        billingPeriod: phase.billingPeriod,
        currencyCode: phase.priceCurrencyCode,
        price: isFree(phase) ? FREE : phase.formattedPrice,
      }));
    },
    amazon(product) {
      const { currency, localizedPrice } = product;
      const { freeTrialPeriod, subscriptionPeriod } = parseAmazonTerms(product);
      if (!freeTrialPeriod) return undefined;
      return [
        [FREE, freeTrialPeriod],
        [localizedPrice, subscriptionPeriod],
      ].map(([price, term]) => ({
        price,
        currencyCode: currency,
        billingCycleCount: 1,
        billingPeriod: AMAZON_PERIODS[term ?? ''],
      }));
    },
  };

/**
 * Returns the phases of a product with a special offer, such as a free trial. Undefined if the product
 * only has a regular price.
 */
export const getSubscriptionDetails = (product: StoreProduct): PricingPhase[] | undefined =>
  phaseReaders[product.platform ?? '']?.(product);

/**
 * Adds the price and the offer of the billing store to a plan. Without a matching product, the plan
 * stays unchanged.
 */
export function withStoreProduct(entry: LicenceEntry, products: StoreProduct[]): LicenceEntry {
  const { licence } = entry;
  const code = getProductCode(entry);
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
