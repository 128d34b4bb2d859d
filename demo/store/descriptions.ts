import type { Locale } from '../catalogue/texts';
import { isSubscription, moneyIn, type Product, type Subscription } from './products';
import type { StoreName } from './sales';

type Description = (product: Product, locale: Locale) => object;

const googleTrial = ({ productId }: Product) => `${productId}:trial`;

function googleOffers(product: Subscription, locale: Locale) {
  const { productId, amount, period, trial } = product;
  const { text, currency } = moneyIn(locale, amount);
  const phase = (formattedPrice: string, billingPeriod: string, billingCycleCount: number) => ({
    formattedPrice,
    priceCurrencyCode: currency,
    billingPeriod,
    billingCycleCount,
  });
  const lasting = phase(text, period, 0);
  const plan = {
    offerToken: `${productId}:plan`,
    offerId: null,
    pricingPhases: { pricingPhaseList: [lasting] },
  };
  if (!trial) return [plan];
  const free = phase('Free', trial.period, trial.count);
  const offer = {
    offerToken: googleTrial(product),
    offerId: 'trial',
    pricingPhases: { pricingPhaseList: [free, lasting] },
  };
  return [plan, offer];
}

/** Amazon's words for periods; it has none for single days. */
const amazonTerms: Record<string, string> = { P1W: 'Weekly', P1M: 'Monthly', P1Y: 'Annual' };

const appleUnits: Record<string, string> = { P1D: 'DAY', P1W: 'WEEK', P1M: 'MONTH', P1Y: 'YEAR' };

/** A product in the form of each store. */
export const descriptionsIn: Record<StoreName, Description> = {
  google(product, locale) {
    const { productId, amount } = product;
    const { text, currency } = moneyIn(locale, amount);
    return {
      productId,
      platform: 'android',
      ...(isSubscription(product)
        ? { subscriptionOfferDetails: googleOffers(product, locale) }
        : { oneTimePurchaseOfferDetails: { formattedPrice: text, priceCurrencyCode: currency } }),
    };
  },
  amazon({ productId, amount, period = '', trial }, locale) {
    const { text, currency } = moneyIn(locale, amount);
    return {
      productId,
      platform: 'amazon',
      price: text,
      localizedPrice: text,
      currency,
      originalJson: JSON.stringify({
        sku: productId,
        price: text,
        subscriptionPeriod: amazonTerms[period],
        freeTrialPeriod: amazonTerms[trial?.period ?? ''],
      }),
    };
  },
  apple({ productId, amount, period = '', trial }, locale) {
    const { text, value, currency } = moneyIn(locale, amount);
    return {
      productId,
      platform: 'ios',
      price: value,
      localizedPrice: text,
      currency,
      currencyCode: currency,
      subscriptionPeriodUnitIOS: appleUnits[period],
      ...(trial && {
        introductoryPrice: moneyIn(locale, 0).text,
        introductoryPricePaymentModeIOS: 'FREETRIAL',
        introductoryPriceNumberOfPeriodsIOS: trial.count,
        introductoryPriceSubscriptionPeriodIOS: appleUnits[trial.period],
      }),
    };
  },
};

/** Whether the customer pays nothing at first. Google's store alone leaves that to the client. */
export const beginsFree: Record<StoreName, (product: Product, offerToken?: string) => boolean> = {
  google: (product, offerToken) => offerToken === googleTrial(product),
  amazon: ({ trial }) => Boolean(amazonTerms[trial?.period ?? '']),
  apple: ({ trial }) => Boolean(trial),
};
