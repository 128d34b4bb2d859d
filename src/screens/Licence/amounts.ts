import type { LicenceAmount } from '../../lib/store/core/licences';
import { formatWithCurrency } from '../../localisation/currencies';

/** A sum for the service, which takes the money itself where a set has no store. */
export type Money = Pick<LicenceAmount, 'amount' | 'currency' | 'scale'>;

/** The sum as the viewer reads it. */
export function getPrice(money: Money | undefined): string {
  if (!money) return '';
  const { amount, scale, currency } = money;
  const text = scale === 0 ? String(amount) : (amount / 10 ** scale).toFixed(scale);
  return formatWithCurrency(text, currency);
}

export const getDefaultAmount = (amounts?: LicenceAmount[] | null): LicenceAmount | undefined =>
  amounts?.find(({ local }) => local) ?? amounts?.find((amount) => amount.default);
