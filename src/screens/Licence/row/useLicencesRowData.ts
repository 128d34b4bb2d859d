import type { LicenceEntry } from '../../../lib/store/licence/model';
import { useStore } from '../../../lib/store/useStore';
import { isWebBased } from '../../../platform/detection';
import {
  canBeBought,
  findAffectedPlans,
  getLicenceItemPurchaseLabel,
  isManagedElsewhere,
} from '../licenceRules';
import { useInlinePayment } from '../payment/useInlinePayment';
import { useStorePurchase } from '../payment/useStorePurchase';
import type { RowLayout } from './layout';

/**
 * Returns the function that buys a plan on this device, and the data that the row of plans displays.
 */
export function useLicencesRowData(data: LicenceEntry[], layout: RowLayout) {
  // Check all plans, not only the displayed ones: a purchase may replace one that isn't displayed.
  const all = useStore(({ purchase }) => purchase.licences);
  const buy = useStorePurchase();
  const { pay, payment } = useInlinePayment(layout);
  return {
    onPress: isWebBased ? pay : buy,
    labelOf: (entry: LicenceEntry) =>
      canBeBought(entry, all) ? getLicenceItemPurchaseLabel(entry, all) : undefined,
    isManagedElsewhere: (entry: LicenceEntry) => isManagedElsewhere(entry, all),
    affectedPlans: findAffectedPlans(data, all),
    payment,
  };
}
