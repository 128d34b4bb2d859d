import type { LicenceEntry } from '../../lib/store/licence/model';
import { useStore } from '../../lib/store/useStore';
import { getLicenceItemPurchaseLabel } from './licenceRules';
import { useStorePurchase } from './useStorePurchase';

/** What a press on a plan does on this set, and what that is called. */
export function useLicencesRowData() {
  // A plan may take the place of one that is not shown.
  const all = useStore(({ purchase }) => purchase.licences);
  const onPress = useStorePurchase(all);
  return { onPress, labelOf: (entry: LicenceEntry) => getLicenceItemPurchaseLabel(entry, all) };
}
