import type { PurchaseStrategy } from '../../../lib/store/core/licences';
import type { PricingPhase } from '../../../lib/store/licence/model';
import { LicenceType, PurchaseStrategyType } from '../../../lib/store/licence/vocabulary';
import { FREE_PRICE } from '../../../lib/store/purchase/storeProducts';
import { IAP_LABELS } from '../../../localisation/labelKeys';
import type { translate } from '../../../localisation/service';
import { daysOf, periodLabels } from './periods';

/** What a plan costs at first and in the end. */
interface TrialPricing {
  trialBillingPeriod?: string;
  trialBillingCycleCount?: number;
  trialBillingPrice?: string;
  paidBillingPeriod?: string;
  paidPrice?: string;
}

export function parseTrialPricingDetails(phases?: PricingPhase[] | null): TrialPricing | null {
  if (!phases?.length) return null;
  const trial = phases.find(({ price }) => price === FREE_PRICE);
  // A lower price for a while is none to promise.
  const paid = phases.findLast(({ price }) => price !== FREE_PRICE);
  return {
    trialBillingPeriod: trial?.billingPeriod,
    trialBillingCycleCount: trial?.billingCycleCount,
    trialBillingPrice: trial?.price,
    paidBillingPeriod: paid?.billingPeriod,
    paidPrice: paid?.price,
  };
}

export interface PriceParts {
  /** Nothing for a plan that cannot be bought here. */
  price?: string;
  licenceType?: string;
  purchaseStrategy?: PurchaseStrategy;
  trialPricing?: TrialPricing | null;
}

interface PriceTexts {
  /** What comes first, and the word that leads on to the lasting price. */
  trial?: { price: string; period?: string; separator: string };
  price: string;
  period?: string;
}

/** What a plan costs now and later, in the viewer's words. */
export function priceTexts(parts: PriceParts, toText: typeof translate): PriceTexts {
  const { price, licenceType, purchaseStrategy, trialPricing } = parts;
  if (!price) {
    return {
      price: toText(licenceType === LicenceType.FREE ? IAP_LABELS.FREE : IAP_LABELS.UNAVAILABLE),
    };
  }
  const isLasting = purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION;
  const paidPeriod =
    trialPricing?.paidBillingPeriod ?? (isLasting && purchaseStrategy.subscriptionPeriod);
  const period = periodLabels[paidPeriod || ''];
  const lasting = {
    price: trialPricing?.paidPrice ?? price,
    period: period ? toText(period) : undefined,
  };
  if (trialPricing?.trialBillingPrice !== FREE_PRICE) return lasting;
  const days = daysOf(trialPricing.trialBillingPeriod) * (trialPricing.trialBillingCycleCount || 1);
  const trialPeriod = days === 1 ? 'freeForDay' : 'freeForDays';
  return {
    trial: {
      price: toText(IAP_LABELS.FREE_PRICE),
      period: days ? toText(trialPeriod, { nb: String(days) }) : undefined,
      separator: toText('separatorThen'),
    },
    ...lasting,
  };
}

export const inWords = ({ trial, price, period }: PriceTexts) =>
  [trial?.price, trial?.period, trial?.separator, price, period].filter(Boolean).join(' ');
