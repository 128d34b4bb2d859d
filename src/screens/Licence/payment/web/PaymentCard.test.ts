import { expect, test } from 'vitest';
import { getPriceTexts, joinPriceTexts } from '../../row/priceTexts';
import { getCharge } from './PaymentCard';

test.each([
  [599, 599, 'US$5.99 perMonth'],
  [0, 599, 'freePrice separatorThen US$5.99 perMonth'],
  [0, 0, 'US$0.00 perMonth'],
])('a basket of %i cents for a plan of %i is offered as "%s"', (total, amount, expected) => {
  const money = { currency: 'USD', scale: 2 };
  const purchaseStrategy = { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1M' } as const;
  const amounts = [{ ...money, amount, sku: 'plan', default: true }];
  const licence = { id: 1, purchaseStrategy, amounts };
  const charge = getCharge({ total: { ...money, amount: total } }, { licence });
  expect(joinPriceTexts(getPriceTexts(charge, (key) => key))).toBe(expected);
});
