import { $tokens } from '../../../foundation/tokens';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { getProductCode } from '../../../lib/store/licence/productCode';
import { PurchaseStrategyType } from '../../../lib/store/licence/vocabulary';
import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { PurchaseApi } from '../../../libraries/IAPManager/PurchaseApi';
import { type StoreError, StoreErrorCodes } from '../../../platform/storeBilling';
import {
  canBeBought,
  filterExistingPurchasesInSameFamily,
  findActiveLicence,
} from '../licenceRules';

const { PPV, SUBSCRIPTION } = PurchaseStrategyType;

/**
 * Buys a plan in the device's own store, in place of what the viewer has of its family. The plans on the
 * page may be older than a purchase on another device, so that the service is asked for them first.
 */
export async function buyInStore(
  entry: LicenceEntry,
  productId: string,
  page: string | undefined,
  callback: (error?: StoreError) => unknown,
) {
  const { session } = $tokens;
  const all = await PurchaseApi.getLicences();
  // Another viewer has not asked for anything.
  if (session !== $tokens.session) return;
  const now = all.find(({ licence }) => licence.id === entry.licence.id);
  if (!now || !canBeBought(now, all)) {
    await IAPManager.fetchLicences();
    await callback({ code: StoreErrorCodes.CANCELLED });
    return;
  }
  const { id: licenceId, purchaseStrategy } = now.licence;
  const request = { productId, purchaseStrategy, licenceId, page, callback };
  // The store may not sell what it still takes money for.
  const oldProductIds = filterExistingPurchasesInSameFamily(now, all)
    .filter(findActiveLicence)
    .map((held) => getProductCode(held));
  if (oldProductIds.length > 0 && purchaseStrategy?.type !== PPV) {
    IAPManager.upgrade({ ...request, oldProductIds });
  } else if (purchaseStrategy?.type === SUBSCRIPTION) {
    IAPManager.subscribe(request);
  } else {
    IAPManager.purchase(request);
  }
}
