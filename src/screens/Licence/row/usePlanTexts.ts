import type { LicenceEntry } from '../../../lib/store/licence/model';
import { LicenceStatus } from '../../../lib/store/licence/vocabulary';
import { useTranslate } from '../../../localisation/context';
import { ALERTS, ERROR_TITLE_LABELS, IAP_LABELS } from '../../../localisation/labelKeys';
import { getDisplayedPrice } from '../licenceRules';
import {
  getPriceTexts,
  joinPriceTexts,
  type PriceParts,
  parseTrialPricingDetails,
} from './priceTexts';

const statusLabels: Partial<Record<string, string>> = {
  [LicenceStatus.ACTIVE]: IAP_LABELS.ACTIVE,
  [LicenceStatus.TRIAL_ACTIVE]: IAP_LABELS.TRIAL_STARTED,
};

export interface ShownPlan {
  entry: LicenceEntry;
  priceIsLoading: boolean;
  /** Label key for what a press on the card does. Undefined if the plan can't be bought. */
  purchaseLabel?: string;
  /**
   * Whether the viewer can't buy or change the plan on this device, for example because they pay for it
   * elsewhere. The text for screen readers mentions this, because viewers who can't see the screen may
   * miss the note below the plans.
   */
  isManagedElsewhere: boolean;
  /** Whether the viewer has just bought the plan and has to wait for it. */
  isAwaited: boolean;
}

export function usePlanTexts(plan: ShownPlan) {
  const { entry, priceIsLoading, purchaseLabel, isManagedElsewhere, isAwaited } = plan;
  const { translate } = useTranslate();
  const { name, description, type, purchaseStrategy, subscriptionOfferDetails } = entry.licence;
  const statusLabel = isAwaited
    ? ALERTS.VERIFYING_PURCHASE
    : statusLabels[entry.licenceStatus?.status ?? ''];
  const status = statusLabel && translate(statusLabel);
  const price = getDisplayedPrice(entry);
  const parts: PriceParts = {
    price,
    licenceType: type,
    purchaseStrategy,
    // Don't offer a free trial to viewers who have the plan or are trying it already.
    trialPricing: status ? null : parseTrialPricingDetails(subscriptionOfferDetails),
  };
  // Leave out the price if the viewer has the plan but this device doesn't sell it: the text would be
  // "Unavailable".
  const hasPrice = Boolean(price || !status);
  const action = price && !priceIsLoading && purchaseLabel ? translate(purchaseLabel) : undefined;
  const spokenPrice =
    hasPrice && !priceIsLoading && joinPriceTexts(getPriceTexts(parts, translate));
  const hint = isManagedElsewhere
    ? translate(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS)
    : action;
  return {
    /** The viewer's status, such as "Active". Undefined if the viewer doesn't have the plan. */
    status,
    /**
     * Translated text for what a press on the card does, such as "Buy". Undefined if a press does
     * nothing.
     */
    action,
    price: hasPrice ? parts : undefined,
    spokenText: [name, status, spokenPrice, description, hint].filter(Boolean).join(', '),
  };
}
