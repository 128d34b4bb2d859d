import { isXbox } from '../../../foundation/identity';
import { isAndroid, isFiretv, isPlatformTvos } from '../../../platform/detection';
import type { LicenceEntry } from './model';

/**
 * Returns the product id of a plan in the billing store of Android, Fire TV or Apple devices. Returns
 * an empty string if the plan has no id there, and undefined on other devices. Use it for both prices
 * and purchases, so that the viewer pays the displayed price.
 */
export function getProductCode({ licence }: LicenceEntry, isAmazonStore = isFiretv()) {
  const { iOSIAPCodes, iOSIAPCode, amazonIAPCodes, amazonIAPCode } = licence;
  if (isPlatformTvos) return iOSIAPCodes?.[0] ?? iOSIAPCode ?? '';
  if (!isAndroid) return undefined;
  if (isAmazonStore) return amazonIAPCodes?.[0] ?? amazonIAPCode ?? '';
  return licence.androidIAPCodes?.[0] ?? licence.androidIAPCode ?? '';
}

/**
 * Whether the device's billing store sells a plan under a product id. On Xbox, a plan can have several
 * ids.
 */
export const isSoldAs = (entry: LicenceEntry, productId: string | undefined) =>
  isXbox
    ? Boolean(productId && entry.licence.microsoftIAPCodes?.includes(productId))
    : getProductCode(entry) === productId;
