import type { PurchaseStrategy } from '../../../lib/store/core/licences';
import { LicenceType, PurchaseStrategyType } from '../../../lib/store/licence/vocabulary';
import { FREE } from '../../../lib/store/purchase/storeProducts';
import { IAP_LABELS } from '../../../localisation/labelKeys';
import type { translate } from '../../../localisation/service';
import { getPeriodText, type TrialPricing, trialDaysOf } from '../licenceRules';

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
  const period = getPeriodText(
    trialPricing?.paidBillingPeriod ??
      (isLasting ? purchaseStrategy.subscriptionPeriod : undefined),
  );
  const lasting = {
    price: trialPricing?.paidPrice ?? price,
    period: period ? toText(period) : undefined,
  };
  if (trialPricing?.trialBillingPrice !== FREE) return lasting;
  const days = trialDaysOf(trialPricing);
  const trialPeriod = getPeriodText(trialPricing.trialBillingPeriod, true, days === 1);
  return {
    trial: {
      price: toText(IAP_LABELS.FREE_PRICE),
      period: trialPeriod ? toText(trialPeriod, { nb: String(days) }) : undefined,
      separator: toText('separatorThen'),
    },
    ...lasting,
  };
}

export const inWords = ({ trial, price, period }: PriceTexts) =>
  [trial?.price, trial?.period, trial?.separator, price, period].filter(Boolean).join(' ');
