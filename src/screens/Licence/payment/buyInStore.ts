import { $tokens } from '../../../foundation/tokens';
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
import type { PaymentProps } from './PaymentProps';

const { PPV, SUBSCRIPTION } = PurchaseStrategyType;

/**
 * Buys a plan or a single title in the device's billing store. A plan replaces the viewer's paid plans
 * of the same family.
 */
export async function buyInStore(
  { entry, titlePlanIds }: Pick<PaymentProps, 'entry' | 'titlePlanIds'>,
  productId: string,
  page: string | undefined,
  callback: (error?: StoreError) => unknown,
) {
  const { session } = $tokens;
  // Reload the plans, because the viewer may have bought one on another device.
  const all = await PurchaseApi.getLicences();
  // Cancel the purchase after a sign-out or a change of profile.
  if (session !== $tokens.session) return;
  const now = all.find(({ licence }) => licence.id === entry.licence.id);
  if (!now || !canBeBought(now, all, titlePlanIds)) {
    await IAPManager.fetchLicences();
    await callback({ code: StoreErrorCodes.CANCELLED });
    return;
  }
  const { id: licenceId, purchaseStrategy } = now.licence;
  const request = { productId, purchaseStrategy, licenceId, page, callback };
  // Replace the viewer's plans of the same family, including those that the billing store no longer
  // sells: it may still charge the viewer for them.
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
