/*
 * Converts products to the objects that clients of the billing stores read, and tells whether a
 * purchase begins with a trial. Both exported tables are keyed by store name, so a caller picks
 * its function with the store of the request. They share the trial's offer token: Google's format
 * hands it out, and the check for Google compares it with the token that comes back. Prices are
 * formatted by `moneyIn` for the locale of the caller.
 */
import type { Locale } from '../catalogue/texts';
import { isSubscription, moneyIn, type Product, type Subscription } from './products';
import type { StoreName } from './sales';

type ProductFormat = (product: Product, locale: Locale) => object;

/**
 * Built from the product id alone, so the token needn't be stored: it is computed again when an
 * order arrives.
 */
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
  // A count of 0 stands for a price that recurs without a fixed number of periods. Only the trial
  // phase has a real count.
  const recurringPhase = phase(text, period, 0);
  const plan = {
    offerToken: `${productId}:plan`,
    offerId: null,
    pricingPhases: { pricingPhaseList: [recurringPhase] },
  };
  if (!trial) return [plan];
  const trialPhase = phase('Free', trial.period, trial.count);
  const offer = {
    offerToken: googleTrial(product),
    offerId: 'trial',
    pricingPhases: { pricingPhaseList: [trialPhase, recurringPhase] },
  };
  // The plan without a trial stays available next to the offer. In the offer, the order of the
  // phases matters: first the free one, then the regular price.
  return [plan, offer];
}

/** Amazon's names for billing periods. It has none for periods of single days. */
const amazonTerms: Record<string, string> = { P1W: 'Weekly', P1M: 'Monthly', P1Y: 'Annual' };

const appleUnits: Record<string, string> = { P1D: 'DAY', P1W: 'WEEK', P1M: 'MONTH', P1Y: 'YEAR' };

/** Functions that convert a product to the format of a billing store. */
export const productFormats: Record<StoreName, ProductFormat> = {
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
  // Without a period or trial, the lookup in `amazonTerms` gives undefined, and `JSON.stringify`
  // leaves the field out. The same happens to a trial in single days.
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
  // Here `price` is a number and `localizedPrice` the text. The introductory fields exist only for
  // products with a trial, and their price is a formatted zero, such as "$0.00" for en_US.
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

/**
 * Whether a purchase begins with a free trial. In Google's store, the client chooses the trial with its
 * offer token. The other stores start a trial whenever the product has one.
 */
export const startsWithTrial: Record<
  StoreName,
  (product: Product, offerToken?: string) => boolean
> = {
  google: (product, offerToken) => offerToken === googleTrial(product),
  amazon: ({ trial }) => Boolean(amazonTerms[trial?.period ?? '']),
  apple: ({ trial }) => Boolean(trial),
};
