import type { LicenceEntry } from '../../../lib/store/licence/model';
import { useStore } from '../../../lib/store/useStore';
import { isWebBased } from '../../../platform/detection';
import {
  canBeBought,
  concernedBy,
  getLicenceItemPurchaseLabel,
  isManagedElsewhere,
} from '../licenceRules';
import { usePaymentHere } from '../payment/usePaymentHere';
import { useStorePurchase } from '../payment/useStorePurchase';
import type { Place } from './layout';

/** What a press on a plan does on this set, and what that is called. */
export function useLicencesRowData(data: LicenceEntry[], place: Place) {
  // A plan may take the place of one that is not shown.
  const all = useStore(({ purchase }) => purchase.licences);
  const buy = useStorePurchase();
  const { pay, payment } = usePaymentHere(place);
  return {
    onPress: isWebBased ? pay : buy,
    labelOf: (entry: LicenceEntry) =>
      canBeBought(entry, all) ? getLicenceItemPurchaseLabel(entry, all) : undefined,
    isManagedElsewhere: (entry: LicenceEntry) => isManagedElsewhere(entry, all),
    concerned: concernedBy(data, all),
    payment,
  };
}
