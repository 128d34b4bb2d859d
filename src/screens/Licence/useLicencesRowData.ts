import { useCallback } from 'react';
import { showNotice } from '../../alerts/showNotice';
import { useLatest } from '../../focus/useLatest';
import { $logger } from '../../foundation/services/logger';
import { LoggerMessageLevels } from '../../foundation/services/RemoteLogger';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { useStore } from '../../lib/store/useStore';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import {
  filterExistingPurchasesInSameFamily,
  getLicenceItemPurchaseLabel,
  getProductIdForLicence,
  isLicenceActive,
} from './licenceRules';
import { useStorePurchase } from './useStorePurchase';

/** The store has a price for the plan, and the service does not know what it is called there. */
function reportUnavailable({ licence }: LicenceEntry) {
  const message = `LICENCE: storePrice or productId is undefined. storePrice: ${licence.storePrice}. productId: undefined`;
  $logger
    .logMessage({ message, level: LoggerMessageLevels.ERROR })
    .catch((error) => console.warn(message, error));
  showNotice(TRANSLATION_LABELS.UNAVAILABLE_LICENCE);
}

/** What a press on a plan does, and what it is called. */
export function useLicencesRowData(fetchingStore: boolean) {
  // A plan may take the place of one that is not shown.
  const all = useStore(({ purchase }) => purchase.licences);
  const buy = useStorePurchase();
  const latest = useLatest({ all, fetchingStore });

  const onPress = useCallback(
    (entry: LicenceEntry) => {
      const { all, fetchingStore } = latest.current;
      if (fetchingStore || isLicenceActive(entry)) return;
      const productId = getProductIdForLicence(entry);
      if (productId) buy(entry, productId, filterExistingPurchasesInSameFamily(entry, all));
      else reportUnavailable(entry);
    },
    [latest, buy],
  );
  return { onPress, labelOf: (entry: LicenceEntry) => getLicenceItemPurchaseLabel(entry, all) };
}
