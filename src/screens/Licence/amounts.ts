import type { LicenceAmount } from '../../lib/store/core/licences';
import { formatWithCurrency } from '../../localisation/currencies';

/** A sum for the service, which takes the money itself where a set has no store. */
export type Money = Pick<LicenceAmount, 'amount' | 'currency' | 'scale'>;

/** Returns the sum as the viewer reads it, or an empty text when the service has left out a part of it. */
export function getPrice(money: Partial<Money> | null | undefined): string {
  const { amount, scale, currency } = money ?? {};
  if (typeof amount !== 'number' || typeof scale !== 'number' || !currency) return '';
  const text = scale === 0 ? String(amount) : (amount / 10 ** scale).toFixed(scale);
  return formatWithCurrency(text, currency);
}

export const getDefaultAmount = (amounts?: LicenceAmount[] | null): LicenceAmount | undefined =>
  amounts?.find(({ local }) => local) ?? amounts?.find((amount) => amount.default);
