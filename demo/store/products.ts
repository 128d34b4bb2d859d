import type { Locale } from '../catalogue/texts';
import { allPlans, productCodesOf } from '../records/licences';

/** What the stores sell. */
export const products = allPlans.flatMap((plan) => {
  const { name, price, strategy, family } = plan;
  const period = strategy.type === 'SUBSCRIPTION' ? strategy.subscriptionPeriod : undefined;
  return price
    ? productCodesOf(plan).map((productId) => ({ productId, name, period, family, ...price }))
    : [];
});
export type Product = (typeof products)[number];
/** One that is paid for again and again. */
export type Subscription = Product & { period: string };

export const isSubscription = (product: Product): product is Subscription =>
  Boolean(product.period);

const NO_FAMILY = -1;

/** Whether a customer of Apple's store can have only one of these subscriptions at a time. */
export const isSameGroup = (one: Product, other: Product) =>
  one !== other &&
  isSubscription(one) &&
  isSubscription(other) &&
  one.family !== NO_FAMILY &&
  one.family === other.family;

const currencies: Record<Locale, string> = {
  en_US: 'USD',
  de_DE: 'EUR',
  fr_FR: 'EUR',
  ar_AE: 'AED',
  ja_JP: 'JPY',
};

/** An amount in the smallest coins of a region, as people write it there. */
export function moneyIn(locale: Locale, amount: number) {
  const currency = currencies[locale];
  const format = new Intl.NumberFormat(locale.replace('_', '-'), { style: 'currency', currency });
  const { maximumFractionDigits = 0 } = format.resolvedOptions();
  const value = amount / 10 ** maximumFractionDigits;
  return { currency, value, text: format.format(value) };
}
