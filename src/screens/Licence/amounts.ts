import type { LicenceAmount } from '../../lib/store/core/licences';
import { formatWithCurrency } from '../../localisation/currencies';

/** An amount of money as the service sends it: `amount: 999` with `scale: 2` means 9.99. */
export type Money = Pick<LicenceAmount, 'amount' | 'currency' | 'scale'>;

/** Returns the formatted amount with its currency, or an empty string if a field is missing. */
export function getPrice(money: Partial<Money> | null | undefined): string {
  const { amount, scale, currency } = money ?? {};
  if (typeof amount !== 'number' || typeof scale !== 'number' || !currency) return '';
  const text = scale === 0 ? String(amount) : (amount / 10 ** scale).toFixed(scale);
  return formatWithCurrency(text, currency);
}

export const getDefaultAmount = (amounts?: LicenceAmount[] | null): LicenceAmount | undefined =>
  amounts?.find(({ local }) => local) ?? amounts?.find((amount) => amount.default);
