import type { Id } from '../../../lib/store/content/model';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { useStore } from '../../../lib/store/useStore';
import { isWebBased } from '../../../platform/detection';
import {
  canBeBought,
  findAffectedPlans,
  getLicenceItemPurchaseLabel,
  isAwaited,
  isManagedElsewhere,
} from '../licenceRules';
import { useInlinePayment } from '../payment/useInlinePayment';
import { useStorePurchase } from '../payment/useStorePurchase';
import type { RowLayout } from './layout';

/**
 * Returns the function that buys a plan on this device, and the data that the row of plans displays.
 */
export function useLicencesRowData(
  data: LicenceEntry[],
  layout: RowLayout,
  titlePlanIds: Id[] | undefined,
) {
  // Check all plans, not only the displayed ones: a purchase may replace one that isn't displayed.
  const all = useStore(({ purchase }) => purchase.licences);
  const buy = useStorePurchase(titlePlanIds);
  const { pay, payment } = useInlinePayment(layout, titlePlanIds);
  return {
    onPress: isWebBased ? pay : buy,
    labelOf: (entry: LicenceEntry) =>
      canBeBought(entry, all, titlePlanIds) ? getLicenceItemPurchaseLabel(entry, all) : undefined,
    isManagedElsewhere: (entry: LicenceEntry) => isManagedElsewhere(entry, all),
    isAwaited: (entry: LicenceEntry) => isAwaited(entry, titlePlanIds),
    affectedPlans: findAffectedPlans(data, all),
    payment,
  };
}
