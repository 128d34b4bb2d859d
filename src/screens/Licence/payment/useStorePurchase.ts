import { useCallback, useEffect, useRef } from 'react';
import { showFailure } from '../../../alerts/showFailure';
import { showNotice } from '../../../alerts/showNotice';
import { setFocus } from '../../../focus/registry';
import { useLatest } from '../../../focus/useLatest';
import { $logger } from '../../../foundation/services/logger';
import { LoggerMessageLevels } from '../../../foundation/services/RemoteLogger';
import { getTheme } from '../../../foundation/theme/theme';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { Overlays } from '../../../lib/store/overlay/overlays';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { getActiveSceneId } from '../../../navigation/navigator';
import { useOverlay } from '../../../views/Overlay/OverlayContext';
import { getProductIdForLicence } from '../licenceRules';
import { buyInStore } from './buyInStore';
import { refreshContentAfterSuccessfulPurchase } from './refreshContentAfterSuccessfulPurchase';

/** The store has a price for the plan, but the service does not know what it is called there. */
function refuse({ licence }: LicenceEntry) {
  showNotice(TRANSLATION_LABELS.UNAVAILABLE_LICENCE);
  const message = `LICENCE: storePrice or productId is undefined. storePrice: ${licence.storePrice}. productId: undefined`;
  $logger
    .logMessage({ message, level: LoggerMessageLevels.ERROR })
    .catch((error) => console.warn(message, error));
}

/** Gives the way to buy a plan in the set's own store. Nothing else can be done meanwhile. */
export function useStorePurchase() {
  const latest = useLatest(useOverlay());
  const isBuying = useRef(false);

  /** Gives the key of the plan that was pressed. */
  const uncover = useCallback(() => {
    if (!isBuying.current) return undefined;
    isBuying.current = false;
    return latest.current.closeOverlay();
  }, [latest]);
  // When the session ends, the viewer is led away, and nobody says how the purchase went.
  useEffect(() => () => void uncover(), [uncover]);

  return useCallback(
    (entry: LicenceEntry) => {
      const goBackToPlan = () => {
        const focusKey = uncover();
        // Not before the overlay is gone, which holds the focus.
        if (focusKey) queueMicrotask(() => setFocus(focusKey));
      };
      if (isBuying.current) return;
      const page = getActiveSceneId();
      const productId = getProductIdForLicence(entry);
      if (!productId) return refuse(entry);
      isBuying.current = true;
      const { openOverlay } = latest.current;
      openOverlay(Overlays.Loading, {}, { backgroundColor: getTheme().BACKGROUND_COLOR });
      const end = async (error?: object) => {
        if (error) return goBackToPlan();
        await refreshContentAfterSuccessfulPurchase(page);
        uncover();
      };
      buyInStore(entry, productId, page, end).catch((error) => {
        console.warn('Nothing can be bought while the plans are unknown', error);
        if (!isBuying.current) return;
        goBackToPlan();
        queueMicrotask(showFailure);
      });
    },
    [latest, uncover],
  );
}
