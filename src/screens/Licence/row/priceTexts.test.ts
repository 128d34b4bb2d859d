import { expect, test } from 'vitest';
import type { PurchaseStrategy } from '../../../lib/store/core/licences';
import type { PricingPhase } from '../../../lib/store/licence/model';
import { getPriceTexts, joinPriceTexts, parseTrialPricingDetails } from './priceTexts';

const free = (billingPeriod: string, billingCycleCount?: number): PricingPhase => ({
  price: 'freePrice',
  billingPeriod,
  billingCycleCount,
});
const paid = (price: string, billingPeriod = 'P1M'): PricingPhase => ({ price, billingPeriod });
const every = (subscriptionPeriod: string): PurchaseStrategy => ({
  type: 'SUBSCRIPTION',
  subscriptionPeriod,
});

test.each<[string, PurchaseStrategy, PricingPhase[] | null, string]>([
  ['$5', every('P6M'), null, '$5 perSixMonths'],
  ['$5', every('P3M'), null, '$5'],
  ['$5', { type: 'PPV' }, null, '$5'],
  [
    '$5',
    every('P1M'),
    [free('P1D', 1), paid('$5')],
    'freePrice freeForDay(1) separatorThen $5 perMonth',
  ],
  [
    '$5',
    every('P1M'),
    [free('P1D', 3), paid('$5')],
    'freePrice freeForDays(3) separatorThen $5 perMonth',
  ],
  [
    '$5',
    every('P1Y'),
    [free('P1M'), paid('$5', 'P1Y')],
    'freePrice freeForDays(30) separatorThen $5 perYear',
  ],
  [
    '$5',
    every('P1M'),
    [free('P2W', 1), paid('$5')],
    'freePrice freeForDays(14) separatorThen $5 perMonth',
  ],
  [
    '$5',
    every('P1M'),
    [free('P3M', 1), paid('$5')],
    'freePrice freeForDays(90) separatorThen $5 perMonth',
  ],
  // Temporary discounts aren't displayed, only free trials.
  ['$5', every('P1M'), [paid('$1'), paid('$5')], '$5 perMonth'],
  [
    '$5',
    every('P1M'),
    [free('P1W', 1), paid('$1'), paid('$5')],
    'freePrice freeForDays(7) separatorThen $5 perMonth',
  ],
  ['', every('P1M'), null, 'unavailable'],
])('%s, %j, %j: "%s"', (price, purchaseStrategy, phases, text) => {
  const trialPricing = parseTrialPricingDetails(phases);
  const toText = (key: string, values?: object) =>
    values ? `${key}(${Object.values(values)})` : key;
  expect(joinPriceTexts(getPriceTexts({ price, purchaseStrategy, trialPricing }, toText))).toBe(
    text,
  );
});
