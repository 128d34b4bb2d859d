import type { LicenceEntry } from '../../../lib/store/licence/model';
import { LicenceStatus } from '../../../lib/store/licence/vocabulary';
import { useTranslate } from '../../../localisation/context';
import { ERROR_TITLE_LABELS, IAP_LABELS } from '../../../localisation/labelKeys';
import { shownPriceOf } from '../licenceRules';
import { inWords, type PriceParts, parseTrialPricingDetails, priceTexts } from './priceTexts';

const heldLabels: Partial<Record<string, string>> = {
  [LicenceStatus.ACTIVE]: IAP_LABELS.ACTIVE,
  [LicenceStatus.TRIAL_ACTIVE]: IAP_LABELS.TRIAL_STARTED,
};

export interface ShownPlan {
  entry: LicenceEntry;
  priceIsLoading: boolean;
  /** The key of what a press does, unless that is nothing. */
  purchaseLabel?: string;
  /** Who hears the page does not see what it says of that. */
  isManagedElsewhere: boolean;
}

/** What the card of a plan says. */
export function usePlanTexts(plan: ShownPlan) {
  const { entry, priceIsLoading, purchaseLabel, isManagedElsewhere } = plan;
  const { translate } = useTranslate();
  const { name, description, type, purchaseStrategy, subscriptionOfferDetails } = entry.licence;
  const heldLabel = heldLabels[entry.licenceStatus?.status ?? ''];
  const held = heldLabel && translate(heldLabel);
  const price = shownPriceOf(entry);
  const parts: PriceParts = {
    price,
    licenceType: type,
    purchaseStrategy,
    // Whoever has the plan, or tries it already, is offered no other trial.
    trialPricing: held ? null : parseTrialPricingDetails(subscriptionOfferDetails),
  };
  // It may have been bought elsewhere.
  const hasPrice = Boolean(price || !held);
  const action = price && !priceIsLoading && purchaseLabel ? translate(purchaseLabel) : undefined;
  const spokenPrice = hasPrice && !priceIsLoading && inWords(priceTexts(parts, translate));
  const way = isManagedElsewhere ? translate(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS) : action;
  return {
    /** What the viewer has of the plan, if anything. */
    held,
    /** What a press does, unless that is nothing. */
    action,
    price: hasPrice ? parts : undefined,
    spoken: [name, held, spokenPrice, description, way].filter(Boolean).join(', '),
  };
}
