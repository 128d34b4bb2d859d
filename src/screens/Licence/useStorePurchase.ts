import { useCallback, useEffect, useRef } from 'react';
import { setFocus } from '../../focus/registry';
import { useLatest } from '../../focus/useLatest';
import { getTheme } from '../../foundation/theme/theme';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { Overlays } from '../../lib/store/overlay/overlays';
import { IAPManager } from '../../libraries/IAPManager/IAPManager';
import { useOverlay } from '../../views/Overlay/OverlayContext';
import { getProductIdForLicence } from './licenceRules';
import { refreshContentAfterSuccessfulPurchase } from './refreshContentAfterSuccessfulPurchase';

const { PPV, SUBSCRIPTION } = PurchaseStrategyType;

/** Gives the way to buy a plan in the set's own store. Nothing else can be done meanwhile. */
export function useStorePurchase() {
  const overlay = useLatest(useOverlay());
  const isBuying = useRef(false);

  /** Gives the key of the card that was pressed. */
  const uncover = useCallback(() => {
    if (!isBuying.current) return undefined;
    isBuying.current = false;
    return overlay.current.closeOverlay();
  }, [overlay]);
  // When the session ends, the viewer is led away, and nobody says how the purchase went.
  useEffect(() => () => void uncover(), [uncover]);

  return useCallback(
    (entry: LicenceEntry, productId: string, replaced: LicenceEntry[]) => {
      if (isBuying.current) return;
      isBuying.current = true;
      const { id: licenceId, purchaseStrategy } = entry.licence;
      const request = {
        productId,
        purchaseStrategy,
        licenceId,
        async callback(error?: object) {
          if (!error) await refreshContentAfterSuccessfulPurchase();
          const focusKey = uncover();
          // Not before the overlay is gone, which holds the focus.
          if (error && focusKey) queueMicrotask(() => setFocus(focusKey));
        },
      };
      overlay.current.openOverlay(
        Overlays.Loading,
        {},
        { backgroundColor: getTheme().BACKGROUND_COLOR },
      );
      if (replaced.length > 0 && purchaseStrategy?.type !== PPV) {
        IAPManager.upgrade({ ...request, oldProductIds: replaced.map(getProductIdForLicence) });
      } else if (purchaseStrategy?.type === SUBSCRIPTION) IAPManager.subscribe(request);
      else IAPManager.purchase(request);
    },
    [overlay, uncover],
  );
}
