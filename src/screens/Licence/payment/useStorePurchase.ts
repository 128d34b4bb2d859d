import { useCallback, useEffect, useRef } from 'react';
import { showPurchaseFailure } from '../../../alerts/showFailure';
import { showPurchaseNotice } from '../../../alerts/showNotice';
import { setFocus } from '../../../focus/registry';
import { useLatest } from '../../../focus/useLatest';
import { $logger } from '../../../foundation/services/logger';
import { LoggerMessageLevels } from '../../../foundation/services/RemoteLogger';
import { getTheme } from '../../../foundation/theme/theme';
import type { Id } from '../../../lib/store/content/model';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { Overlays } from '../../../lib/store/overlay/overlays';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { getActiveSceneId } from '../../../navigation/navigator';
import { useOverlay } from '../../../views/Overlay/OverlayContext';
import { getProductIdForLicence } from '../licenceRules';
import { buyInStore } from './buyInStore';
import { refreshContentAfterSuccessfulPurchase } from './refreshContentAfterSuccessfulPurchase';

/**
 * Shows a message that the plan isn't available, and logs the cause: the billing store has a price for
 * the plan, but the service has no product id.
 */
function showUnavailable({ licence }: LicenceEntry) {
  showPurchaseNotice(TRANSLATION_LABELS.UNAVAILABLE_LICENCE);
  const message = `LICENCE: storePrice or productId is undefined. storePrice: ${licence.storePrice}. productId: undefined`;
  $logger
    .logMessage({ message, level: LoggerMessageLevels.ERROR })
    .catch((error) => console.warn(message, error));
}

/**
 * Returns a function that buys a plan in the device's billing store. An overlay covers the screen until
 * the purchase has ended.
 */
export function useStorePurchase(titlePlanIds: Id[] | undefined) {
  const latest = useLatest({ ...useOverlay(), titlePlanIds });
  const isBuying = useRef(false);

  /**
   * Closes the loading overlay of the pending purchase. Returns the focus key of the plan that was
   * pressed, or undefined if no purchase is pending.
   */
  const closeLoading = useCallback(() => {
    if (!isBuying.current) return undefined;
    isBuying.current = false;
    return latest.current.closeOverlay();
  }, [latest]);
  // Close the loading overlay when the screen is removed, for example because the session has ended.
  // The purchase may not report its result in this case.
  useEffect(() => () => void closeLoading(), [closeLoading]);

  return useCallback(
    (entry: LicenceEntry) => {
      const goBackToPlan = () => {
        const focusKey = closeLoading();
        // Wait until the overlay is removed, because it keeps the focus inside.
        if (focusKey) queueMicrotask(() => setFocus(focusKey));
      };
      if (isBuying.current) return;
      const page = getActiveSceneId();
      const productId = getProductIdForLicence(entry);
      if (!productId) return showUnavailable(entry);
      isBuying.current = true;
      const { openOverlay, titlePlanIds } = latest.current;
      openOverlay(Overlays.Loading, {}, { backgroundColor: getTheme().BACKGROUND_COLOR });
      const end = async (error?: object) => {
        if (error) return goBackToPlan();
        await refreshContentAfterSuccessfulPurchase(page);
        closeLoading();
      };
      buyInStore({ entry, titlePlanIds }, productId, page, end).catch((error) => {
        console.warn('The purchase was cancelled, because the plans could not be reloaded', error);
        if (!isBuying.current) return;
        goBackToPlan();
        queueMicrotask(showPurchaseFailure);
      });
    },
    [latest, closeLoading],
  );
}
