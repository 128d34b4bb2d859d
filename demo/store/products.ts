import { isSameFamily } from '../catalogue/plans';
import type { Locale } from '../catalogue/texts';
import { allPlans, productCodesOf } from '../records/licences';

/** The products of the billing stores: all plans that have a price. */
export const products = allPlans.flatMap((plan) => {
  const { name, price, strategy, family } = plan;
  const period = strategy.type === 'SUBSCRIPTION' ? strategy.subscriptionPeriod : undefined;
  return price
    ? productCodesOf(plan).map((productId) => ({ productId, name, period, family, ...price }))
    : [];
});
export type Product = (typeof products)[number];
/** A product that is billed regularly, such as every month. */
export type Subscription = Product & { period: string };

export const isSubscription = (product: Product): product is Subscription =>
  Boolean(product.period);

/** Whether a customer of Apple's store can have only one of two subscriptions at a time. */
export const isSameGroup = (one: Product, other: Product) =>
  one !== other && isSubscription(one) && isSubscription(other) && isSameFamily(one, other);

const currencies: Record<Locale, string> = {
  en_US: 'USD',
  de_DE: 'EUR',
  fr_FR: 'EUR',
  ar_AE: 'AED',
  ja_JP: 'JPY',
};

/**
 * Formats an amount in the currency of a region. `amount` is in the smallest unit of the currency, such
 * as cents.
 */
export function moneyIn(locale: Locale, amount: number) {
  const currency = currencies[locale];
  const format = new Intl.NumberFormat(locale.replace('_', '-'), { style: 'currency', currency });
  const { maximumFractionDigits = 0 } = format.resolvedOptions();
  const value = amount / 10 ** maximumFractionDigits;
  return { currency, value, text: format.format(value) };
}
