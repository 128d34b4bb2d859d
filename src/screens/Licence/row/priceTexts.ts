import type { PurchaseStrategy } from '../../../lib/store/core/licences';
import type { PricingPhase } from '../../../lib/store/licence/model';
import { LicenceType, PurchaseStrategyType } from '../../../lib/store/licence/vocabulary';
import { FREE } from '../../../lib/store/purchase/storeProducts';
import { IAP_LABELS } from '../../../localisation/labelKeys';
import type { translate } from '../../../localisation/service';
import { getDays, periodLabels } from './periods';

/** The price of a plan during its free trial and afterwards. */
interface TrialPricing {
  trialBillingPeriod?: string;
  trialBillingCycleCount?: number;
  trialBillingPrice?: string;
  paidBillingPeriod?: string;
  paidPrice?: string;
}

export function parseTrialPricingDetails(phases?: PricingPhase[] | null): TrialPricing | null {
  if (!phases?.length) return null;
  const trial = phases.find(({ price }) => price === FREE);
  // Use the last paid phase: an earlier one is a temporary discount, which isn't displayed.
  const paid = phases.findLast(({ price }) => price !== FREE);
  return {
    trialBillingPeriod: trial?.billingPeriod,
    trialBillingCycleCount: trial?.billingCycleCount,
    trialBillingPrice: trial?.price,
    paidBillingPeriod: paid?.billingPeriod,
    paidPrice: paid?.price,
  };
}

export interface PriceParts {
  /**
   * Undefined or empty if the price is unknown, for example because this device doesn't sell the plan.
   */
  price?: string;
  licenceType?: string;
  purchaseStrategy?: PurchaseStrategy;
  trialPricing?: TrialPricing | null;
}

interface PriceTexts {
  /** The free trial. The separator is the word before the regular price, such as "then". */
  trial?: { price: string; period?: string; separator: string };
  price: string;
  period?: string;
}

export function getPriceTexts(parts: PriceParts, toText: typeof translate): PriceTexts {
  const { price, licenceType, purchaseStrategy, trialPricing } = parts;
  if (!price) {
    return {
      price: toText(licenceType === LicenceType.FREE ? IAP_LABELS.FREE : IAP_LABELS.UNAVAILABLE),
    };
  }
  const isSubscription = purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION;
  const paidPeriod =
    trialPricing?.paidBillingPeriod ?? (isSubscription && purchaseStrategy.subscriptionPeriod);
  const period = periodLabels[paidPeriod || ''];
  const regularPrice = {
    price: trialPricing?.paidPrice ?? price,
    period: period ? toText(period) : undefined,
  };
  if (trialPricing?.trialBillingPrice !== FREE) return regularPrice;
  const days =
    getDays(trialPricing.trialBillingPeriod) * (trialPricing.trialBillingCycleCount || 1);
  const trialPeriod = days === 1 ? 'freeForDay' : 'freeForDays';
  return {
    trial: {
      price: toText(IAP_LABELS.FREE_PRICE),
      period: days ? toText(trialPeriod, { nb: String(days) }) : undefined,
      separator: toText('separatorThen'),
    },
    ...regularPrice,
  };
}

export const joinPriceTexts = ({ trial, price, period }: PriceTexts) =>
  [trial?.price, trial?.period, trial?.separator, price, period].filter(Boolean).join(' ');
