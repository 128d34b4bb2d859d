import { isXbox } from '../../../foundation/identity';
import { isAndroid, isFiretv, isPlatformTvos } from '../../../platform/detection';
import type { LicenceEntry } from './model';

/**
 * Returns the id under which the billing store of Google, Amazon or Apple sells a plan. Returns an
 * empty string if the store doesn't sell the plan, and undefined on other devices.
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
