import type { LicenceEntry } from '../../../lib/store/licence/model';
import { useStore } from '../../../lib/store/useStore';
import { isWebBased } from '../../../platform/detection';
import {
  canBeBought,
  concernedBy,
  getLicenceItemPurchaseLabel,
  isManagedElsewhere,
} from '../licenceRules';
import type { PaymentPlace } from '../payment/PaymentWait';
import { usePaymentHere } from '../payment/usePaymentHere';
import { useStorePurchase } from '../payment/useStorePurchase';

/** What a press on a plan does on this set, and what that is called. */
export function useLicencesRowData(data: LicenceEntry[], place: PaymentPlace) {
  // A plan may take the place of one that is not shown.
  const all = useStore(({ purchase }) => purchase.licences);
  const buy = useStorePurchase(all);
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
